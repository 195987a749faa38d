/*
 * Keeps the player's messages and the guest books in the account and answers the requests on them.
 * Messages go through addMessage, which puts the newest first and counts it as unread; getMsg
 * pages through them and resets that count, and delMsg is where their presents are paid out. A
 * guest book is made on first use by book(), which accepts whatever owner it is given, so callers
 * check the owner with isBookOf first. The guest book acts that change something end in shown(),
 * which sends the whole book back.
 */
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// The message centre and the guest books.

namespace {

// kPage is for messages and kMostPosts for one guest book, which is sent whole. kSecretsADay
// counts over all books together.
constexpr int kPage = 15, kMostPosts = 50, kSecretsADay = 3;
constexpr int kTownHall = 1;  // whose photo the messages of nobody in particular show

// The returned pointer belongs to the account's list, so a caller can still change the stored
// message, as receiveLetter does with the picture.
Dictionary* addMessage(LocalAccount& account, const std::string& type, const std::string& title,
                       const std::string& text, const std::vector<LocalGift>& gifts)
{
    auto rewards = make<Array>();
    for (auto& gift : gifts) {
        // writeMessage always hands over exactly one gift, so an empty type is how a message
        // without a present is expressed.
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
    // The order of this list is the order of the pages, so new messages have to go in at the
    // front.
    account.list("messages")->insert(0, message);
    account.root()->set("unread", std::to_string(account.root()->integer("unread") + 1));
    return message;
}

// The neighbours take turns, and so do their presents.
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
    // The two remainders run independently, so the same neighbour needn't bring the same letter
    // again. Turn 20000 takes letter 20000 % 7 = 1, the thanks with 30 G and 2 E.
    auto& from = localNeighbours()[turn % localNeighbours().size()];
    auto& letter = kLetters[turn % std::size(kLetters)];
    // A blocked neighbour's turn is dropped and not passed on to the next one, so that day may
    // bring no letter.
    if (holds(account.list("blocked"), from.id())) return;
    addMessage(account, "R", format(localText(letter.textKey), from.name), from.greeting(), letter.gifts)
        ->set("pic", from.photo());
}

// The whole street welcomes a new player; afterwards a letter comes with every day's first login.
void receivePost(LocalAccount& account)
{
    constexpr size_t kWelcoming = 12;
    // The missing list is what marks a new player. A message written before this check would
    // create the list and cost the player the welcome.
    if (!account.root()->has("messages")) {
        for (size_t turn = 0; turn < kWelcoming; ++turn) receiveLetter(account, turn);
        // Written from the bottom up: as each goes in at the front, "welcome" ends above the other
        // two notes, and the mayor's message above that.
        for (std::string note : {"neighbours", "friends", "welcome"})
            writeMessage(account, "N", localText(note + ".title"), localText(note + ".text"));
        writeMessage(account, "G", localText("mayor.title"), localText("mayor.text"), {"G", 0, 300});
    }
    // A new player gets this one too, on top of the twelve letters and four messages: up to 17, so
    // more than the first page holds.
    if (account.spendDaily("post", 1))
        receiveLetter(account, static_cast<size_t>(Clock::now().seconds / 86400));
}

// From the message after this one; 0: from the first.
void writePage(LocalAccount& account, Dictionary& data, int after)
{
    auto page = make<Array>();
    // The first full page doesn't end the search by itself; it takes one further message to set
    // more. With exactly 15 messages left, next is therefore "N".
    bool begun = after == 0, more = false;
    for (auto& message : all<Dictionary>(account.list("messages"))) {
        if (begun && page->count() == kPage) more = true;
        if (begun && !more) page->add(message->copy());
        // Set after the message has been handled, so the one named by after isn't sent twice. With
        // 17 messages, the first page has 15 and the page after the fifteenth has 2. An id that
        // isn't in the list gives an empty page.
        begun = begun || message->integer("msgId") == after;
    }
    data.set("msgs", page);
    data.set("next", more ? "Y" : "N");
}

LocalReply getMsg(LocalAccount& account, const Dictionary& parameters)
{
    // Comes before the page is written, so that news of a sale is already on it.
    sellListings(account);
    auto data = record({{"isFirst", parameters.integer("msgId") == 0}});
    writePage(account, *data, parameters.integer("msgId"));
    // Reading any page clears the whole count, also for messages further down.
    account.root()->set("unread", "0");
    return LocalReply::success(data);
}

// Deleting a message is also what collects its presents. The answer tells what was paid and
// carries the first page again, as the list has moved up.
LocalReply delMsg(LocalAccount& account, const Dictionary& parameters)
{
    Array* messages = account.list("messages");
    // The Ref keeps the message alive, since its rewards are read after the list has dropped it.
    Ref<Dictionary> message = findRecord(messages, "msgId", parameters.text("msgId"));
    if (!message) return LocalReply::unknown();
    messages->remove(message);
    auto rewards = make<Array>();
    // One message may carry several presents, and each is paid by its own type. Goods bought at
    // the market arrive here as "P".
    for (auto& reward : all<Dictionary>(message->array("reward"))) {
        std::string type = reward->text("type");
        int id = reward->integer("objSeq"), amount = reward->integer("objCnt");
        if (type == "P")
            account.put("inven", id, amount);  // the thing itself, not what it yields
        else
            account.reward(type, id, amount);
        rewards->add(reward->copy());
    }
    auto data = record({{"reward", rewards}});
    writePage(account, *data, 0);
    return LocalReply::success(data);
}

// --- Guest books, by their owner

Array* book(LocalAccount& account, const std::string& owner)
{
    auto* books = account.part("guestbooks");
    if (books->array(owner)) return books->array(owner);
    Array* posts = LocalAccount::list(books, owner.c_str());
    auto& everybody = localNeighbours();
    // The owner's number picks the two who have written already. With 12 neighbours, owner 1003
    // gets numbers 7 and 0.
    for (size_t i : {toInt(owner) % everybody.size(), (toInt(owner) + 5) % everybody.size()}) {
        auto& from = everybody[i];
        // Nobody writes in their own book, so a neighbour may start with one post instead of two.
        if (from.id() == owner) continue;
        posts->insert(0, record({{"postId", account.nextNumber()},
                                 {"from", from.uid},
                                 {"uid", owner},
                                 {"name", from.name},
                                 {"fpic", from.photo()},
                                 {"text", "What a lovely town!"},
                                 {"time", Clock::now().seconds - 86400},
                                 {"secret", false},
                                 {"isFriend", true}}));
    }
    return posts;
}

LocalReply shown(LocalAccount& account, const std::string& owner)
{
    auto data = record({{"secretcnt", account.leftToday("secrets", kSecretsADay)}});
    writeGuestBook(account, owner, *data);
    return LocalReply::success(data);
}

// Keeps book() from making and storing a book for an owner that doesn't exist.
bool isBookOf(LocalAccount& account, const std::string& owner)
{
    return localNeighbour(owner) || owner == account.user()->text("uid");
}

LocalReply getPost(LocalAccount& account, const Dictionary& parameters)
{
    std::string owner = parameters.text("uid");
    if (!isBookOf(account, owner)) return LocalReply::refusal("ER002", "ER0101");
    return shown(account, owner);
}

LocalReply setPost(LocalAccount& account, const Dictionary& parameters)
{
    auto* user = account.user();
    std::string owner = parameters.text("to"), written = typedText(parameters.text("text"));
    bool secret = parameters.text("secret") == "1";
    // Checked before the daily count is touched, so an empty text or a wrong owner doesn't use up
    // a secret post.
    if (!isBookOf(account, owner) || written.empty()) return LocalReply::unknown();
    if (secret && !account.spendDaily("secrets", kSecretsADay)) return LocalReply::unknown();
    Array* posts = book(account, owner);
    posts->insert(0, record({{"postId", account.nextNumber()},
                             {"from", user->text("uid")},
                             {"uid", owner},
                             {"name", user->text("nick")},
                             {"fpic", user->text("pic")},
                             {"text", written},
                             {"time", Clock::now().seconds},
                             {"secret", secret},
                             {"isFriend", true}}));
    // One post goes in at a time, so dropping one is enough to hold the limit; the last is the
    // oldest.
    if (posts->count() > kMostPosts) posts->removeLast();
    return shown(account, owner);
}

// A post that the player may change: an own one, or any in the own book.
Dictionary* ownPost(LocalAccount& account, const std::string& owner, const std::string& id)
{
    std::string me = account.user()->text("uid");
    // The owner is tested first because looking into the book would create it.
    auto* post = isBookOf(account, owner) ? findRecord(book(account, owner), "postId", id) : nullptr;
    return post && (owner == me || post->text("from") == me) ? post : nullptr;
}

LocalReply modifyPost(LocalAccount& account, const Dictionary& parameters)
{
    auto* post = ownPost(account, parameters.text("to"), parameters.text("postId"));
    // Narrower than ownPost: in the own book the player may delete what others wrote, but not
    // reword it.
    if (!post || post->text("from") != account.user()->text("uid")) return LocalReply::unknown();
    post->set("text", typedText(parameters.text("text")));
    return shown(account, parameters.text("to"));
}

LocalReply delPost(LocalAccount& account, const Dictionary& parameters)
{
    std::string owner = parameters.text("uid");
    auto* post = ownPost(account, owner, parameters.text("postId"));
    if (!post) return LocalReply::unknown();
    book(account, owner)->remove(post);
    return shown(account, owner);
}

LocalReply delPostAll(LocalAccount& account, const Dictionary&)
{
    std::string me = account.user()->text("uid");
    book(account, me)->clear();
    return shown(account, me);
}

LocalReply setPostNotice(LocalAccount& account, const Dictionary& parameters)
{
    std::string me = account.user()->text("uid");
    auto* post = ownPost(account, me, parameters.text("postId"));
    if (!post) return LocalReply::unknown();
    // A copy, so the notice stays as it was when the post is later changed or deleted. There is
    // one notice at a time, and a new one replaces it.
    account.root()->set("notice", post->copy());
    return shown(account, me);
}

LocalReply delPostNotice(LocalAccount& account, const Dictionary&)
{
    account.root()->remove("notice");
    return shown(account, account.user()->text("uid"));
}

LocalReply refreshPost(LocalAccount&, const Dictionary&) { return LocalReply::success(); }

}  // namespace

void writeMessage(LocalAccount& account, const std::string& type, const std::string& title,
                  const std::string& text, const LocalGift& gift)
{
    addMessage(account, type, title, text, {gift});
}

void writeMessages(LocalAccount& account, Dictionary& data)
{
    // Has to come first, as receivePost knows a new player by the missing message list. The count
    // is read after both calls, so it includes what they have just written.
    receivePost(account);
    sellListings(account);
    int unread = account.root()->integer("unread");
    data.set("newMsg", unread > 0 ? "Y" : "N");
    data.set("newMsgCount", std::to_string(unread));
    data.set("newPost", "N");
}

void writeGuestBook(LocalAccount& account, const std::string& owner, Dictionary& data)
{
    auto posts = make<Array>();
    for (auto& post : all<Dictionary>(book(account, owner))) posts->add(post->copy());
    data.set("posts", posts);
    // The book is never split into pages; kMostPosts keeps it short enough to go out at once.
    data.set("next", "N");
    auto notices = make<Array>();
    auto* notice = account.root()->dictionary("notice");
    // The notice is kept once for the account and not by owner, so it must be left out of the
    // neighbours' books.
    if (notice && owner == account.user()->text("uid")) notices->add(notice->copy());
    data.set("notices", notices);
}

void addMessageActs(LocalActs& acts)
{
    acts["getMsg"] = getMsg;
    acts["delMsg"] = delMsg;
    acts["getPost"] = getPost;
    acts["setPost"] = setPost;
    acts["modifyPost"] = modifyPost;
    acts["delPost"] = delPost;
    acts["delPostAll"] = delPostAll;
    acts["setPostNotice"] = setPostNotice;
    acts["delPostNotice"] = delPostNotice;
    acts["refreshPost"] = refreshPost;
}
