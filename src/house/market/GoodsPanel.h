#pragma once

#include "ui/kit/ModalView.h"
#include "ui/parts/Price.h"

// Base of the modal panels about one kind of goods: selling, listing, buying and withdrawing.
class GoodsPanel : public ModalView {
public:
    bool init() override;
    virtual void closePanel() = 0;

protected:
    static constexpr Color kPriceBlue{0, 82, 184};

    // Replaces the current page. The new page hangs below the top of the screen and has the title, the icon
    // of the goods and the close button. `title` is the key of a text that takes the name of the goods.
    void openPage(const std::string& picture, float belowTop, const std::string& title, int goodsId);
    Node* page() const { return page_.get(); }

    // Adds a caption, by its text key, with a value at the right edge, and returns the value's label. A short
    // row stands beside the icon, a normal row is as wide as the page.
    Label* addShortRow(float down, const std::string& caption, const std::string& value,
                       Color color = Ink::kBrown);
    Label* addRow(float down, const std::string& caption, const std::string& value,
                  Color color = Ink::kBrown);
    static Label* addRow(Node* parent, Spot left, const std::string& caption, const std::string& value,
                         Color color = Ink::kBrown);

    // Adds a narrow panel that slides out from behind the page. `heading` is a text key.
    Node* addSidePanel(const std::string& picture, Side side, const std::string& heading);
    struct PinPanel {
        Node* panel;
        Label* pin;
    };
    PinPanel addPinPanel(const std::string& pin);
    static constexpr float kSideSeconds = 0.3f;

private:
    Ref<Node> page_;
};
