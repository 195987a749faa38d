#pragma once

#include <string>

// The folder of the player's data. Only one running game at a time can claim it.
class PlayerFolder {
public:
    PlayerFolder() = default;
    PlayerFolder(const PlayerFolder&) = delete;
    ~PlayerFolder();

    // The folder for the data of somebody who names none.
    static std::string usual();
    // Tells the player that the game can't use a file or folder.
    static std::string cannotUse(const std::string& path, const std::string& reason);

    // Both operations return such a message; "" on success.
    std::string claim(const std::string& path);
    std::string retirePlayer();  // moves the player's files into a new sub-folder and deletes nothing

    // The new sub-folder; "" when there was no player.
    const std::string& retiredTo() const { return retiredTo_; }

private:
    bool claimName();

    std::string path_, retiredTo_;
    int lock_ = -1, name_ = -1;
};
