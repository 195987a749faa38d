/*
 * Reads and writes the fixed byte layout of a row of the object tables. One table, kStoredFields,
 * ties the name and offset of a value to its encoding and to the MapObj setter that receives it,
 * and it drives the constructor, fill and set alike. Decoding runs through readValue and encoding
 * through writeValue, so a change to one needs its counterpart in the other. The ingredients stand
 * outside that table, in two plain lists which fill and setFood handle themselves.
 */
#include "data/records/ObjectInfo.h"

#include <bit>
#include <limits>
#include <variant>

#include "data/records/MapObj.h"
#include "data/text/Encoding.h"

namespace {

// How a value lies in the row: Real is the bit pattern of a float, and ScrambledReal is a
// scrambled integer that was then stored as a float. Byte takes one byte, the others four.
enum class Kind { Plain, Scrambled, Real, ScrambledReal, Byte };

struct Field {
    std::string_view name;
    size_t offset;
    Kind kind;
    // Only setters with an int, float or bool parameter fit. A Real field needs a float setter,
    // since converting a double beyond the range of int to int is undefined.
    std::variant<void (MapObj::*)(int), void (MapObj::*)(float), void (MapObj::*)(bool)> set;
};

const Field kStoredFields[] = {
    {"sort", 0, Kind::Plain, &MapObj::setSortIndex},
    {"state", 20, Kind::Plain, &MapObj::setState},
    {"col", 48, Kind::Plain, &MapObj::setCol},
    {"row", 52, Kind::Plain, &MapObj::setRow},
    {"place", 72, Kind::Byte, &MapObj::setIsPlace},
    {"amount", 76, Kind::Plain, &MapObj::setAmount},
    {"id", 84, Kind::Scrambled, &MapObj::setObjID},
    {"art", 88, Kind::Scrambled, &MapObj::setRes_id},
    {"type", 92, Kind::Scrambled, &MapObj::setObjType},
    {"seedType", 96, Kind::Plain, &MapObj::setSeed_type},
    {"width", 100, Kind::Scrambled, &MapObj::setObjWidth},
    {"height", 104, Kind::Scrambled, &MapObj::setObjHeight},
    {"construct", 108, Kind::Scrambled, &MapObj::setTime_construct},
    {"growth", 112, Kind::Scrambled, &MapObj::setTime_growth},
    {"expire", 116, Kind::Scrambled, &MapObj::setTime_expire},
    {"expWatering", 120, Kind::Scrambled, &MapObj::setExp_watering},
    {"expConstruction", 124, Kind::Scrambled, &MapObj::setExp_construction},
    {"expHarvesting", 128, Kind::Scrambled, &MapObj::setExp_harvesting},
    {"expCleaning", 132, Kind::Scrambled, &MapObj::setExp_cleaning},
    {"product", 136, Kind::Scrambled, &MapObj::setProduct_id},
    {"productAmount", 140, Kind::Scrambled, &MapObj::setProduct_amount},
    {"productRatio", 144, Kind::ScrambledReal, &MapObj::setProduct_ratio},
    {"reqLevel", 148, Kind::Scrambled, &MapObj::setReq_level},
    {"reqHouse", 152, Kind::Scrambled, &MapObj::setReq_houseLevel},
    {"reqEco", 156, Kind::Scrambled, &MapObj::setReq_eco},
    {"reqFriends", 160, Kind::Scrambled, &MapObj::setReq_friendCount},
    {"reqVillagers", 164, Kind::Scrambled, &MapObj::setReq_villagerCount},
    {"eco", 168, Kind::Scrambled, &MapObj::setOption_eco},
    {"function", 172, Kind::Scrambled, &MapObj::setOption_func_type},
    {"gold", 216, Kind::Scrambled, &MapObj::setBuy_gamecash},
    {"cash", 220, Kind::Scrambled, &MapObj::setBuy_hardcash},
    {"money", 224, Kind::Real, &MapObj::setBuy_money},
    {"heart", 228, Kind::Scrambled, &MapObj::setBuy_heart},
    {"sellGold", 232, Kind::Scrambled, &MapObj::setSell_gamecash},
    {"sellCash", 236, Kind::Scrambled, &MapObj::setSell_hardcash},
    {"rewardType", 240, Kind::Plain, &MapObj::setRewardType},
    {"rewardValue", 244, Kind::Plain, &MapObj::setRewardValue},
    {"step", 264, Kind::Scrambled, &MapObj::setUserUpgradeStep},
    {"theme", 272, Kind::Scrambled, &MapObj::setTheme},
    {"sound", 276, Kind::Plain, &MapObj::setSoundId},
    {"goodCropRatio", 284, Kind::Real, &MapObj::setGoodCrop_ratio},
    {"reverse", 288, Kind::Byte, &MapObj::setIsReverse},
    {"productType", 292, Kind::Scrambled, &MapObj::setProductType},
    {"limit", 296, Kind::Scrambled, &MapObj::setLimitCount},
    {"validity", 300, Kind::Scrambled, &MapObj::setValidityTerm},
    {"grade", 304, Kind::Plain, &MapObj::setGrade},
    {"subType", 308, Kind::Plain, &MapObj::setSubType},
    {"buyLimit", 352, Kind::Scrambled, &MapObj::setBuy_limit},
};

// Offsets of the ingredients' ids and counts, two parallel lists. An id of 0 ends both.
constexpr size_t kFoodIDs = 176;
constexpr size_t kFoodCounts = 312;
// The lists can't grow in place: ten ids fill bytes 176 to 215, right before "gold" at 216, and
// ten counts fill 312 to 351, right before "buyLimit" at 352.
constexpr int kFoods = 10;

// Builds the number byte by byte, so the result doesn't depend on the byte order of the machine.
// The cast to uint8_t keeps a byte of 0x80 or more from being sign-extended over the higher ones.
// The offset isn't checked; four bytes must follow it.
int readInt(const std::string& row, size_t offset)
{
    uint32_t value = 0;
    for (size_t i = 0; i < 4; ++i) value |= uint32_t(uint8_t(row[offset + i])) << (8 * i);
    return int(value);
}

// Lowest byte first: 300 is stored as 2C 01 00 00.
void writeInt(std::string& row, size_t offset, int value)
{
    for (size_t i = 0; i < 4; ++i) row[offset + i] = char(uint32_t(value) >> (8 * i));
}

// Must stay the inverse of getXORValue, which writeValue uses to scramble.
int unscrambled(int stored) { return thdToInt(IntToByteNon(stored)); }

// A double holds every int and float exactly, so one return type serves all kinds without loss.
double readValue(const std::string& row, const Field& field)
{
    int stored = readInt(row, field.offset);
    switch (field.kind) {
        case Kind::Plain:
            return stored;
        case Kind::Scrambled:
            return unscrambled(stored);
        case Kind::Real:
            return std::bit_cast<float>(stored);
        case Kind::ScrambledReal:
            // Undoes writeValue in reverse order: bits to float, float to int, and only then
            // unscrambling.
            return unscrambled(cutToInt(std::bit_cast<float>(stored)));
        case Kind::Byte:
            return uint8_t(row[field.offset]);
    }
    return 0;
}

void writeValue(std::string& row, const Field& field, double value)
{
    switch (field.kind) {
        case Kind::Plain:
            return writeInt(row, field.offset, cutToInt(value));
        case Kind::Scrambled:
            return writeInt(row, field.offset, MapObj::getXORValue(cutToInt(value)));
        case Kind::Real:
            return writeInt(row, field.offset, std::bit_cast<int>(float(value)));
        case Kind::ScrambledReal:
            return writeInt(row, field.offset,
                            std::bit_cast<int>(float(MapObj::getXORValue(cutToInt(value)))));
        case Kind::Byte:
            // Only the lowest 8 bits are kept, so 256 is stored as 0.
            row[field.offset] = char(cutToInt(value));
    }
}

}  // namespace

int MapObj::getXORValue(int value) { return ByteToIntNon(thdToByte(value)); }

int cutToInt(double value)
{
    using Limits = std::numeric_limits<int>;
    // The negated comparison also catches NaN, which differs from itself and gives 0. Both limits
    // are tested before the cast because casting a value out of range is undefined: 3e9 gives
    // 2,147,483,647, and -2.7 gives -2.
    if (!(value > Limits::min())) return value == value ? Limits::min() : 0;
    return value < Limits::max() ? int(value) : Limits::max();
}

ObjectInfo::ObjectInfo() : bytes_(kSize, '\0')
{
    // Zero bytes alone wouldn't do, because a scrambled 0 needn't consist of zero bytes. The
    // ingredient lists do stay zero and so are empty.
    for (const Field& field : kStoredFields) writeValue(bytes_, field, 0);
}

std::optional<ObjectInfo> ObjectInfo::read(std::string_view bytes)
{
    // The exact size is what lets readInt and writeInt work without bounds checks, as all offsets
    // in use lie below 360.
    if (bytes.size() != kSize) return {};
    return ObjectInfo(std::string(bytes));
}

// Sets zeros too, so a default such as the 3 of reqVillagers doesn't survive. Ingredients are
// appended, so filling the same object twice would list them twice.
void ObjectInfo::fill(MapObj& object) const
{
    for (const Field& field : kStoredFields) {
        // The setters apply their own limits: setCol and setRow bound the cell, and setProductType
        // turns an unknown type into ptItem.
        std::visit([&](auto set) { (object.*set)(readValue(bytes_, field)); }, field.set);
    }
    for (size_t i = 0; i < kFoods; ++i) {
        // Ids and counts aren't scrambled, hence readInt without unscrambling.
        int id = readInt(bytes_, kFoodIDs + 4 * i);
        if (id == 0) break;
        object.addFoodId(id);
        if (int count = readInt(bytes_, kFoodCounts + 4 * i)) object.addFoodCount(count);
    }
}

bool ObjectInfo::set(std::string_view name, double value)
{
    for (const Field& field : kStoredFields) {
        if (field.name != name) continue;
        // Integer kinds lose their fraction here: 2.9 is stored as 2.
        writeValue(bytes_, field, value);
        return true;
    }
    return false;
}

bool ObjectInfo::setFood(int place, int id, int count)
{
    // Rejects a negative place before the conversion to size_t would turn it into a huge offset.
    // Place 2 writes its id at 184 and its count at 320. Fill the places without gaps, as fill
    // stops at the first id of 0.
    if (place < 0 || place >= kFoods) return false;
    writeInt(bytes_, kFoodIDs + 4 * size_t(place), id);
    writeInt(bytes_, kFoodCounts + 4 * size_t(place), count);
    return true;
}
