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

// The app's platform side as the game knows it: login and social services, store, notifications, downloads,
// pages, photo album and the exchange with the game server. It takes commands on the engine's thread and
// answers through tovakNative, on that thread too but never inside the call.
class PlatformSide {
public:
    virtual ~PlatformSide() = default;

    // Who gets the commands; null: nobody, and every command returns false, "" or −1.
    static PlatformSide* current();
    static void use(PlatformSide* side);

    virtual void code(int code, int value, const std::string& a, const std::string& b) = 0;
    virtual bool command(const PlatformCommand& command) = 0;
    virtual std::string askText(const PlatformCommand& command) = 0;
    virtual int askNumber(const PlatformCommand& command) = 0;
    virtual bool request(const std::string& url, const std::string& requestId, const std::string& body) = 0;
};
