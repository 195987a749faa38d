#pragma once

#include <string>

// The folder of the player's data, held by one running game at a time.
class PlayerFolder {
public:
    PlayerFolder() = default;
    PlayerFolder(const PlayerFolder&) = delete;
    ~PlayerFolder();

    // Both return why it failed, as a sentence for the player; "" on success.
    std::string claim(const std::string& path);
    std::string retirePlayer();  // moves the player's files into a new sub-folder; nothing is deleted

    const std::string& retiredTo() const { return retiredTo_; }  // "" when there was nobody

private:
    std::string path_, retiredTo_;
    int lock_ = -1;
};
