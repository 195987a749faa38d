#pragma once

// Codes of tovakCallbackJNI with which the phone's side sends a photo to the server.
namespace PhotoCommand {
inline constexpr int kCamera = 2, kAlbum = 3, kUpload = 4;
}

// Codes of tovakCallbackJNI for the store.
namespace StoreCommand {
inline constexpr int kConsume = 11, kCheckInventory = 12, kConsumePending = 14;
}

// What "get_internet_connection" returns. Any other number counts as Wi-Fi.
namespace Network {
inline constexpr int kNone = 0, kWifi = 1, kMobile = 2;
}
