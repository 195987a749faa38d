/*
 * Gives the methods of PlatformManager that are not inline a body made of the NOT_BUILT() macro.
 * None of these bodies reads an argument, so the parameters go unnamed and their meaning is found
 * in the header. The bodies share no state and need no order of calls. Only the two getters have a
 * statement after the macro, because their return types need a value.
 */
#include "game/PlatformManager.h"

std::string PlatformManager::getAuthToken() const
{
    NOT_BUILT();
    // If control gets past the macro, the braces build an empty string, so a caller has to treat
    // empty as "no token".
    return {};
}

PlatformUInfo* PlatformManager::getUserInfo() const
{
    NOT_BUILT();
    // For a pointer the empty braces mean null, so a caller must test the result before it reads a
    // user through it.
    return {};
}

void PlatformManager::closeLoginView() { NOT_BUILT(); }

void PlatformManager::logout() { NOT_BUILT(); }

void PlatformManager::reloadDeviceLogin() { NOT_BUILT(); }

void PlatformManager::showMaintenanceError(const std::string&) { NOT_BUILT(); }

void PlatformManager::showPonaBoardView(const std::string&) { NOT_BUILT(); }

void PlatformManager::showPonaCouponView() { NOT_BUILT(); }

void PlatformManager::showPromotion() { NOT_BUILT(); }

void PlatformManager::authResult(bool, int) { NOT_BUILT(); }

void PlatformManager::logoutResult(bool, int) { NOT_BUILT(); }

void PlatformManager::unRegisterResult(bool, int) { NOT_BUILT(); }

void PlatformManager::successChangeDevice() { NOT_BUILT(); }

void PlatformManager::userInfoResult(bool, const std::string&, bool) { NOT_BUILT(); }

void PlatformManager::setLoginBtnVisible(bool) { NOT_BUILT(); }

void PlatformManager::setIsGGLoginCancel(bool) { NOT_BUILT(); }

void PlatformManager::setAuthView(bool) { NOT_BUILT(); }

void PlatformManager::loginTwitterCancel() { NOT_BUILT(); }

void PlatformManager::friendListResult(bool, int, const std::string&, const std::string&, const std::string&)
{
    NOT_BUILT();
}

void PlatformManager::sendMessageResult(bool, int) { NOT_BUILT(); }

void PlatformManager::sendInviteResult(bool, int) { NOT_BUILT(); }

void PlatformManager::postWithImagePermission() { NOT_BUILT(); }

void PlatformManager::postWithImageResult(bool) { NOT_BUILT(); }

void PlatformManager::initNoticeArray() { NOT_BUILT(); }

void PlatformManager::setNoticeArray(const std::string&, const std::string&) { NOT_BUILT(); }

void PlatformManager::setNoticeArray2(const std::string&, const std::string&, const std::string&)
{
    NOT_BUILT();
}

void PlatformManager::setNoticeResult(const std::string&) { NOT_BUILT(); }

void PlatformManager::closeAuthView() { NOT_BUILT(); }
