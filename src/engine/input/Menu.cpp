/*
 * Lets one finger at a time press the items of a layer, and keeps the look of the items in step
 * with their state. A touch runs from ccTouchBegan through ccTouchMoved to ccTouchEnded; at each
 * step itemAt finds the item under the finger, and press moves the selected state to it. Lifting
 * the finger clears that state before the item is activated. ImageItem and ToggleItem pass a state
 * change to the base class first, then update their pictures or sub-items.
 */
#include "engine/input/Menu.h"

namespace engine {

Menu::Menu() { setTouchEnabled(true); }

bool Menu::init() { return Layer::init(); }

bool Menu::init(std::vector<Ref<MenuItem>> items)
{
    if (!Menu::init()) return false;
    for (auto& item : items) {
        if (item) addChild(item);
    }
    return true;
}

Menu::Hooks& Menu::hooks()
{
    static Hooks hooks;
    return hooks;
}

void Menu::setTouchPriority(int priority)
{
    priority_ = priority;
    TouchDispatcher::shared().setPriority(this, priority);
}

void Menu::registerWithTouchDispatcher()
{
    // A new registration doesn't inherit the claims of the old one, so a finger from before would
    // never report its end here.
    forgetFinger();
    TouchDispatcher::shared().addTargeted(this, priority_, true);
}

void Menu::onExit()
{
    // Touch events no longer reach a menu that isn't running, so the item would otherwise stay
    // pressed.
    forgetFinger();
    Layer::onExit();
}

void Menu::setOpacity(int opacity)
{
    Layer::setOpacity(opacity);
    for (auto& child : getChildren()) {
        if (auto* item = as<MenuItem>(child)) item->setOpacity(opacity);
    }
}

void Menu::setColor(Color color)
{
    Layer::setColor(color);
    for (auto& child : getChildren()) {
        if (auto* item = as<MenuItem>(child)) item->setColor(color);
    }
}

Ref<MenuItem> Menu::itemAt(Touch* touch) const
{
    if (!enabled_ || !isShown()) return {};
    auto children = getChildren();
    // Goes backwards, so that the later of two overlapping children gets the touch.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        auto* item = as<MenuItem>(*child);
        if (!item || !item->isVisible() || !item->isEnabled()) continue;
        Transform place = item->worldTransform();
        if (place.a * place.d == place.b * place.c) continue;  // an item with scale 0 has no area
        if (item->hit(place.inverse().apply(touch->getLocation()))) return item;
    }
    return {};
}

void Menu::press(Ref<MenuItem> item)
{
    if (pressed_.get() == item.get()) return;
    if (auto old = pressed_.hold()) old->unselected();
    pressed_ = item;
    if (item) item->selected();
}

void Menu::forgetFinger()
{
    finger_.reset();
    press({});
}

bool Menu::ccTouchBegan(Touch* touch)
{
    if (!touch) return false;
    auto item = itemAt(touch);
    if (finger_) return item != nullptr;
    auto hook = hooks().began;  // a copy, because the hook may replace itself
    if (!item || (hook && !hook(this, item))) return false;
    finger_ = touch;
    press(item);
    return true;
}

void Menu::ccTouchMoved(Touch* touch)
{
    if (!touch) return forgetFinger();
    if (finger_ == touch) press(itemAt(touch));
}

void Menu::ccTouchEnded(Touch* touch)
{
    if (touch && finger_ != touch) return;
    // Looks once more where the finger was lifted. If it slid off the item since the last move,
    // pressed_ becomes empty and nothing is activated.
    if (touch) press(itemAt(touch));
    // Held here, because forgetFinger empties pressed_ and the callbacks may remove the item.
    // Unselecting comes before activate(), so that a ToggleItem moves on unpressed and its next
    // sub-item doesn't start selected.
    auto item = pressed_.hold();
    forgetFinger();
    if (!touch || !item) return;
    auto hook = hooks().ended;
    if (!hook || hook(this, item.get())) item->activate();
}

void Menu::ccTouchCancelled(Touch* touch)
{
    if (!touch || finger_ == touch) forgetFinger();
}

// --- MenuItem

MenuItem::MenuItem() { setAnchorPoint({0.5f, 0.5f}); }

bool MenuItem::init(ItemCall call)
{
    setCall(std::move(call));
    return true;
}

void MenuItem::activate()
{
    if (!enabled_) return;
    auto call = call_;
    call(this);
}

bool MenuItem::hit(Point inItem) const
{
    Size size = getContentSize();
    // An item without area can't be hit, such as an ImageItem whose normal picture is null.
    return size.width > 0 && size.height > 0 && Rect({}, size).contains(inItem);
}

// --- ImageItem

namespace {

Ref<Node> pictureFrom(const std::string& file)
{
    return file.empty() ? Ref<Node>() : Ref<Node>(make<Sprite>(file));
}

}  // namespace

bool ImageItem::init(Ref<Node> normal, Ref<Node> pressed, ItemCall call)
{
    return init(std::move(normal), std::move(pressed), nullptr, std::move(call));
}

bool ImageItem::init(Ref<Node> normal, Ref<Node> pressed, Ref<Node> disabled, ItemCall call)
{
    if (!init(std::move(call))) return false;
    setNormalImage(std::move(normal));
    setSelectedImage(std::move(pressed));
    setDisabledImage(std::move(disabled));
    return true;
}

bool ImageItem::init(const std::string& normal, const std::string& pressed, ItemCall call)
{
    return init(normal, pressed, std::string(), std::move(call));
}

bool ImageItem::init(const std::string& normal, const std::string& pressed, const std::string& disabled,
                     ItemCall call)
{
    return init(pictureFrom(normal), pictureFrom(pressed), pictureFrom(disabled), std::move(call));
}

bool ImageItem::holds(const Node* picture) const
{
    return std::ranges::any_of(pictures_, [picture](auto& own) { return own == picture; });
}

// Keeps a picture a child just once, however many looks share it. With A as both normal and
// pressed picture, the second call finds A known and doesn't add it again; if B then replaces A as
// the normal picture, A stays a child because the pressed look still holds it.
void ImageItem::setPicture(Look look, Ref<Node> picture)
{
    if (pictures_[look] == picture) return;
    Ref<Node> old = pictures_[look];
    // Must be found out before the picture is stored, as holds() would then be true for a new one
    // too.
    bool known = picture && holds(picture);
    pictures_[look] = picture;
    if (old && !holds(old)) removeChild(old);
    if (picture && !known) {
        // Other children of the item stay in front of its pictures.
        auto others = getChildren();
        picture->setAnchorPoint({0, 0});
        addChild(picture, 0);
        for (auto& other : others) {
            if (other->getZOrder() == 0 && !holds(other)) reorderChild(other, 0);
        }
    }
    if (look == Normal) setContentSize(picture ? picture->getContentSize() : Size{});
    showCurrentPicture();
}

void ImageItem::showCurrentPicture()
{
    // Disabled comes before pressed. A look without a picture falls back to the normal one.
    Ref<Node> shown = pictures_[!isEnabled() ? Disabled : isSelected() ? Pressed : Normal];
    if (!shown) shown = pictures_[Normal];
    for (auto& picture : pictures_) {
        if (picture) picture->setVisible(picture == shown);
    }
}

void ImageItem::setEnabled(bool enabled)
{
    MenuItem::setEnabled(enabled);
    showCurrentPicture();
}

void ImageItem::selected()
{
    MenuItem::selected();
    showCurrentPicture();
}

void ImageItem::unselected()
{
    MenuItem::unselected();
    showCurrentPicture();
}

void ImageItem::setOpacity(int opacity)
{
    MenuItem::setOpacity(opacity);
    for (auto& picture : pictures_) {
        if (picture) picture->setOpacity(opacity);
    }
}

void ImageItem::setColor(Color color)
{
    MenuItem::setColor(color);
    for (auto& picture : pictures_) {
        if (picture) picture->setColor(color);
    }
}

std::string ImageItem::describe() const
{
    return pictures_[Normal] ? pictures_[Normal]->describe() : std::string();
}

// --- ToggleItem

bool ToggleItem::init(std::vector<Ref<MenuItem>> subItems, ItemCall call)
{
    if (!init(std::move(call))) return false;
    subItems_ = std::move(subItems);
    // The other methods use the sub-items without a null check. Indices count what is left.
    std::erase(subItems_, nullptr);
    // index_ is -1 at first, so index 0 counts as a change. With an empty list it stays -1 and
    // selectedItem() returns null.
    setSelectedIndex(0);
    return true;
}

MenuItem* ToggleItem::selectedItem() const
{
    return index_ >= 0 && index_ < getSubItemCount() ? subItems_[static_cast<size_t>(index_)].get() : nullptr;
}

void ToggleItem::setSelectedIndex(int index)
{
    if (index == index_ || index < 0 || index >= getSubItemCount()) return;
    if (auto* old = selectedItem()) {
        old->unselected();
        removeChild(old, false);
    }
    index_ = index;
    MenuItem* item = selectedItem();
    if (isSelected()) item->selected();
    Size size = item->getBoundingBox().size;
    Point anchor = item->getAnchorPoint();
    // Puts the sub-item's corner at (0, 0): with a size of 80 x 40 and an anchor of 0.5, its
    // position is (40, 20).
    item->setPosition(anchor.x * size.width, anchor.y * size.height);
    setContentSize(size);
    addChild(item, 0);
}

void ToggleItem::setEnabled(bool enabled)
{
    MenuItem::setEnabled(enabled);
    // Hidden sub-items get the state too, because setSelectedIndex doesn't pass it on.
    for (auto& item : subItems_) item->setEnabled(enabled);
}

void ToggleItem::selected()
{
    MenuItem::selected();
    if (auto* item = selectedItem()) item->selected();
}

void ToggleItem::unselected()
{
    MenuItem::unselected();
    if (auto* item = selectedItem()) item->unselected();
}

void ToggleItem::activate()
{
    // Checked here as well as in the base class, because the index would otherwise move on while
    // disabled.
    if (!isEnabled()) return;
    // Wraps round: with three sub-items, index 2 is followed by (2 + 1) % 3 = 0. An empty list
    // would mean a division by zero.
    if (!subItems_.empty()) setSelectedIndex((index_ + 1) % getSubItemCount());
    MenuItem::activate();
}

void ToggleItem::setOpacity(int opacity)
{
    MenuItem::setOpacity(opacity);
    for (auto& item : subItems_) item->setOpacity(opacity);
}

void ToggleItem::setColor(Color color)
{
    MenuItem::setColor(color);
    for (auto& item : subItems_) item->setColor(color);
}

}  // namespace engine
