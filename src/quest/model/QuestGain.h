#pragma once

// The progress that a request has added to one task of a quest before its reply arrived.
struct QuestGain {
    int quest, article, count;
};
