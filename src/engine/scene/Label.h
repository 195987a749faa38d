#pragma once

#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

enum class Align { Left = 0, Centre = 1, Right = 2 };

struct TextStyle {
    std::string font = "SourceHanSansK-Bold.otf";  // a bare file name among the app's files
    float size = 24;
    Size box = {};  // width 0: no line breaks; height 0: as high as the text
    Align align = Align::Left;
};

// Shows a text. A single line is as high as the font size; Thai lines are slightly further apart. In a taller
// box the text is at the top.
class Label : public Node {
public:
    Label();
    ~Label() override;
    using Node::init;
    bool init(const std::string& text, const TextStyle& style = {});
    const std::string& getString() const { return text_; }
    virtual void setString(const std::string& text);
    const TextStyle& getStyle() const { return style_; }
    void setStyle(const TextStyle& style);
    void draw() override;
    std::string describe() const override;

protected:
    const std::string& getSuffix() const { return suffix_; }
    void setSuffix(const std::string& suffix);  // shown after the text; not part of getString()

private:
    void measure();
    void drawGlyphs(float density);
    std::string text_, suffix_;
    TextStyle style_;
    float density_ = 0;    // density at which `glyphs_` is painted
    Ref<Texture> glyphs_;  // painted on first drawing, as densely as the screen shows it
    Point glyphsOffset_;
};

Size measureText(const std::string& text, const TextStyle& style = {});

// Draws a text with an outline into an image: copies of the text in the outline colour, shifted in a ring,
// below one copy in the text colour. A text of w by h with an outline of o gives an image of w + 2o by h +
// 2o; each side grows by 2 more if the integer part of w (or h) is odd. The result is the same on every
// machine.
Ref<Image> outlinedText(const std::string& text, const TextStyle& style, Color color, Color outline,
                        float width, float density = 1);
// Like outlinedText, but painted on first drawing and as densely as the screen shows it. Null for a text
// without a size.
Ref<Texture> outlinedTexture(const std::string& text, const TextStyle& style, Color color, Color outline,
                             float width, std::string name = {});

}  // namespace engine
