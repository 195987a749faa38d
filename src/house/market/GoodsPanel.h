#pragma once

#include "ui/kit/ModalView.h"
#include "ui/parts/Price.h"

// A modal panel about one kind of goods: for selling, listing, buying or withdrawing them.
class GoodsPanel : public ModalView {
public:
    bool init() override;
    virtual void closePanel() = 0;

protected:
    static constexpr Color kPriceBlue{0, 82, 184};

    // In place of the page before: a picture that hangs below the top of the screen, with the title (a text's
    // key that takes the name of the goods), their icon and the close button.
    void openPage(const std::string& picture, float belowTop, const std::string& title, int goodsId);
    Node* page() const { return page_.get(); }

    // A caption, by its key, and a value at the right edge; the value is returned. Beside the icon, or across
    // the page.
    Label* addShortRow(float down, const std::string& caption, const std::string& value,
                       Color color = Ink::kBrown);
    Label* addRow(float down, const std::string& caption, const std::string& value,
                  Color color = Ink::kBrown);
    static Label* addRow(Node* parent, Spot left, const std::string& caption, const std::string& value,
                         Color color = Ink::kBrown);

    // A narrow panel that slides out from under the page, with a heading by its key.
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
