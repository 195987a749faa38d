#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "data/util/Masked.h"

// A count derived from the state of the towns: the task's count before the report, and the reported amount.
struct DerivedCount {
    int before = -1, amount = 0;  // -1: nothing was reported
    bool operator==(const DerivedCount&) const = default;
};

// A task of a quest. It counts one kind of player action, or something in the towns.
class THArticle final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(int, ArticleNo, 0);  // number of the task within its quest
    FIELD(ARTICLE_CODE, Code, 0);
    FIELD(std::string, Title);
    // What the task's button opens: the id of an object, or the address of a web page
    FIELD(std::string, LinkId);
    MASKED_FIELD(ReqCount);
    MASKED_FIELD(UsrCount);
    MASKED_FIELD(PassCash);  // price in cash for completing the task at once; below 1: not for sale
    FIELD(DerivedCount, SentDerivedCount);  // the last derived count that was sent to the server
    FIELD(int, Gain, 0);                    // progress since the last request that reported it

public:
    explicit THArticle(int quest) { setQuestId(quest); }
    // Null when a required member is missing
    static Ref<THArticle> fromReply(int quest, const Dictionary* source);

    // Ids of the objects that count for this task, as texts
    Array* getObjectIDs() const { return objectIds_; }
    void addItemToObjectIds(const Array* ids);
    bool containObjectId(int id) const;
    int getFirstObjectId() const { return ids_.empty() ? 0 : ids_.front(); }
    const std::vector<int>& ids() const { return ids_; }  // the object ids as numbers

    float getProgress() const;
    bool isFull() const { return getUsrCount() >= getReqCount(); }
    void cashPass() { setUsrCount(getReqCount()); }
    Ref<Sprite> getRequireItemImage() const;

private:
    Ref<Array> objectIds_ = make<Array>();
    std::vector<int> ids_;
};
