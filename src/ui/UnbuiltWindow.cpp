/*
 * Shows a paper-coloured panel with a title and an X button that runs the close action given to
 * the constructor. init builds the panel, and onEnter scales and centres it, since both depend on
 * where the layer hangs.
 */
#include "ui/UnbuiltWindow.h"

#include "engine/Label.h"
#include "engine/Menu.h"
#include "ui/UINode.h"

namespace {
constexpr Size kPanel{640, 400};
constexpr Color kPaper{250, 240, 220}, kInk{84, 56, 66};
}  // namespace

UnbuiltWindow::UnbuiltWindow(std::string title, void (UIManager::*close)(bool))
    : UnbuiltWindow(std::move(title), [close](UIManager& ui) { (ui.*close)(false); })
{}

bool UnbuiltWindow::init()
{
    if (!Layer::init()) return false;
    setTouchEnabled(true);

    panel_ = make<ColorLayer>(kPaper, 255, kPanel);
    addChild(panel_);
    auto title = make<Label>(title_, TextStyle{.size = 32});
    title->setColor(kInk);
    title->setPosition(kPanel.width / 2, kPanel.height - 40);
    panel_->addChild(title);

    auto cross = make<Label>("X", TextStyle{.size = 32});
    cross->setColor(kInk);
    cross->setPosition(30, 30);
    auto button = make<MenuItem>(ItemCall(this, &UnbuiltWindow::close));
    button->setContentSize({60, 60});
    button->addChild(cross);
    button->setPosition(kPanel.width - 40, kPanel.height - 40);
    panel_->addChild(make<Menu>(std::vector<Ref<MenuItem>>{button}));
    return true;
}

void UnbuiltWindow::registerWithTouchDispatcher() { TouchDispatcher::shared().addTargeted(this, -128, true); }

// In the middle of the screen and of the same size, wherever it was placed.
void UnbuiltWindow::onEnter()
{
    Layer::onEnter();
    Size screen = UINode::getWinsize();
    // The layer's scale on screen times the UI factor. Dividing by it leaves the panel at 1 /
    // factor on screen, whatever scale its parents have: a world scale of 0.5 and a factor of 2
    // give a unit of 1, so the panel keeps scale 1. A unit of 0 would divide by zero and is
    // skipped.
    float unit = worldTransform().a * UINode::UI_CONTENT_SCALE_FACTOR();
    if (unit > 0) panel_->setScale(1 / unit);
    Point middle = convertToNodeSpace({screen.width / 2, screen.height / 2});
    panel_->setPosition(middle - Point{kPanel.width / 2, kPanel.height / 2});
}

void UnbuiltWindow::close()
{
    if (close_) close_(*UIManager::shareInstance());
}

void UnbuiltWindow::showOnUILayer(int z) { UIManager::shareInstance()->addUIChild(this, z); }
void UnbuiltWindow::showOnUILayer(int z, int tag) { UIManager::shareInstance()->addUIChild(this, z, tag); }
