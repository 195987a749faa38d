/*
 * Works out how far and in what steps a list runs on after the finger lifts. throwLength gives a
 * total that throwShare splits by frame, with shares that add up to 1; glideSteps instead computes
 * the steps of a shorter throw in advance.
 */
#include "ui/lists/Throw.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Clock.h"
#include "ui/kit/UINode.h"

float throwLength(float lastMove, int64_t touchedAt)
{
    constexpr float kTimesLastMove = 20;
    // Counts whole seconds, beginning with 1. If the clock was set back, 1 is used.
    auto seconds = std::max<int64_t>(Clock::now().seconds - touchedAt + 1, 1);
    return lastMove * (kTimesLastMove / float(seconds));
}

float throwShare(size_t frame)
{
    static const auto kShares = [] {
        std::array<float, kThrowFrames> shares{};
        float sum = 0;
        for (size_t i = 0; i < shares.size(); ++i) sum += shares[i] = std::exp2(-0.15f * float(i + 1));
        for (float& share : shares) share /= sum;
        return shares;
    }();
    return kShares[frame];
}

float latelyThrown(size_t frames)
{
    constexpr size_t kLately = 15;
    float part = 0;
    // std::min keeps the unsigned subtraction from wrapping when fewer than 15 frames have passed.
    for (size_t frame = frames - std::min(frames, kLately); frame < frames; ++frame)
        part += throwShare(frame);
    return part;
}

ActionRef springBack(Point to) { return easeOut(moveTo(0.3f, to), 3); }

std::vector<float> glideSteps(float lastMove)
{
    constexpr size_t kMostSteps = 61;
    float whole = 6 * lastMove, gone = whole / 8;
    std::vector<float> steps{0};
    // With lastMove 8, whole is 48 and gone starts at 6, so the first step is (48 + 42) / 8 - 6 =
    // 5.25 before scaling.
    while (std::abs(whole - gone) > 1 && steps.size() < kMostSteps) {
        float next = (whole + 7 * gone) / 8;
        steps.push_back((next - gone) * UINode::UI_CONTENT_SCALE_FACTOR());
        gone = next;
    }
    std::ranges::reverse(steps);
    return steps;
}
