/*
 * Checks how texts become dictionaries and arrays, and how these are written back. The JSON tests
 * use JsonUtil and the splitting parser of Util; the property list tests write files into the
 * folder of a test player and read them with the loaders of Util. Many results are compared as one
 * line of text made by line(). Object and animation records come from encrypted files, which the
 * tests make with AESUtil.
 */
#include <gtest/gtest.h>

#include "data/files/AESUtil.h"
#include "data/files/JsonUtil.h"
#include "data/records/ObjectInfo.h"
#include "data/util/Util.h"
#include "engine/io/Xml.h"
#include "kit/Player.h"

namespace {

// Writes a value in one line: texts in quotes, dictionaries in {}, arrays in [].
std::string line(const Ref<Object>& value)
{
    // A failed parse gives null, which must stay distinct from an empty dictionary, written as {}.
    return value ? JsonUtil::makeSubString(value.get()) : "nothing";
}

TEST(Json, EveryJsonValueBecomesText)
{
    // Numbers lose their fraction, so 1.9 becomes 1, and null entries vanish. Ids above 2^53, such
    // as 9007199254740993, have no exact double, so they must keep their digits, also inside
    // nested arrays. Long digit runs in keys, quoted texts or fractions must not be mistaken for
    // such ids. A repeated key keeps its first place but takes the last value.
    std::pair<const char*, const char*> cases[] = {
        {R"({"a": 1.9, "b": -3, "c": true, "d": null, "e": [1, "x", null, false]})",
         R"({"a":"1","b":"-3","c":"1","e":["1","x","0"]})"},
        {R"({"id": 9007199254740993, "least": -9223372036854775808, "deep": [{"id": 9007199254740995}]})",
         R"({"id":"9007199254740993","least":"-9223372036854775808","deep":[{"id":"9007199254740995"}]})"},
        {R"({"9007199254740993": "say \"12345678901234567\" \\", "id": 12345678901234567})",
         R"({"9007199254740993":"say \"12345678901234567\" \\","id":"12345678901234567"})"},
        {R"({"small": 0.00000000000000001, "e": 12e3, "none": -0.5})",
         R"({"small":"0","e":"12","none":"0"})"},
        {R"({"twice": 1, "other": {}, "twice": 2})", R"({"twice":"2","other":{}})"},
        {"\xEF\xBB\xBF {\"a\": [[]]}", R"({"a":[[]]})"},
        {"{}", "{}"},
        {"[1]", "nothing"},
        {"12", "nothing"},
        {"", "nothing"},
        {R"({"a": 1)", "nothing"},
        {R"({"a": "\u12"})", "nothing"},
    };
    for (auto& [json, expected] : cases) EXPECT_EQ(line(JsonUtil::parse(json)), expected) << json;
}

TEST(Json, WrittenTextsAreEscaped)
{
    auto values = make<Dictionary>();
    values->set("a\"b", "\\ / \n\r\t\b\f \x01\x1F é");
    EXPECT_EQ(JsonUtil::makeString(values), "{\"a\\\"b\":\"\\\\ / \\n\\r\\t\\b\\f \\u0001\\u001f é\"}");
    EXPECT_EQ(line(JsonUtil::parse(JsonUtil::makeString(values))), JsonUtil::makeString(values));
    EXPECT_EQ(JsonUtil::makeString(nullptr), "");
}

TEST(Json, TextsWithSeparatorsAreSplitIntoLists)
{
    // Separators nest: ~ splits the outer list and | the inner ones. Empty parts are dropped, so
    // 1|2||3 has three entries. The value of "text" stays whole, as do texts inside an array,
    // where numbers and empty dictionaries are left out.
    auto values =
        Util::JSonParsingfrompchar(R"({"list": "1|2||3", "text": "a|b~c", "obj": "x|y~~z", "plain": "p",
        "n": -1.9, "yes": true, "none": null, "empty": {}, "in": {"list": "4|5"}, "array": ["a|b", 1, {}, {"k": "v"}]})");
    EXPECT_EQ(line(values), R"({"list":["1","2","3"],"text":"a|b~c","obj":[["x","y"],["z"]],"plain":"p",)"
                            R"("n":"-1","yes":"1","in":{"list":["4","5"]},"array":["a|b",{"k":"v"}]})");
}

// --- Property lists

class Lists : public testing::Test {
protected:
    // Each call overwrites the same list.plist, so a file must be read before the next one is
    // made.
    std::string plain(const std::string& body)
    {
        return world.writeFile("list.plist",
                               "<?xml version=\"1.0\"?>\r\n<plist>\r\n" + body + "\r\n</plist>\r\n");
    }
    testkit::Player world;
};

TEST_F(Lists, PropertyListsAreReadIntoDictionaries)
{
    // Data of 360 bytes, the size of an object row, is kept, while 359 bytes leave no entry at
    // all.
    std::string row = base64_encode(std::string(360, 'r')), short_ = base64_encode(std::string(359, 'r'));
    auto values = Util::DoloadArrayContentFromFileDicArray(
        plain("<dict><key>a</key><string/><key>b</key><integer>5</integer><key>c</key><dict><key>x</key>"
              "<string>1 &amp; "
              "2</string></dict>\r\n<key>l</key><array><dict><key>y</key><real>2.5</real></dict></array>"
              "<key>row</key><data>\r\n  " +
              row + "\r\n</data><key>short</key><data>" + short_ +
              "</data>"
              "<key>b</key><string>6</string></dict>"),
        false);
    ASSERT_TRUE(values);
    ASSERT_TRUE(values->get<Data>("row"));
    EXPECT_EQ(values->get<Data>("row")->size(), 360u);
    values->remove("row");
    EXPECT_EQ(line(values), R"({"a":"","b":"6","c":{"x":"1 & 2"},"l":[{"y":"2.5"}]})");
}

TEST_F(Lists, FilesThatAreNoPropertyListsAreRefused)
{
    std::string broken = plain("<dict><key>a</key>"), missing = world.folder() + "missing";
    EXPECT_FALSE(Util::DoloadArrayContentFromFileDicArray(broken, false));
    EXPECT_FALSE(Util::DoloadArrayContentFromFileDicArray(missing, false));
    EXPECT_FALSE(Util::DoLoadArrayDictFromFile(broken, false));
    // A missing file is an empty list here, unlike a broken one, which gives null.
    EXPECT_EQ(line(Util::DoLoadArrayDictFromFile(missing, false)), "[]");
    EXPECT_FALSE(Util::loadObjectList(missing));
    std::string garbled = world.writeFile("garbled", "no cipher text at all, but long enough");
    EXPECT_FALSE(Util::DoloadArrayContentFromFileDicArray(garbled));
}

TEST_F(Lists, RowsOfDictionariesAreRead)
{
    std::string file =
        plain("<array><dict><key>a</key><string>1</string><key>b</key><string/></dict><dict/></array>");
    EXPECT_EQ(line(Util::DoLoadArrayDictFromFile(file, false)), R"([{"a":"1","b":""},{}])");
    EXPECT_EQ(line(Util::DoLoadArrayDictFromFile(plain("<dict/>"), false)), "[]");
}

TEST_F(Lists, DamagedObjectsAreSkipped)
{
    // AAAA decodes to 3 bytes, too short for a row, so entry 2 is dropped and the two around it
    // remain.
    std::string xml = "<plist><dict><key>1</key><data>" + base64_encode(ObjectInfo().bytes()) +
                      "</data><key>2</key><data>AAAA</data><key>3</key><data>" +
                      base64_encode(ObjectInfo().bytes()) + "</data></dict></plist>";
    std::string file = world.writeFile("objects", AESUtil().getEncryptWithRandomKey(xml));
    EXPECT_EQ(Util::loadObjectList(file)->count(), 2);
}

TEST_F(Lists, ObjectRowsAndAnimationRowsAreRead)
{
    const std::string row = "<data>" + base64_encode(std::string(360, 'r')) + "</data>";
    // The empty string element ends the reading, so the row after it is not counted.
    const std::string xml = "<plist><array>" + row + row + "<string/>" + row + "</array></plist>";
    XmlDocument document;
    EXPECT_FALSE(document.LoadFromdata("", 0));
    EXPECT_TRUE(document.LoadFromdata(xml.data(), xml.size()));
    Ref<Array> rows = Util::GetArray(document.root().child("array").child());
    ASSERT_EQ(rows->count(), 2);
    EXPECT_EQ(rows->at<Data>(1)->size(), 360u);

    std::map<std::string, Util::AnimationInfo> records;
    // A record takes the first 16 bytes; the four of "rest" are cut off, and the 3 bytes of entry
    // 8 are too few.
    Util::loadAnimationInfo(
        world.writeFile("animations",
                        AESUtil().getEncryptWithRandomKey(
                            "<plist><dict><key>7</key><data>" + base64_encode("0123456789abcdefrest") +
                            "</data><key>8</key><data>AAAA</data></dict></plist>")),
        records);
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(std::string(records["7"].begin(), records["7"].end()), "0123456789abcdef");
}

}  // namespace
