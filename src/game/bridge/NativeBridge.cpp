/*
 * Carries commands from the game to whichever PlatformSide was last set with PlatformSide::use().
 * Each public function packs its arguments into a PlatformCommand of name, texts and numbers, and
 * its return type decides whether send(), askText() or askNumber() delivers it. Without a platform
 * side nothing fails: commands return false, text is empty and numbers are -1.
 */
#include "game/bridge/NativeBridge.h"

#include "BuildValues.h"
#include "game/bridge/PlatformSide.h"

namespace {

PlatformSide* platformSide = nullptr;

bool send(const PlatformCommand& command) { return platformSide && platformSide->command(command); }

std::string askText(const PlatformCommand& command)
{
    return platformSide ? platformSide->askText(command) : std::string();
}

// -1 means that nobody was there to answer, so callers should not use it as an ordinary result.
int askNumber(const PlatformCommand& command) { return platformSide ? platformSide->askNumber(command) : -1; }

}  // namespace

PlatformSide* PlatformSide::current() { return platformSide; }

// Stores the pointer and deletes nothing, neither the old side nor the new. The owner must keep
// the side alive while it is set, and call use(nullptr) before destroying it.
void PlatformSide::use(PlatformSide* side) { platformSide = side; }

void tovakCallbackJNI(int code, int value, const std::string& a, const std::string& b)
{
    // Returns nothing, so a caller cannot tell when a code was dropped for want of a platform
    // side.
    if (platformSide) platformSide->code(code, value, a, b);
}

bool tovakCallbackJNIString(const std::string& command) { return send({command, {}, {}}); }

bool tovakCallbackJNISS(const std::string& command, const std::string& a) { return send({command, {a}, {}}); }

bool tovakCallbackJNIStringL(const std::string& command, int64_t n) { return send({command, {}, {n}}); }

bool tovakCallbackJNISSS(const std::string& command, const std::string& a, const std::string& b)
{
    return send({command, {a, b}, {}});
}

bool tovakCallbackJNISSSS(const std::string& command, const std::string& a, const std::string& b,
                          const std::string& c)
{
    return send({command, {a, b, c}, {}});
}

bool tovakCallbackJNISSSSS(const std::string& command, const std::string& a, const std::string& b,
                           const std::string& c, const std::string& d)
{
    return send({command, {a, b, c, d}, {}});
}

bool tovakCallbackJNISSSL(const std::string& command, const std::string& a, const std::string& b, int64_t n)
{
    return send({command, {a, b}, {n}});
}

bool tovakCallbackJNISSSLL(const std::string& command, const std::string& a, const std::string& b, int64_t n,
                           int64_t m)
{
    return send({command, {a, b}, {n, m}});
}

std::string tovakStringCallbackJNIString(const std::string& command) { return askText({command, {}, {}}); }

std::string tovakStringCallbackJNISS(const std::string& command, const std::string& a)
{
    return askText({command, {a}, {}});
}

std::string tovakStringCallbackJNISSII(const std::string& command, const std::string& a, int n, int m)
{
    // The two ints join the same list of numbers that carries the 64-bit values, n before m.
    return askText({command, {a}, {n, m}});
}

int tovakIntCallbackJNIString(const std::string& command) { return askNumber({command, {}, {}}); }

int tovakIntCallbackJNISS(const std::string& command, const std::string& a)
{
    return askNumber({command, {a}, {}});
}

void openStorePage() { tovakCallbackJNISS("open_browser_url", build::kStorePage); }

bool tovakRequestJNI(const std::string& url, const std::string& requestId, const std::string& body)
{
    // False can mean that no platform side is set or that it turned the request down; the caller
    // cannot tell which.
    return platformSide && platformSide->request(url, requestId, body);
}
