#pragma once

// Hears the two buttons of the guide's question.
class localNPCAlarmDelegate {
public:
    virtual ~localNPCAlarmDelegate() = default;
    virtual void npcBtnSelected(bool /*go*/) {}
};
