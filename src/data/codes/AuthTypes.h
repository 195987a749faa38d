#pragma once

// The service with which the player logs in, as DataManager::getAuthType returns it.
namespace AuthType {
enum : int { kDevice, kFacebook, kGoogle, kTwitter, kLine };
}
