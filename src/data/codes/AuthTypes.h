#pragma once

// With whom the player logs in, as DataManager::getAuthType returns it.
namespace AuthType {
enum : int { kDevice, kFacebook, kGoogle, kTwitter, kLine };
}
