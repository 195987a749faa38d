/*
 * Animates a portrait by laying small pictures of the eyes and mouth over a still body.
 * showFigure() builds the body and both overlays and must run before the animations can start.
 * Each overlay then loops by itself: start() queues a pause, a pattern of frames and a call to
 * start() again, until stop() clears the queue.
 */
#include "quest/cutscene/TalkingPortrait.h"

#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "ui/kit/Kit.h"

namespace {

struct Frame {
    int number;
    float seconds;
};
using Pattern = std::vector<Frame>;

// The eyes have one fixed pattern, while the mouth gets one of three at random.
Pattern nextPattern(FaceOverlay::Part part)
{
    if (part == FaceOverlay::Part::Eyes) return {{2, 0.02f}, {1, 0.07f}, {2, 0.03f}};
    const Pattern kWords[] = {{{1, 0.06f}, {2, 0.10f}, {1, 0.06f}},
                              {{1, 0.06f}, {2, 0.10f}, {1, 0.16f}, {2, 0.10f}, {1, 0.06f}},
                              {{1, 0.2f}}};
    return kWords[Random::next() % std::size(kWords)];
}

// A remainder of 0 gives 0.5 seconds, and 999 gives 1.499.
float nextPause() { return static_cast<float>(Random::next() % 1000 + 500) / 1000; }

}  // namespace

void FaceOverlay::start()
{
    // Without this, a second start() would run two loops side by side. It also hides the last
    // frame during the pause.
    stop();
    Pattern pattern = nextPattern(part_);
    ActionList steps{delay(nextPause())};
    for (auto [number, seconds] : pattern) {
        steps.push_back(call({this, [this, shown = number] { showFrame(shown); }}));
        steps.push_back(delay(seconds));
    }
    steps.push_back(call({this, &FaceOverlay::start}));
    runAction(sequence(steps));
}

void FaceOverlay::stop()
{
    stopAllActions();
    setVisible(false);
}

void FaceOverlay::showFrame(int number)
{
    Ref<Texture> frame = TextureCache::shared().add(pictureFile(formatText(frames_, number)));
    // A missing picture hides the overlay for that frame, and the sequence goes on.
    setVisible(frame != nullptr);
    if (frame) show(frame, Rect({}, frame->size()), frame->size());
}

void TalkingPortrait::showFigure(const std::string& body, const Face& face, bool mirrored)
{
    body_ = place(this, body, {0, 0}, Anchor::kBottomLeft);
    // The overlays are placed on the body, so without it there is no face either.
    if (!body_) return;
    setContentSize(body_->getContentSize());
    auto overlay = [&](FaceOverlay::Part part, const char* letter) {
        auto made = make<FaceOverlay>(part, face.stem + letter + "%d@2x.png");
        made->setFlipX(mirrored);
        return place(body_, made, face.at, face.anchor);
    };
    body_->setFlipX(mirrored);
    eyes_ = overlay(FaceOverlay::Part::Eyes, "_E");
    mouth_ = overlay(FaceOverlay::Part::Mouth, "_M");
}

void TalkingPortrait::eyeAnimationStart() { callIf(eyes_.get(), &FaceOverlay::start); }
void TalkingPortrait::eyeAnimationStop() { callIf(eyes_.get(), &FaceOverlay::stop); }
void TalkingPortrait::mouthAnimationStart() { callIf(mouth_.get(), &FaceOverlay::start); }
void TalkingPortrait::mouthAnimationStop() { callIf(mouth_.get(), &FaceOverlay::stop); }

void TalkingPortrait::setOpacity(int opacity)
{
    Node::setOpacity(opacity);
    for (Node* part : std::initializer_list<Node*>{body_, eyes_, mouth_})
        callIf(part, &Node::setOpacity, opacity);
}
