#pragma once

#include "data/Prelude.h"

// The event that a local notification announces.
class PushObj : public Object {
public:
    PushObj(int64_t time, int id, FIELD_ACTION action, PRODUCT_TYPE product)
        : time(time), id(id), action(action), product(product)
    {}

    int64_t time;         // ms of server time
    int id;               // the object, product or recipe named in the notification's text
    FIELD_ACTION action;  // 2 crop or tree ripe, 3 production done, 5 construction done
    PRODUCT_TYPE product;
};
