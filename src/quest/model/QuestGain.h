#pragma once

// What a request has counted for one task of a quest, ahead of its reply.
struct QuestGain {
    int quest, article, count;
};
