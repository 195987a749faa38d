#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A named command with its arguments, texts first.
struct PlatformCommand {
    std::string name;
    std::vector<std::string> texts;
    std::vector<int64_t> numbers;
};

// The interface of the app's platform side: login and social services, store, notifications, downloads, web
// pages, photo album and the connection to the game server. It gets its commands on the engine's thread. It
// answers through tovakNative on the same thread, but never before the command has returned.
class PlatformSide {
public:
    virtual ~PlatformSide() = default;

    // The object that gets the commands. While it is null, every command returns false, "" or −1.
    static PlatformSide* current();
    static void use(PlatformSide* side);

    virtual void code(int code, int value, const std::string& a, const std::string& b) = 0;
    virtual bool command(const PlatformCommand& command) = 0;
    virtual std::string askText(const PlatformCommand& command) = 0;
    virtual int askNumber(const PlatformCommand& command) = 0;
    virtual bool request(const std::string& url, const std::string& requestId, const std::string& body) = 0;
};
