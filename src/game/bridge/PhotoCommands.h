#pragma once

// Codes of tovakCallbackJNI with which the phone's side sends a photo to the server.
namespace PhotoCommand {
inline constexpr int kCamera = 2, kAlbum = 3, kUpload = 4;
}
