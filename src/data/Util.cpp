#include "data/Util.h"

int Util::encodeXOR(int value) { return ByteToIntNon(IntToByte(value)); }

// What stands below still has to be written.
std::string Util::getDefaultFontName()
{
    NOT_BUILT();
    return "SourceHanSansK-Bold.otf";
}
std::string Util::getDefaultFontName2() { return "NotoSansThai-Bold.ttf"; }
