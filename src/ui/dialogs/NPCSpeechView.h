#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"

class CinematicNPCView;

// A menu that gets touches before all other handlers.
class NpcMenu : public Menu {
public:
    NpcMenu() { setTouchPriority(TouchPriority::kGuide); }
};

// A character slides in from the left and speaks: a portrait, and a panel with the name, the text and
// buttons. It swallows all touches, even those of alerts and menus.
class NPCSpeechView : public Layer {
public:
    bool init() override;
    virtual void showView();  // starts the slide
    void eyeAnimationStart();
    void mouthAnimationStart();
    void close();

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }

protected:
    struct Speaker {
        const char* id;
        NPC_TYPE type;
        std::string name;
    };
    struct Speech {
        const char* panel;
        std::string text;
        float size, width, height;  // font size; width and height of the text's box
    };
    void speak(const Speaker& speaker, const Speech& speech);
    CinematicNPCView* addPortrait(const std::string& id, NPC_TYPE type, Point at);
    Node* panel() const { return panel_.get(); }
    Menu* offer(std::vector<Ref<MenuItem>> buttons);  // adds buttons to the panel

private:
    Weak<CinematicNPCView> portrait_;
    Weak<Node> panel_;
};
