#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Reports the whole seconds that are left until a moment of the server's time: at once, then every second.
// The last that it reports is 0.
class Countdown : public Node {
public:
    // In milliseconds. Removing the node that comes back ends it earlier.
    static Countdown* add(Node* window, int64_t end, Call<int64_t> onTick);

    // Keeps a Label or an OutlinedLabel showing what is left, in one of the forms of TimeTexts.h:
    //     Countdown::show(addLabel(panel(), "", at), end, minutesText, {this, &Sale::expire});
    template <class L>
    static Countdown* show(L* label, int64_t end, std::function<std::string(int64_t)> form, Call<> ended = {})
    {
        if (!label) return nullptr;
        return add(label, end, {label, [=](int64_t left) {
                                    label->setString(form(left));
                                    if (left == 0) ended();
                                }});
    }

private:
    void tick();

    int64_t end_ = 0;
    Call<int64_t> onTick_;
};
