#pragma once

#include <optional>
#include <string>
#include <string_view>

class MapObj;

// A row of the object tables: 360 bytes, little-endian, most of its numbers scrambled.
class ObjectInfo {
public:
    static constexpr size_t kSize = 360;

    ObjectInfo();  // every value 0
    // Returns no value unless the bytes are exactly one row.
    static std::optional<ObjectInfo> read(std::string_view bytes);
    const std::string& bytes() const { return bytes_; }

    void fill(MapObj& object) const;

    // For tools that write tables. Sets a value by its name, as ObjectInfo.cpp lists them; false for an
    // unknown name.
    bool set(std::string_view name, double value);
    bool setFood(int place, int id, int count);  // ingredient 0 to 9; an id of 0 ends the list

private:
    explicit ObjectInfo(std::string bytes) : bytes_(std::move(bytes)) {}

    std::string bytes_;
};
