/*
 * Types into a text field through a simulated keyboard and checks its text, its listener calls and
 * who holds the keyboard. The fixture puts the field into the running scene and gives it a
 * listener that records each call. The callbacks return `refuse`, where true means no, so a test
 * can switch refusal between two steps. Fields that a test makes itself have no listener and leave
 * no trace in the record.
 */
#include "engine/input/TextField.h"

#include <gtest/gtest.h>

#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "kit/Game.h"

using namespace engine;

namespace {

// Records its callbacks and can refuse changes. If `closes` is set, it is removed when the keyboard closes.
class Listener : public Node, public TextFieldListener {
public:
    std::vector<std::string> heard;
    bool refuse = false;
    Ref<Node> closes;

    bool onTextFieldAttach(TextField*) override { return hear("attach"); }
    bool onTextFieldDetach(TextField* field) override
    {
        // The field can still be read below, because `closes` is a strong reference that keeps the
        // removed node and its children alive.
        if (closes) closes->removeFromParent();
        return hear("detach " + field->getText());
    }
    bool onTextFieldInsert(TextField*, const std::string& text) override { return hear("insert " + text); }
    bool onTextFieldDelete(TextField*) override { return hear("delete"); }

private:
    bool hear(const std::string& what)
    {
        heard.push_back(what);
        return refuse;
    }
};

class TextFieldTest : public testing::Test {
protected:
    // Declared first, so that it is built before the nodes and destroyed after them.
    testkit::World world;
    Ref<Scene> scene = make<Scene>();
    Ref<Listener> listener = make<Listener>();
    Ref<TextField> field;

    TextFieldTest()
    {
        Director::shared().replaceScene(scene);
        field = make<TextField>("Your name", TextStyle{});
        field->setListener(listener);
        scene->addChild(field);
    }
    using Heard = std::vector<std::string>;
    // Empties the record, so the next comparison covers just what happened since this one.
    Heard heard() { return std::exchange(listener->heard, {}); }
};

}  // namespace

TEST_F(TextFieldTest, ThePlaceholderIsShownButNeverReturnedAsText)
{
    EXPECT_TRUE(world.shows("Your name"));
    EXPECT_EQ(field->getText(), "");
    Label* label = field;
    EXPECT_EQ(label->getString(), "");
    Size small = field->getContentSize();
    EXPECT_GT(small.width, 0);
    TextStyle style;
    style.size = 48;
    field->setStyle(style);
    EXPECT_NEAR(field->getContentSize().width, small.width * 2, 2);

    field->attachWithIME();
    world.type("Mina");
    EXPECT_FALSE(world.shows("Your name"));
    EXPECT_EQ(label->getString(), "Mina");
    field->setText("");
    EXPECT_TRUE(world.shows("Your name"));
}

TEST_F(TextFieldTest, TheLengthLimitCountsCharactersNotBytes)
{
    field->setCharacterLimit(4);
    field->attachWithIME();
    world.type("농장");
    // Two places are left, so ไ and ร fit, while the tone mark and the x are cut off. Each of
    // these Korean and Thai characters takes three bytes in UTF-8.
    world.type("ไร่x");
    EXPECT_EQ(field->getText(), "농장ไร");
    field->deleteBackward();
    field->deleteBackward();
    field->deleteBackward();
    EXPECT_EQ(field->getText(), "농");
    field->deleteBackward();
    // Finds the field already empty and must do nothing.
    field->deleteBackward();
    EXPECT_EQ(field->getText(), "");
}

TEST_F(TextFieldTest, TheListenerIsAskedBeforeTheTextChanges)
{
    listener->refuse = true;
    EXPECT_FALSE(field->attachWithIME());
    // The refused attach left the field without the keyboard, so no insert is recorded.
    EXPECT_FALSE(world.type("x"));
    listener->refuse = false;
    EXPECT_TRUE(field->attachWithIME());
    world.type("ab");
    listener->refuse = true;
    world.type("c");
    field->deleteBackward();
    EXPECT_FALSE(field->detachWithIME());
    EXPECT_TRUE(field->isAttached());
    listener->refuse = false;
    // The line end isn't inserted: it closes the keyboard once the d is in, which gives "insert d"
    // and then "detach abd".
    world.type("d\r\n");
    EXPECT_FALSE(field->isAttached());
    EXPECT_EQ(heard(), (Heard{"attach", "attach", "insert ab", "insert c", "delete", "detach ab", "insert d",
                              "detach abd"}));
    EXPECT_FALSE(field->detachWithIME());
    EXPECT_EQ(heard(), Heard{});
}

TEST_F(TextFieldTest, TheListenerMayRemoveTheFieldWhenTheKeyboardCloses)
{
    auto layer = make<Node>();
    field->removeFromParent();
    layer->addChild(field);
    scene->addChild(layer);
    listener->closes = layer;
    field->attachWithIME();
    layer.reset();
    Weak<TextField> known = field;
    // From here on the field lives through the layer, and the layer through the scene and the
    // listener.
    field.reset();
    world.type("hello\n");
    EXPECT_EQ(heard(), (Heard{"attach", "insert hello", "detach hello"}));
    listener->closes.reset();
    EXPECT_FALSE(known);
    EXPECT_EQ(TextField::focused(), nullptr);
}

TEST_F(TextFieldTest, UnfinishedTextKeepsTheWordThatIsBeingComposed)
{
    for (const bool isSameField : {true, false}) {
        field->setPurpose("letter");
        field->setText("김민");
        field->attachWithIME();
        field->setComposing("수");
        field->removeFromParent();
        // The new field starts empty, so the text has to come back through the shared purpose.
        if (!isSameField) field = make<TextField>("", TextStyle{});
        field->setPurpose("letter");
        scene->addChild(field);
        field->attachWithIME();
        EXPECT_EQ(field->describe(), "김민수");
        field->detachWithIME();
        EXPECT_EQ(field->getText(), "김민수");
    }
}

TEST_F(TextFieldTest, ACaretStandsBehindTheTextWhileTheFieldHasTheKeyboard)
{
    field->setAnchorPoint({0, 0});
    field->setText("Polly");
    // Finds the rightmost column that isn't fully transparent, or 0 if there is none. A caret
    // behind the text moves it to the right.
    const auto widthOfInk = [&] {
        auto image = drawNode(field, {300, 40});
        int right = 0;
        for (int x = 0; x < image->width(); ++x) {
            for (int y = 0; y < image->height(); ++y) {
                if (image->pixel(x, y)[3] > 0) right = x;
            }
        }
        return right;
    };
    const int text = widthOfInk();
    field->attachWithIME();
    EXPECT_GT(widthOfInk(), text);
    field->detachWithIME();
    EXPECT_EQ(widthOfInk(), text);
}

TEST_F(TextFieldTest, OnlyOneFieldAtATimeHasTheKeyboard)
{
    auto other = make<TextField>("Other", TextStyle{});
    scene->addChild(other);
    field->attachWithIME();
    other->attachWithIME();
    // The first field was empty, so nothing follows "detach ".
    EXPECT_EQ(heard(), (Heard{"attach", "detach "}));
    world.type("x");
    EXPECT_EQ(other->getText(), "x");
    other->removeFromParent();
    // Removing the field from the scene also took the keyboard from it.
    EXPECT_FALSE(world.type("y"));
}
