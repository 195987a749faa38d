#pragma once

#include "game/rules/UserStateManager.h"
#include "net/Wire.h"
#include "quest/model/QuestManager.h"

// A player whose quests come from replies that the test writes.
class Quests : public Online {
protected:
    static QuestManager& manager() { return *QuestManager::shareInstance(); }

    // Builds a quest as in `{"quest": 1, "articles": [{"no": 1, "req": 8, "objSeq": "5,6", "cnt": 3,
    // "userCnt": 0, …}]}` from short texts for its tasks, such as "8:5,6 0/3".
    static std::string quest(int id, const std::vector<std::string>& tasks, const std::string& more = "")
    {
        std::string list;
        for (auto& task : tasks) {
            size_t colon = task.find(':'), blank = task.find(' '), slash = task.find('/');
            list += formatText(
                R"(%s{"no":"%d","req":"%s","objSeq":"%s","userCnt":"%s","cnt":"%s","passCash":"2"})",
                list.empty() ? "" : ",", int(&task - tasks.data()) + 1, task.substr(0, colon),
                task.substr(colon + 1, blank - colon - 1), task.substr(blank + 1, slash - blank - 1),
                task.substr(slash + 1));
        }
        return formatText(R"({"quest":"%d","status":"1","articles":[%s]%s})", id, list,
                          more.empty() ? "" : "," + more);
    }
    void tell(const std::vector<std::string>& quests)
    {
        std::string list;
        for (auto& each : quests) list += (list.empty() ? "" : ",") + each;
        auto reply = JsonUtil::parse("{\"questInfo\":[" + list + "]}");
        manager().setQuestData(reply->array("questInfo"));
    }

    // The counts of all quests, as in "1:0/3,2/2 7:5/9"
    static std::string counts()
    {
        std::string line;
        for (auto& quest : manager().getQuests()) {
            line += formatText("%s%d", line.empty() ? "" : " ", quest->getQuestId());
            char sign = ':';
            for (auto& article : quest->getArticles()) {
                line += sign + formatText("%d/%d", article->getUsrCount(), article->getReqCount());
                sign = ',';
            }
        }
        return line;
    }

    // The records of changed tasks, as in "7.1 3/9 N"
    static std::string line(const Array* records)
    {
        std::string line;
        for (int i = 0; records && i < records->count(); ++i) {
            auto* record = records->at<Dictionary>(i);
            auto* article = record->dictionary("articles");
            line += formatText("%s%s.%s %s/%s %s", line.empty() ? "" : " ", record->text("quest"),
                               article->text("no"), article->text("userCnt"), article->text("cnt"),
                               article->text("complete"));
        }
        return line;
    }
    // Reports a player's action to the quests. Returns "-" when no quest counts it.
    static std::string act(ARTICLE_CODE code, int objectId, int amount)
    {
        if (!manager().checkUserAction(code, objectId)) return "-";
        Ref<Array> records = manager().updateQuest(code, objectId, amount);
        return line(records);
    }
    // The requests that were sent since the last call
    std::vector<std::string> reports()
    {
        frames(2);
        std::vector<std::string> lines;
        for (auto& sent : wire.sent) {
            if (sent.act == "setUserQuestArticle") lines.push_back(line(sent.params->array("questInfo")));
            if (sent.act == "setQuestStatus")
                lines.push_back(sent.params->text("quest") + " is " + sent.params->text("status"));
        }
        wire.sent.clear();
        return lines;
    }
};
