/*
 * Makes the buttons, toggles and sliders of the windows from picture names and callbacks. An
 * AnyHandler brings the different kinds of callback into one form, of() ties it to its window, and
 * withSound() puts the click in front. makeButton() then chooses the pictures, and the functions
 * in kit set tag, anchor and position and add the result to a menu or parent.
 */
#include "ui/kit/Buttons.h"

#include "data/util/SoundUtil.h"
#include "engine/io/Files.h"
#include "ui/kit/Kit.h"

namespace {

// The file name of a button's picture for one state: D normal, P pressed, X disabled. "" if the name has no
// states.
std::string stateName(const std::string& button, char state)
{
    std::string letter(1, state);
    // Tested before the dot, since such a name usually has an extension too: "tab_%s.png" with P
    // gives "tab_P.png".
    if (contains(button, "%s")) return formatText(button, letter);
    if (!contains(button, ".")) return formatText("%s_%s@2x.png", button, letter);
    return state == 'D' ? button : std::string();
}

Ref<Node> statePicture(const std::string& button, char state)
{
    const std::string name = stateName(button, state);
    return Files::shared().exists(pictureFile(name)) ? picture(name) : nullptr;
}

// Index 0 is the `on` picture, as kit::addToggle() orders them. An item that isn't a toggle counts
// as off.
bool isOn(Node* item)
{
    auto* toggle = as<ToggleItem>(item);
    return toggle && toggle->getSelectedIndex() == 0;
}

}  // namespace

// clang-format off
void AnyHandler::set(std::function<void()> call)      { call_ = [=](Object*, Node*) { call(); }; }
void AnyHandler::set(std::function<void(Node*)> call) { call_ = [=](Object*, Node* item) { call(item); }; }
// The tag is read at the press, so a tag set after the button was made counts.
void AnyHandler::set(std::function<void(int)> call)   { call_ = [=](Object*, Node* item) { call(item->getTag()); }; }
void AnyHandler::set(std::function<void(bool)> call)  { call_ = [=](Object*, Node* item) { call(isOn(item)); }; }
// Handler has cast these pointers from the window's class to Object, so the window given to of()
// must really be of that class.
void AnyHandler::set(void (Object::*call)())      { call_ = [=](Object* w, Node*) { (w->*call)(); }; }
void AnyHandler::set(void (Object::*call)(Node*)) { call_ = [=](Object* w, Node* item) { (w->*call)(item); }; }
void AnyHandler::set(void (Object::*call)(int))   { call_ = [=](Object* w, Node* item) { (w->*call)(item->getTag()); }; }
void AnyHandler::set(void (Object::*call)(bool))  { call_ = [=](Object* w, Node* item) { (w->*call)(isOn(item)); }; }
// clang-format on

ItemCall AnyHandler::of(Object* window) const
{
    // The lambda holds a bare pointer to the window. The window is also given to the ItemCall
    // itself, which calls nothing once it has died.
    if (!call_) return {};
    return {window, [window, call = call_](Node* item) { call(window, item); }};
}

ItemCall withSound(ItemCall call, const char* sound)
{
    if (!call || !sound) return call;
    return [=](Node* item) {
        // Checked again at the press, because the window may have died since; then there is no
        // click either.
        if (call) SoundUtil::playSound(sound);
        call(item);
    };
}

Ref<ImageItem> makeButton(const std::string& name, ItemCall call, bool grey)
{
    if (name.empty()) return {};
    // The grey picture serves for both states, so a press changes nothing visible. If it can't be
    // made, the normal button is built below.
    if (Ref<Node> dull = grey ? greyPicture(stateName(name, 'D')) : nullptr)
        return make<ImageItem>(dull, dull, std::move(call));
    Ref<Node> normal = picture(stateName(name, 'D')), pressed = statePicture(name, 'P');
    if (!normal) normal = pressed;  // if the normal picture is damaged, the button still appears
    if (!normal) return {};
    return make<ImageItem>(normal, pressed, statePicture(name, 'X'), std::move(call));
}

// Null without a picture, and also without a parent, since the position is worked out on it.
Ref<ImageItem> kit::makeItem(Node* parent, Object* window, const AnyButton& button)
{
    auto item = makeButton(button.name, withSound(button.call.of(window), button.sound), button.grey);
    if (!item || !parent) return {};
    if (button.greyWhenOff) item->setDisabledImage(greyPicture(stateName(button.name, 'D')));
    item->setTag(button.tag);
    item->setAnchorPoint(button.anchor);
    item->setPosition(button.at.on(parent));
    return item;
}

// Without items no menu is added and the result is null.
Menu* kit::addMenu(Node* parent, std::vector<Ref<MenuItem>> items, int z)
{
    if (items.empty()) return nullptr;
    auto menu = make<Menu>(std::move(items));
    parent->addChild(menu, z);
    return menu;
}

ToggleItem* kit::addToggle(Node* parent, const BasicToggle<ItemCall>& toggle, int z)
{
    // The two pictures get no calls of their own; the toggle has the only one, so a press is
    // reported once.
    auto item =
        make<ToggleItem>(std::vector<Ref<MenuItem>>{makeButton(toggle.on, {}), makeButton(toggle.off, {})},
                         withSound(toggle.call, toggle.sound));
    item->setSelectedIndex(toggle.isOn ? 0 : 1);
    item->setTag(toggle.tag);
    item->setAnchorPoint(toggle.anchor);
    item->setPosition(toggle.at.on(parent));
    addMenu(parent, {item}, z);
    return item;
}

Slider* kit::addSlider(Node* parent, Spot middle, Amount amount, ItemCall call, int z)
{
    auto slider = make<Slider>(
        pictureFile("storageSell_sliderOff@2x.png"), pictureFile("storageSell_sliderOn@2x.png"),
        pictureFile("storageSell_btnScroll_D@2x.png"), pictureFile("storageSell_btnScroll_P@2x.png"));
    // The track's ends are round and lie outside the thumb's range.
    Size size = slider->getContentSize();
    place(slider.get(), "storageSell_sliderOff_L@2x.png", {0, size.height / 2}, Anchor::kRight, -1);
    place(slider.get(), "storageSell_sliderOff_R@2x.png", {size.width, size.height / 2}, Anchor::kLeft, -1);
    // The range is set before the value, and the callback last, so that it isn't told of the first
    // value.
    slider->setMinimumValue(amount.least);
    slider->setMaximumValue(amount.most);
    slider->setValue(amount.value);
    slider->setCall(std::move(call));
    return place(parent, slider, middle, Anchor::kMiddle, z);
}

void click() { SoundUtil::playSound(kClickSound); }
