#pragma once

#include "data/Prelude.h"

// The bulk actions that are paid with hearts.
class AtOnceDoManager : public Object {
public:
    static AtOnceDoManager* shareInstance() { return single<AtOnceDoManager>(); }
    void requireAtOnceUpdate(int /*kind*/, Dictionary* /*request*/, Dictionary* /*reply*/) { NOT_BUILT(); }
    int countOnceObject(int /*kind*/)
    {
        NOT_BUILT();
        return {};
    }
    void doAtOnce(int /*kind*/, Dictionary* /*data*/) { NOT_BUILT(); }
};
