#pragma once

#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

enum class Align { Left = 0, Centre = 1, Right = 2 };

struct TextStyle {
    std::string font = "SourceHanSansK-Bold.otf";  // bare name among the app's files
    float size = 24;
    Size box = {};  // width 0: no wrapping; height 0: as high as the text
    Align align = Align::Left;
};

// A text. Its height is the number of lines times the font size; in a taller box it stands at the top.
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
    void setSuffix(const std::string& suffix);  // shown behind the text without belonging to it

private:
    void measure();
    void drawGlyphs(float density);
    std::string text_, suffix_;
    TextStyle style_;
    float density_ = 0;    // of the glyphs
    Ref<Texture> glyphs_;  // painted when they are first seen, as densely as they are shown
    Point glyphsOffset_;
};

Size measureText(const std::string& text, const TextStyle& style = {});

// The pixels of a text with an outline: w + 2o by h + 2o, each 2 more when the integer part of w (h) is odd.
// A ring of copies in the outline colour and one in the text colour above them; the same bytes on every
// machine.
Ref<Image> outlinedText(const std::string& text, const TextStyle& style, Color color, Color outline,
                        float width, float density = 1);
// The same, painted when it is first seen and as densely as it is shown. Null for a text without an area.
Ref<Texture> outlinedTexture(const std::string& text, const TextStyle& style, Color color, Color outline,
                             float width, std::string name = {});

}  // namespace engine
