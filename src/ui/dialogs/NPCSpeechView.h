#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"

class CinematicNPCView;

// Buttons that are reached before everything else.
class NpcMenu : public Menu {
public:
    NpcMenu() { setTouchPriority(TouchPriority::kGuide); }
};

// A character steps in from the left and speaks: a portrait, and a panel with the name, the words and
// buttons. Every touch ends here, before alerts and menus hear of it.
class NPCSpeechView : public Layer {
public:
    bool init() override;
    virtual void showView();  // steps in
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
        float size, width, height;  // of the letters, and the room that the text has
    };
    void speak(const Speaker& speaker, const Speech& speech);
    CinematicNPCView* addPortrait(const std::string& id, NPC_TYPE type, Point at);
    Node* panel() const { return panel_.get(); }
    Menu* offer(std::vector<Ref<MenuItem>> buttons);  // on the panel

private:
    Weak<CinematicNPCView> portrait_;
    Weak<Node> panel_;
};
