#pragma once

// Listens to the two buttons of the guide's question.
class localNPCAlarmDelegate {
public:
    virtual ~localNPCAlarmDelegate() = default;
    virtual void npcBtnSelected(bool /*go*/) {}
};
