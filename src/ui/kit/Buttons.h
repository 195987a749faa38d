#pragma once

#include <concepts>
#include <initializer_list>

#include "engine/input/Menu.h"
#include "ui/kit/Spot.h"

// The callback of a button: a member function of the window (class W) or a lambda. It may take no argument,
// the button (Node*), its tag (int), or whether a toggle is now on (bool). If the window has died, nothing is
// called.
template <class W>
class Handler;

class AnyHandler {
public:
    ItemCall of(Object* window) const;

protected:
    void set(std::function<void()> call);
    void set(std::function<void(Node*)> call);
    void set(std::function<void(int)> call);
    void set(std::function<void(bool)> call);
    void set(void (Object::*call)());
    void set(void (Object::*call)(Node*));
    void set(void (Object::*call)(int));
    void set(void (Object::*call)(bool));

private:
    std::function<void(Object* window, Node* item)> call_;
};

template <class W>
class Handler : public AnyHandler {
public:
    Handler() = default;
    template <class T, class... Arg>
    requires std::derived_from<W, T> Handler(void (T::*call)(Arg...))
    {
        set(static_cast<void (Object::*)(Arg...)>(static_cast<void (W::*)(Arg...)>(call)));
    }
    template <class F, class = decltype(&F::operator())>
    Handler(F call)
    {
        set(std::function(std::move(call)));
    }
};

// Buttons click by default. Use kSilent for a button that opens something with its own sound, or whose
// callback calls click() itself because the back key uses it too.
inline constexpr const char* kClickSound = "UI_click";
inline constexpr const char* kSilent = nullptr;
void click();  // plays the click; for touch handlers that aren't buttons of the kit

// The button "C_btnClose" uses the picture "C_btnClose_D@2x.png", when pressed "C_btnClose_P@2x.png" and when
// disabled "C_btnClose_X@2x.png"; missing ones are left out. For other naming schemes the name has a "%s" in
// the place of the letter. A full file name is used for all states.
template <class H>
struct BasicButton {
    std::string name;
    Spot at;
    H call = {};
    Point anchor = Anchor::kTopLeft;
    int tag = kNoTag;
    bool grey = false;         // looks disabled, but can be pressed, to explain why it can't be used
    bool greyWhenOff = false;  // shows a grey copy while disabled; for buttons without a disabled picture
    const char* sound = kClickSound;
};
template <class W>
using Button = BasicButton<Handler<std::type_identity_t<W>>>;
using AnyButton = BasicButton<AnyHandler>;

// Makes a button without position, menu or sound. Null if its picture is missing.
Ref<ImageItem> makeButton(const std::string& name, ItemCall call, bool grey = false);
ItemCall withSound(ItemCall call, const char* sound = kClickSound);

namespace kit {
Ref<ImageItem> makeItem(Node* parent, Object* window, const AnyButton& button);
Menu* addMenu(Node* parent, std::vector<Ref<MenuItem>> items, int z);
}  // namespace kit

// Makes the buttons of a table and positions them on `parent`. The caller adds them to a menu.
template <class W, class Buttons = std::initializer_list<Button<W>>>
std::vector<Ref<MenuItem>> makeButtons(Node* parent, W* window, const Buttons& buttons)
{
    std::vector<Ref<MenuItem>> items;
    for (const Button<W>& b : buttons) {
        auto item = kit::makeItem(parent, window,
                                  {b.name, b.at, b.call, b.anchor, b.tag, b.grey, b.greyWhenOff, b.sound});
        if (item) items.push_back(item);
    }
    return items;
}

// Adds a menu with these buttons: a braced list, an array or a vector. Null if none of them has a picture.
template <class W, class Buttons = std::initializer_list<Button<W>>>
Menu* addButtons(Node* parent, W* window, const Buttons& buttons, int z = 0)
{
    return kit::addMenu(parent, makeButtons(parent, window, buttons), z);
}

template <class W>
ImageItem* addButton(Node* parent, W* window, const Button<W>& button, int z = 0)
{
    Menu* menu = addButtons(parent, window, {button}, z);
    return menu ? as<ImageItem>(menu->getChildren().front()) : nullptr;
}

template <class W>
ImageItem* addCloseButton(Node* parent, W* window, Spot at, std::type_identity_t<Handler<W>> close,
                          Point anchor = Anchor::kTopLeft, int z = 0)
{
    return addButton(parent, window, {"C_btnClose", at, close, anchor}, z);
}

// A switch that shows the button `on` or the button `off`.
template <class H>
struct BasicToggle {
    std::string on, off;
    Spot at;
    H call = {};
    bool isOn = true;
    Point anchor = Anchor::kTopLeft;
    int tag = kNoTag;
    const char* sound = kClickSound;
};
template <class W>
using Toggle = BasicToggle<Handler<std::type_identity_t<W>>>;

// The range and the first value of a slider.
struct Amount {
    float least, most, value;
};

namespace kit {
ToggleItem* addToggle(Node* parent, const BasicToggle<ItemCall>& toggle, int z);
Slider* addSlider(Node* parent, Spot middle, Amount amount, ItemCall call, int z);
}  // namespace kit

template <class W>
ToggleItem* addToggle(Node* parent, W* window, const Toggle<W>& t, int z = 0)
{
    return kit::addToggle(parent, {t.on, t.off, t.at, t.call.of(window), t.isOn, t.anchor, t.tag, t.sound},
                          z);
}

// Setting the first value doesn't call the callback.
template <class W>
Slider* addSlider(Node* parent, W* window, Spot middle, Amount amount, std::type_identity_t<Handler<W>> call,
                  int z = 0)
{
    return kit::addSlider(parent, middle, amount, call.of(window), z);
}
