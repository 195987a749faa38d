#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "data/util/Masked.h"

// A count derived from the state of the towns: the task's count before, and the amount that was reported.
struct DerivedCount {
    int before = 0, amount = 0;
    bool operator==(const DerivedCount&) const = default;
};

// A task of a quest: counts one kind of what the player does, or of what the towns show.
class THArticle final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(int, ArticleNo, 0);  // within the quest
    FIELD(ARTICLE_CODE, Code, 0);
    FIELD(std::string, Title);
    FIELD(std::string, LinkId);  // where its button leads: an object, or the address of a web page
    MASKED_FIELD(ReqCount);
    MASKED_FIELD(UsrCount);
    MASKED_FIELD(PassCash);  // what it costs to have it done at once; below 1: it can't be bought
    FIELD(DerivedCount, SentDerivedCount);  // the last one that was sent to the server
    FIELD(int, Gain, 0);                    // counted since the last request that reported it

public:
    explicit THArticle(int quest) { setQuestId(quest); }
    static Ref<THArticle> fromReply(int quest, const Dictionary* source);  // null when something is missing

    Array* getObjectIDs() const { return objectIds_; }  // what counts, as texts
    void addItemToObjectIds(const Array* ids);
    bool containObjectId(int id) const;
    int getFirstObjectId() const { return ids_.empty() ? 0 : ids_.front(); }
    const std::vector<int>& ids() const { return ids_; }  // the same as numbers

    float getProgress() const;
    bool isFull() const { return getUsrCount() >= getReqCount(); }
    void cashPass() { setUsrCount(getReqCount()); }
    Ref<Sprite> getRequireItemImage() const;

private:
    Ref<Array> objectIds_ = make<Array>();
    std::vector<int> ids_;
};
