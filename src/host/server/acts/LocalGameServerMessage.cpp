/*
 * Keeps the player's messages in the account, newest first, and hands them out in pages.
 * writeMessage, writeNote and the daily letters all go through addMessage, which stores a message
 * and raises the unread count. Login and reload call writeMessages, which brings the post and
 * sells due listings before it reports that count. getMsg sets the count back to 0, and a
 * message's presents wait in it until delMsg pays them out.
 */
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// The message centre.

namespace {

constexpr int kLettersAPage = 15;
constexpr int kTownHall = 1;  // messages without a sender show the photo of this neighbour

// The account's list owns the message. The returned pointer lets the caller change fields such as
// "pic" right after the adding.
Dictionary* addMessage(LocalAccount& account, const std::string& type, const std::string& title,
                       const std::string& text, const std::vector<LocalGift>& gifts)
{
    auto rewards = make<Array>();
    for (auto& gift : gifts) {
        // A gift without a type stands for no gift, so writeMessage can pass its one gift on
        // without a check.
        if (!gift.type.empty())
            rewards->add(record({{"type", gift.type}, {"objCnt", gift.amount}, {"objSeq", gift.id}}));
    }
    auto message = record({{"msgId", account.nextNumber()},
                           {"type", type},
                           {"title", title},
                           {"text", text},
                           {"pic", LocalGameServer::photoAddress(kTownHall, 1)},
                           {"npc", "NPC_LENA"},
                           {"reward", rewards}});
    // writePage depends on this order: it walks from the newest message to the oldest.
    account.list("messages")->insert(0, message);
    account.root()->set("unread", std::to_string(account.root()->integer("unread") + 1));
    return message;
}

// Adds a letter with a present. The neighbours and the texts take turns.
void receiveLetter(LocalAccount& account, size_t turn)
{
    constexpr int kCarrot = 2102, kRoseBed = 318;
    static const struct {
        const char* textKey;
        std::vector<LocalGift> gifts;
    } kLetters[] = {
        {"letter.thinking", {{"H", 0, 1}}},     {"letter.thanks", {{"G", 0, 30}, {"E", 0, 2}}},
        {"letter.carrot", {{"P", kCarrot, 1}}}, {"letter.market", {{"G", 0, 40}}},
        {"letter.stay", {{"U", 0, 1}}},         {"letter.greetings", {{"H", 0, 1}, {"G", 0, 20}}},
        {"letter.roses", {{"I", kRoseBed, 1}}},
    };
    auto* from = unblockedInTurn(account, static_cast<int64_t>(turn));
    // If no neighbour can write, the day passes without a letter, because receivePost has already
    // used up the day's post.
    if (!from) return;
    // There are seven letters, so day 20,000 picks index 1, "letter.thanks".
    auto& letter = kLetters[turn % std::size(kLetters)];
    addMessage(account, "R", formatText(localText(letter.textKey), from->name), from->greeting(),
               letter.gifts)
        ->set("pic", from->photo());
}

// A new player gets letters from the town hall. From the next day on, the first login of each day brings one
// letter.
void receivePost(LocalAccount& account)
{
    // Read before the first message is written, since the list exists from then on.
    const bool isFirstDay = !account.root()->has("messages");
    if (isFirstDay) {
        for (std::string note : {"friends", "neighbours"})
            writeMessage(account, "N", localText(note + ".title"), localText(note + ".text"));
        writeMessage(account, "G", localText("mayor.title"), localText("mayor.text"), {"G", 0, 300});
    }
    // spendDaily has to stand first. It uses up the post of the first day too; otherwise a second
    // login on that day would already bring a letter.
    if (account.spendDaily("post", 1) && !isFirstDay)
        receiveLetter(account, static_cast<size_t>(dayNumber()));
}

// Writes the page of messages that follows the message `after`; 0: the first page.
void writePage(LocalAccount& account, Dictionary& data, int after)
{
    auto page = make<Array>();
    bool begun = after == 0, more = false;
    for (auto& message : all<Dictionary>(account.list("messages"))) {
        // With 20 messages the first page holds 15 and reports "Y"; the page after the fifteenth
        // holds the other 5 and reports "N". Exactly 15 messages give "N" at once.
        if (begun && page->count() == kLettersAPage) more = true;
        if (begun && !more) page->add(message->copy());
        // Set only after the adding, so the message `after` isn't repeated. If no message has this
        // id, the page stays empty.
        begun = begun || message->integer("msgId") == after;
    }
    data.set("msgs", page);
    data.set("next", more ? "Y" : "N");
}

LocalReply getMsg(LocalAccount& account, const Dictionary& parameters)
{
    // Sales come first, so that their messages are on the page and are included when the unread
    // count is cleared.
    sellListings(account);
    auto data = record({{"isFirst", parameters.integer("msgId") == 0}});
    writePage(account, *data, parameters.integer("msgId"));
    account.root()->set("unread", "0");
    return LocalReply::success(data);
}

LocalReply delMsg(LocalAccount& account, const Dictionary& parameters)
{
    Array* messages = account.list("messages");
    // The Ref keeps the message alive after its removal from the list, as its rewards are read
    // afterwards.
    Ref<Dictionary> message = findRecord(messages, "msgId", parameters.text("msgId"));
    if (!message) return LocalReply::unknown();
    // A lasting message stays and can be sent here again. writeNote creates it without gifts, so
    // that pays nothing.
    if (!message->boolean("lasting")) messages->remove(message);
    auto rewards = make<Array>();
    for (auto& reward : all<Dictionary>(message->array("reward"))) {
        std::string type = reward->text("type");
        int id = reward->integer("objSeq"), amount = reward->integer("objCnt");
        if (type == "P")
            account.put("inven", id, amount);  // the product itself, not what it yields
        else
            account.reward(type, id, amount);
        rewards->add(reward->copy());
    }
    auto data = record({{"reward", rewards}});
    writePage(account, *data, 0);
    return LocalReply::success(data);
}

}  // namespace

void writeMessage(LocalAccount& account, const std::string& type, const std::string& title,
                  const std::string& text, const LocalGift& gift)
{
    addMessage(account, type, title, text, {gift});
}

void writeNote(LocalAccount& account, const LocalNeighbour& from, const std::string& text, bool lasting)
{
    const std::string readOut = lasting ? formatText(localText("market.pin.kept"), text) : text;
    // The plain text serves as the title; only the body of a lasting note gets the additional
    // wording.
    Dictionary* note = addMessage(account, "N", text, readOut, {});
    note->set("pic", from.photo());
    note->set("lasting", lasting ? "Y" : "N");
}

void writeMessages(LocalAccount& account, Dictionary& data)
{
    // The post and the sales may both add messages, so they have to precede writeUnread.
    receivePost(account);
    sellListings(account);
    writeUnread(account, data);
    writeGuestBookNews(account, data);
}

void writeUnread(const LocalAccount& account, Dictionary& data)
{
    const int unread = account.root()->integer("unread");
    data.set("newMsg", unread > 0 ? "Y" : "N");
    data.set("newMsgCount", std::to_string(unread));
}

void addMessageActs(LocalActs& acts)
{
    acts["getMsg"] = getMsg;
    acts["delMsg"] = delMsg;
}
