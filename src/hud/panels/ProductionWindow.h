#pragma once

#include <optional>

#include "hud/panels/ObjectWindow.h"
#include "ui/kit/Kit.h"

// Base of the owner's and the visitor's window about a producing object: its picture and name, its product,
// the time left, and the term of a vault.
class ProductionWindow : public ObjectWindow {
public:
    ~ProductionWindow() override;
    void updateTimer(int64_t secondsLeft);
    void updateLimit();

protected:
    static constexpr int kTextZ = 100;
    static constexpr Spot kMainButton{Anchor::kBottom, {0, 60}};
    static constexpr Spot kTooltip{Anchor::kTop, {0, -192}};

    using ObjectWindow::ObjectWindow;
    // Returns whether the object is in a state that has a product to show.
    bool buildFor(TillhavenObject* object);
    void addLock();
    // Adds the band for the ingredients or a vault's term, and moves the object's picture above it.
    Node* addBand(const char* background);
    void showTime(const std::string& text);
    int64_t secondsLeft() const;  // until the production ends
    int64_t constructionLeft() const;
    bool isTermOver() const;
    bool isRunning() const;  // whether the object grows or produces

    struct PriceText {
        int64_t amount;
        float x = 70, width = 66;
        Color color = Ink::kCashPrice;
    };
    Label* addPriceText(Node* button, const PriceText& text);
    static void addTutorialArrow(Node* price);

private:
    virtual bool showsAmountOf(int productType) const = 0;
    void addPicture();
    void addName();
    void addProduct();

    Weak<Label> time_;
    Weak<Node> picture_, termTooltip_, lock_;
    std::string term_;
};
