#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

// The eyes or the mouth of a portrait: hidden, but for a few frames now and then.
class FaceOverlay : public Sprite {
public:
    enum class Part { Eyes, Mouth };

    // `frames` names the pictures, with a %d for the frame's number.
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

// A figure that blinks and talks once its owner starts it.
class TalkingPortrait : public Node {
public:
    void eyeAnimationStart();
    void eyeAnimationStop();
    void mouthAnimationStart();
    void mouthAnimationStop();
    Rect getEyeRect() const { return {}; }
    Rect getMouthRect() const { return {}; }
    void setOpacity(int opacity) override;  // of the figure and its face

protected:
    struct Face {
        std::string stem;  // its pictures are STEM_E1, STEM_M2 and so on
        Point at, anchor;
    };
    void showFigure(const std::string& body, const Face& face, bool mirrored);

private:
    Weak<Sprite> body_;
    Weak<FaceOverlay> eyes_, mouth_;
};
