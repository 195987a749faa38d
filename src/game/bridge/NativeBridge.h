#pragma once

#include <cstdint>
#include <string>

// Send commands to the app's platform side. The letters at the end of a function's name are its arguments'
// types: S a text, I an int, L a 64-bit int. The first text names the command. Without a platform side the
// functions return false, "" or −1.
void tovakCallbackJNI(int code, int value, const std::string& a, const std::string& b);
bool tovakCallbackJNIString(const std::string& command);
bool tovakCallbackJNISS(const std::string& command, const std::string& a);
bool tovakCallbackJNIStringL(const std::string& command, int64_t n);
bool tovakCallbackJNISSS(const std::string& command, const std::string& a, const std::string& b);
bool tovakCallbackJNISSSS(const std::string& command, const std::string& a, const std::string& b,
                          const std::string& c);
bool tovakCallbackJNISSSSS(const std::string& command, const std::string& a, const std::string& b,
                           const std::string& c, const std::string& d);
bool tovakCallbackJNISSSL(const std::string& command, const std::string& a, const std::string& b, int64_t n);
bool tovakCallbackJNISSSLL(const std::string& command, const std::string& a, const std::string& b, int64_t n,
                           int64_t m);
std::string tovakStringCallbackJNIString(const std::string& command);
std::string tovakStringCallbackJNISS(const std::string& command, const std::string& a);
std::string tovakStringCallbackJNISSII(const std::string& command, const std::string& a, int n, int m);
int tovakIntCallbackJNIString(const std::string& command);
int tovakIntCallbackJNISS(const std::string& command, const std::string& a);

void openStorePage();  // the app's page in the phone's store

// A request to the game server; the reply comes through tovakNative::nativerequestComplete with the same id.
bool tovakRequestJNI(const std::string& url, const std::string& requestId, const std::string& body);
