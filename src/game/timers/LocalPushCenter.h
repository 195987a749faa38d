#pragma once

#include "data/Prelude.h"

// Notifications that the phone shows while the game isn't running.
class LocalPushCenter {
public:
    // `id` is the object, product or recipe named in the notification's text.
    static void setNotification(int64_t inMilliseconds, int id, FIELD_ACTION action, PRODUCT_TYPE product);
};
