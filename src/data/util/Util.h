#pragma once

#include <array>
#include <cstdio>
#include <map>
#include <string>

#include "data/Prelude.h"
#include "data/text/Encoding.h"
#include "engine/scene/Label.h"

struct cJSON;
namespace engine {
class XmlElement;
}

// Helpers that most of the game uses: reading files into dictionaries, and making texts, labels and small
// pictures.
class Util {
public:
    // --- Delimited texts. Empty pieces are left out.
    static Ref<Array> DodelimiterValue(const std::string& text, char delimiter = '|');
    static Ref<Array> DodelimiterObject(const std::string& text);  // "a|b~c|d" gives an array of arrays

    // --- JSON whose texts may hold lists: texts are split at "~" and "|", except under the key "text"
    static Ref<Dictionary> JSonParsingfrompchar(const std::string& text);
    static Ref<Dictionary> JSonParsing(const std::string& file);
    static void JSONNext(const cJSON* firstMember, Dictionary* into);
    static Ref<Dictionary> JSONChild(const cJSON* firstMember);
    static void cjSonString(Dictionary* into, const cJSON* member);

    // --- Files. Encrypted files are written by AESUtil.
    static std::string getFileData(const std::string& file);  // decrypted; "" when it can't be read
    static Ref<Dictionary> DoloadArrayContentFromFileDicArray(const std::string& file, bool encrypted = true);
    static Ref<Array> DoLoadArrayDictFromFile(const std::string& file, bool encrypted = true);
    static Ref<Array> loadObjectList(const std::string& file);    // of MapObj
    static Ref<Array> loadHouseUpgrade(const std::string& file);  // of MapObj
    // By landmark; each entry is an array of MapObj.
    static Ref<Dictionary> loadLandmarkInfo(const std::string& file);
    // <key> elements, each followed by its value.
    static Ref<Dictionary> GetDict(const XmlElement& firstChild);
    static Ref<Array> GetArray(const XmlElement& first);  // consecutive <data> elements, one for each row
    using AnimationInfo = std::array<uint8_t, 16>;
    static void loadAnimationInfo(const std::string& file, std::map<std::string, AnimationInfo>& into);

    // --- Masked numbers, with the mask of IntToByte
    static int encodeXOR(int value);
    static int decodeXOR(int value) { return encodeXOR(value); }

    // --- Fonts and labels
    static std::string getDefaultFontName();   // the font of the game's language
    static std::string getDefaultFontName2();  // always the font for Thai
    // Draws a text with an outline. The picture is cached by text, font size and alignment only: a caller
    // that changes another argument must set the one for a refresh.
    static Ref<Sprite> createOutLineLabel(const std::string& text, const std::string& font, float fontSize,
                                          Color color, float outline, Color outlineColor, Align align,
                                          Size size, bool refresh = false);
    static Ref<Sprite> createOutLineLabel(const std::string& text, const std::string& font, float fontSize,
                                          Color color, float outline, Color outlineColor, Align align,
                                          const Rect& rect, bool refresh = false);
    static Ref<Node> makeNumberOutLine(const std::string& text);

    // --- Pictures
    static Ref<Sprite> DoConvertToGrayscale(const std::string& file, int weights, const std::string& key);
    // The frames that a pattern with one %d names: 1, 2, … until `count` (−1: 10) or the first missing frame.
    static Ref<Array> getSpriteFrameList(const std::string& pattern, int count = -1);

    // --- Texts
    static int remainTime(int64_t now, int64_t end);  // a TimeLeft
    static std::string remainTimeString(int64_t now, int64_t end);
    static std::string getMultitownAlertMessage(int town);
    static std::string replaceAllText(const std::string& text, const std::string& from,
                                      const std::string& to);
};

// --- Labels, anchored at their top left. Rectangles and points count downward from the screen's top left;
// functions that begin with "_" take them in the parent's own coordinates.
Ref<Label> createLabel(const Rect& rect, Color color, Align align, const std::string& text, float fontSize);
Ref<Label> createLabelOptionView(const Rect& rect, Color color, Align align, const std::string& text,
                                 float fontSize);
Ref<Label> _createLabel(const Rect& rect, Color color, Align align, const std::string& text, float fontSize);
Ref<Label> createLabelA(const Rect& rect, Color color, Align align, const std::string& text, float fontSize);

// --- Icons of currencies and states, anchored at their top left
Ref<Sprite> createIcon(UI_ICON_TYPE type, Point point);
Ref<Sprite> _createIcon(UI_ICON_TYPE type, Point point);

// --- Sizes
Rect getFrame(const Node* node);
Size getModifySize(Size size, Size bound);  // shrinks `size` in proportion until it fits into `bound`
// Scales `size` so that its longer side is as long as the target's.
Size getModifySizeRatio(Size size, Size target);

// --- Texts
bool isWebAddress(std::string_view address);  // begins with http:// or https://, in any case
std::string getCurrencyFormat(int64_t amount);
std::string comma_to_num(const std::string& digits);  // "1234567" becomes "1,234,567"
struct Version {
    int parts[4] = {};
    auto operator<=>(const Version&) const = default;
};
Version getVersion(const std::string& text);  // "1.2.3.4"; with fewer points the last part is repeated

// Writes a part of a download; returns how many of the `count` items were written, 0 without a file.
size_t write_file_data(const void* data, size_t size, size_t count, FILE* file);
