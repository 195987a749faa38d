#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/Kit.h"

// `slideIn` moves a node to its present position from a point that is `way` away; `slideOut` moves it away by
// `way`. Both take 0.3 s and start abruptly.
void slideIn(Node* node, Point way, Call<> then = {});
void slideOut(Node* node, Point way, Call<> then = {});

// Among handlers of equal priority, the one added last gets a touch first. A window that rebuilds its buttons
// or lists while other windows cover it must call this afterwards, so that the other windows still get
// touches first.
void stayBehindOthers(Node* window);

// Adds a picture stretched along the lower edge of the screen. Returns a node of that size for its contents.
Node* addSheet(Node* parent, const std::string& picture);

// A panel that slides up from the lower edge of the screen. Its close button, or a tap above it, slides it
// down again.
class BottomSheet : public Layer {
public:
    void doCloseButton();

protected:
    void rise(const std::string& picture);
    Node* sheet() const { return sheet_.get(); }
    virtual void willSink() {}
    virtual void closePanel() = 0;  // called once the sheet is off the screen; must remove it

private:
    Ref<Node> sheet_;
    bool sinking_ = false;
};
