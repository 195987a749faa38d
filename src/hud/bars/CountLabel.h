#pragma once

#include "ui/kit/Kit.h"

// An amount on a HUD plate. A text that is too wide for the plate is drawn smaller.
class CountLabel : public Label {
public:
    struct Look {
        Spot at;
        float room;
        Color color;
        Point anchor = Anchor::kRight;
        float size = 22;
        int z = 5;
    };
    static CountLabel* add(Node* plate, const Look& look);  // null without a plate
    void setString(const std::string& text) override;
    void setCount(int64_t count) { setString(getCurrencyFormat(count)); }

private:
    float room_ = 0;
};
