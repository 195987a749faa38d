/*
 * Gives HUD panels their button menu, the pictures of their buttons and the slides on and off the
 * screen. The button makers return null when a picture is missing, so a caller has to check the
 * result. A callback wrapped by guarded runs only if the slide state and loading allow it at the
 * moment of the tap. moveMenu and slideOut set that state, so a panel that is leaving ignores such
 * taps.
 */
#include "hud/bars/MenuObj.h"

#include "data/util/SoundUtil.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

Ref<Sprite> sunkPicture(const std::string& name)
{
    auto sprite = picture(name);
    if (!sprite) return {};
    sprite->setColor({153, 153, 153});
    sprite->setScale(0.95f);
    sprite->setPosition(2, 2);
    return sprite;
}

MenuObj::MenuObj(Point start, float leastWidth) : block_(make<Node>()), buttons_(make<Menu>())
{
    Size screen = UINode::getUIFullSize() * UINode::UI_CONTENT_SCALE_FACTOR();
    // A screen narrower than leastWidth is shrunk to fit: 800 wide with a least width of 1000
    // gives a scale of 0.8, and a height of 600 becomes 750 so that the menu still fills the
    // screen once scaled.
    if (screen.width < leastWidth) {
        block_->setScale(screen.width / leastWidth);
        screen = {leastWidth, screen.height / block_->getScale()};
    }
    buttons_->setContentSize(screen);
    block_->addChild(buttons_, 1, kButtonsTag);
    block_->setPosition(start);
}

bool MenuObj::isLoading() { return uiManager()->hasLoadingScene(); }

// ---------------------------------------------------------------- Buttons

Ref<ImageItem> MenuObj::getMenuItem(const std::string& name, ItemCall call)
{
    if (contains(name, ".")) return getMenuItem(name, name, std::move(call));
    return getMenuItem(formatText("%s_D@2x.png", name), formatText("%s_P@2x.png", name), std::move(call));
}

Ref<ImageItem> MenuObj::getMenuItem(const std::string& normal, const std::string& pressed, ItemCall call)
{
    Ref<Node> up = picture(normal), down = picture(pressed);
    return up && down ? make<ImageItem>(up, down, std::move(call)) : nullptr;
}

Ref<ImageItem> MenuObj::getMenuItem(const std::string&, const std::string&, const std::string& grey,
                                    ItemCall call)
{
    // Each state needs a picture of its own, as a node can have only one parent.
    Ref<Node> up = greyPicture(grey), down = greyPicture(grey), off = greyPicture(grey);
    return up && down && off ? make<ImageItem>(up, down, off, std::move(call)) : nullptr;
}

Ref<ImageItem> MenuObj::getMenuitemWithGray(const std::string& name, ItemCall call)
{
    auto item = getMenuItem(name, name, std::move(call));
    if (item) item->setSelectedImage(sunkPicture(name));
    return item;
}

Ref<ImageItem> MenuObj::getMenuItemWithGrayDisable(const std::string& name, ItemCall call)
{
    auto item = getMenuitemWithGray(name, std::move(call));
    if (item) item->setDisabledImage(sunkPicture(name));
    return item;
}

Ref<ToggleItem> MenuObj::makeSwitch(const std::string& on, const std::string& off, bool isOn, ItemCall call)
{
    std::vector<Ref<MenuItem>> sides{getMenuItem(on), getMenuItem(off)};
    if (!sides[0] || !sides[1]) return {};
    auto item = make<ToggleItem>(std::move(sides), std::move(call));
    item->setSelectedIndex(isOn ? 0 : 1);
    return item;
}

// A button that doesn't need idle still answers while the panel slides in, but none answers while
// it slides out.
ItemCall MenuObj::guarded(ItemCall call, When when, const char* sound)
{
    bool needsIdle = when == When::Idle || when == When::IdleAndLoaded;
    bool needsLoaded = when == When::Loaded || when == When::IdleAndLoaded;
    return {this, [=, this, answer = withSound(std::move(call), sound)](Node* item) {
                if ((isIdle() || (!needsIdle && !leaving_)) && (!needsLoaded || !isLoading()))
                    return answer(item);
                // A toggle has already changed its state when its callback runs.
                if (auto* toggle = as<ToggleItem>(item))
                    toggle->setSelectedIndex(1 - toggle->getSelectedIndex());
            }};
}

void MenuObj::put(Ref<MenuItem> item, Spot at, Point anchor, int tag, Menu* menu)
{
    if (place(menu ? menu : buttons(), item, at, anchor)) item->setTag(tag);
}

void MenuObj::readAfresh(std::initializer_list<const char*> buttons)
{
    // Drops the cached textures, so the next button made from them loads its files again.
    for (const char* name : buttons) {
        for (const char* state : {"D", "P"})
            TextureCache::shared().remove(pictureFile(formatText("%s_%s@2x.png", name, state)));
    }
}

void MenuObj::setButtonsEnabled(bool enabled)
{
    for (auto& child : buttons_->getChildren()) {
        if (auto* item = as<MenuItem>(child)) item->setEnabled(enabled);
    }
}

// ---------------------------------------------------------------- Slides

void MenuObj::moveMenu(float position, bool vertical)
{
    // Stopping the earlier slide also drops its actionDone, which would otherwise report the end
    // while the new slide is still running.
    block_->stopActionByTag(kSlideTag);
    idle_ = leaving_ = false;
    Point target = vertical ? Point{0, position} : Point{position, 0};
    block_->runAction(sequence({moveTo(kSlideSeconds, target), call({this, &MenuObj::actionDone})}))
        ->setTag(kSlideTag);
}

void MenuObj::slideOut(float position, bool vertical)
{
    moveMenu(position, vertical);
    // Has to follow moveMenu, which resets leaving_ to false.
    leaving_ = true;
}
