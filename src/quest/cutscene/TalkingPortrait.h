#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

// The animated eyes or mouth of a portrait. Its sprite is only visible for a few frames at a time.
class FaceOverlay : public Sprite {
public:
    enum class Part { Eyes, Mouth };

    // `frames` is the pattern of the picture names, with %d for the frame's number.
    FaceOverlay(Part part, std::string frames) : part_(part), frames_(std::move(frames))
    {
        setVisible(false);
    }
    void start();
    void stop();

private:
    void showFrame(int number);

    Part part_;
    std::string frames_;
};

// A character's portrait that can blink and talk. Its owner starts and stops the animations.
class TalkingPortrait : public Node {
public:
    void eyeAnimationStart();
    void eyeAnimationStop();
    void mouthAnimationStart();
    void mouthAnimationStop();
    Rect getEyeRect() const { return {}; }
    Rect getMouthRect() const { return {}; }
    void setOpacity(int opacity) override;  // applies to the body and the face

protected:
    struct Face {
        std::string stem;  // the face's pictures are named STEM_E1, STEM_M2 and so on
        Point at, anchor;
    };
    void showFigure(const std::string& body, const Face& face, bool mirrored);

private:
    Weak<Sprite> body_;
    Weak<FaceOverlay> eyes_, mouth_;
};
