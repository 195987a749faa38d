#pragma once

// Listens to the button of the guide's dialogue.
class NPCViewDelegate {
public:
    virtual ~NPCViewDelegate() = default;
    virtual void npcBtnSelected() {}
};
