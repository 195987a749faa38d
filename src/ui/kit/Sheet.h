#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"

// A node comes to where it stands from `way` further on, or leaves by `way`: in 0.3 s, with a sudden start.
void slideIn(Node* node, Point way, Call<> then = {});
void slideOut(Node* node, Point way, Call<> then = {});

// At equal priority, what was built last hears a touch first. A window that rebuilds its buttons or lists
// while others lie over it calls this afterwards, so that those still come first.
void stayBehindOthers(Node* window);

// A picture stretched along the lower edge of the screen, and a node of that size to place things on.
Node* addSheet(Node* parent, const std::string& picture);

// A sheet that rises from the lower edge of the screen. Its close button or a tap above it sinks it again.
class BottomSheet : public Layer {
public:
    void doCloseButton();

protected:
    void rise(const std::string& picture);
    Node* sheet() const { return sheet_.get(); }
    virtual void willSink() {}
    virtual void closePanel() = 0;  // it is out of sight: remove it

private:
    Ref<Node> sheet_;
    bool sinking_ = false;
};
