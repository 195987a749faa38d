/*
 * Keeps the guest books of the player and the neighbours in the account and answers the requests
 * to read, write, change and delete entries. book() fills a book with greetings when it is first
 * needed, so it has to run before addPost touches that book. Handlers that change a book answer
 * through bookReply with its first page, and writePage remembers how far the game has read. What
 * the player writes to a neighbour also waits under "unanswered", until writeGuestBookNews lets
 * receiveAnswers put a reply into the player's own book.
 */
#include <algorithm>

#include "data/codes/texts/Start.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// The guest books, stored by the uid of their owner. The newest entry comes first.

namespace {

constexpr int kPostsAPage = 15, kMostPosts = 200, kSecretsADay = 3, kPostTexts = 7, kAnswerTexts = 3;
// In seconds, counted from the time of the entry.
constexpr int64_t kWritesBackAfter = 60;

// `author` has a player's "uid", "nick" and "pic".
Dictionary* addPost(LocalAccount& account, const std::string& owner, const Dictionary* author,
                    const std::string& text, bool secret = false)
{
    Array* posts = LocalAccount::list(account.part("guestbooks"), owner.c_str());
    auto post = record({{"postId", account.nextNumber()},
                        {"from", author->text("uid")},
                        {"uid", owner},
                        {"name", author->text("nick")},
                        {"fpic", author->text("pic")},
                        {"text", text},
                        {"time", Clock::now().seconds},
                        {"secret", secret},
                        {"isFriend", true}});
    posts->insert(0, post);
    // The oldest entry is last and drops out when the book is full. The returned entry belongs to
    // the list, so the pointer is good only as long as the entry stays in the book.
    if (posts->count() > kMostPosts) posts->removeLast();
    return post;
}

Ref<Dictionary> authorOf(const LocalNeighbour& who)
{
    // The same three fields that addPost reads from the player's own user record, so either can be
    // the author.
    return record({{"uid", who.uid}, {"nick", who.name}, {"pic", who.photo()}});
}

// The greeting whose turn it is, or the next one that none of the latest entries has.
std::string greeting(const Array* posts, int64_t turn)
{
    constexpr int kLatest = 3;
    // Turn 9 gives "post.2", since 9 % 7 is 2; if that text is among the latest three, turn 10
    // with "post.3" is tried. Three entries can rule out at most three of seven different texts.
    auto textOf = [](int64_t number) { return localText(formatText("post.%d", number % kPostTexts)); };
    auto isRecent = [&](const std::string& text) {
        for (int i = 0; i < std::min(posts->count(), kLatest); ++i) {
            if (posts->at<Dictionary>(i)->text("text") == text) return true;
        }
        return false;
    };
    // Without the file of the server's texts all greetings are the same.
    for (int tries = 0; tries < kPostTexts && isRecent(textOf(turn)); ++tries) ++turn;
    return textOf(turn);
}

Dictionary* addGreeting(LocalAccount& account, const std::string& owner, const LocalNeighbour& from,
                        int64_t turn)
{
    // Takes the list directly and not through book(), which calls this method while the book does
    // not exist yet and would call itself without end.
    const Array* posts = LocalAccount::list(account.part("guestbooks"), owner.c_str());
    return addPost(account, owner, authorOf(from).get(), greeting(posts, turn));
}

// The entries of this owner's guest book. At the first call the book is filled with greetings: the higher a
// neighbour's level, the more of them. One entry in a neighbour's book is secret.
Array* book(LocalAccount& account, const std::string& owner)
{
    auto* books = account.part("guestbooks");
    // A book that exists is never filled again, even when the player has deleted all its entries.
    if (books->array(owner)) return books->array(owner);
    const LocalNeighbour* neighbour = localNeighbour(owner);
    for (int daysAgo = neighbour ? neighbour->level + 1 : 2; daysAgo > 0; --daysAgo) {
        // Runs from the oldest day to the latest, because addPost puts each entry in front. In the
        // book of neighbour 2005 with level 3 the turns are 2025, 2020, 2015 and 2010. A turn that
        // falls on the owner is skipped, so there can be fewer entries than days.
        const int64_t turn = toInt(owner) + daysAgo * 5;
        auto* from = unblockedInTurn(account, turn);
        if (!from || from == neighbour) continue;
        Dictionary* post = addGreeting(account, owner, *from, turn);
        if (!neighbour) continue;                        // the player has only just moved in
        const int64_t later = turn * 9173 % (kDay / 2);  // each at another time of the day
        // The added part is less than half a day, so the entries stay in order and none lies in
        // the future. Turn 2010 gives 34530 seconds, which puts yesterday's entry about 14 hours
        // and 24 minutes back.
        post->set("time", std::to_string(Clock::now().seconds - daysAgo * kDay + later));
        if (daysAgo == 2) post->set("secret", "Y");
    }
    // Creates an empty book if nobody could write, so callers never get null.
    return LocalAccount::list(books, owner.c_str());
}

void writePage(LocalAccount& account, const std::string& owner, int first, Dictionary& data)
{
    Array* posts = book(account, owner);
    const int end = std::min(first + kPostsAPage, posts->count());
    auto page = make<Array>(), notices = make<Array>();
    for (int i = first; i < end; ++i) page->add(posts->at<Dictionary>(i)->copy());
    // One number for the whole account, which belongs to the book shown last. With 32 entries the
    // pages end at 15, 30 and 32, and only the last one says that nothing follows.
    account.root()->set("postsSent", std::to_string(end));
    if (auto* notice = account.root()->dictionary("notice"); notice && owner == account.id())
        notices->add(notice->copy());
    data.set("posts", page);
    data.set("next", end < posts->count() ? "Y" : "N");
    data.set("notices", notices);
    data.set("secretcnt", std::to_string(account.leftToday("secrets", kSecretsADay)));
}

// Starts at the newest entry unless told otherwise, so after a change the game's reading begins
// again from the top.
LocalReply bookReply(LocalAccount& account, const std::string& owner, int first = 0)
{
    auto data = make<Dictionary>();
    writePage(account, owner, first, *data);
    return LocalReply::success(data);
}

// Must be asked before book(), which would create a book for any id.
bool isBookOf(LocalAccount& account, const std::string& owner)
{
    return localNeighbour(owner) || owner == account.id();
}

// The game always asks with the id of the newest entry, so the server remembers how many entries it has sent.
LocalReply getPost(LocalAccount& account, const Dictionary& parameters)
{
    std::string owner = parameters.text("uid");
    if (!isBookOf(account, owner)) return LocalReply::refusal(Refusal::kNoMorePages, StartText::kNotPossible);
    return bookReply(account, owner,
                     parameters.integer("postId") == 0 ? 0 : account.root()->integer("postsSent"));
}

LocalReply setPost(LocalAccount& account, const Dictionary& parameters)
{
    std::string owner = parameters.text("to"), written = typedText(parameters.text("text"));
    bool secret = parameters.text("secret") == "1";
    if (!isBookOf(account, owner) || written.empty()) return LocalReply::unknown();
    // Comes after the other checks, so that a refused entry does not use up one of the day's
    // secrets.
    if (secret && !account.spendDaily("secrets", kSecretsADay)) return LocalReply::unknown();
    // Fills the book before the entry goes in. Otherwise addPost would create the list, and book()
    // would take it for a filled one and leave out the greetings.
    book(account, owner);
    Dictionary* post = addPost(account, owner, account.user(), written, secret);
    // Only one entry for each neighbour waits for an answer: a newer one replaces it and starts
    // the waiting time again. As this is a copy, changing or deleting the entry does not affect
    // the answer.
    if (localNeighbour(owner)) account.part("unanswered")->set(owner, post->copy());
    return bookReply(account, owner);
}

// An entry that the player may change: one that the player wrote, or any entry in the player's own book.
Dictionary* ownPost(LocalAccount& account, const std::string& owner, const std::string& id)
{
    std::string me = account.id();
    auto* post = isBookOf(account, owner) ? findRecord(book(account, owner), "postId", id) : nullptr;
    return post && (owner == me || post->text("from") == me) ? post : nullptr;
}

LocalReply modifyPost(LocalAccount& account, const Dictionary& parameters)
{
    auto* post = ownPost(account, parameters.text("to"), parameters.text("postId"));
    // Stricter than ownPost: in the player's own book the entries of others may be deleted, but
    // not rewritten.
    if (!post || post->text("from") != account.id()) return LocalReply::unknown();
    post->set("text", typedText(parameters.text("text")));
    auto* notice = account.root()->dictionary("notice");
    // The notice is a copy of its entry and has to be renewed to show the new text.
    if (notice && notice->text("postId") == post->text("postId")) account.root()->set("notice", post->copy());
    return bookReply(account, parameters.text("to"));
}

LocalReply delPost(LocalAccount& account, const Dictionary& parameters)
{
    std::string owner = parameters.text("uid");
    auto* post = ownPost(account, owner, parameters.text("postId"));
    if (!post) return LocalReply::unknown();
    book(account, owner)->remove(post);
    return bookReply(account, owner);
}

LocalReply delPostAll(LocalAccount& account, const Dictionary&)
{
    std::string me = account.id();
    book(account, me)->clear();
    return bookReply(account, me);
}

LocalReply setPostNotice(LocalAccount& account, const Dictionary& parameters)
{
    std::string me = account.id();
    auto* post = ownPost(account, me, parameters.text("postId"));
    if (!post) return LocalReply::unknown();
    // Being a copy, the notice stays up when its entry is deleted, until delPostNotice removes it
    // or another one is set.
    account.root()->set("notice", post->copy());
    return bookReply(account, me);
}

LocalReply delPostNotice(LocalAccount& account, const Dictionary&)
{
    account.root()->remove("notice");
    return bookReply(account, account.id());
}

LocalReply refreshPost(LocalAccount& account, const Dictionary&)
{
    // Ends the mark that writeGuestBookNews reports; until this request it stays set from one day
    // to the next.
    account.root()->remove("newPost");
    return LocalReply::success();
}

// Neighbours answer the player's entries after a while, in the player's own book. Returns whether there was a
// new answer.
bool receiveAnswers(LocalAccount& account)
{
    bool answered = false;
    for (auto& post : all<Dictionary>(account.part("unanswered")->values())) {
        auto* who = localNeighbour(post->text("uid"));
        // An entry written at second 1000 is answered from second 1060 on, at the first call after
        // that.
        if (post->integer64("time") + kWritesBackAfter > Clock::now().seconds) continue;
        // Taken off before the test for a block, so a blocked neighbour's answer is dropped for
        // good and does not follow after the unblocking.
        account.part("unanswered")->remove(post->text("uid"));
        if (!who || isBlocked(account, who->id())) continue;
        noteVisitor(account, *who);
        const bool secret = post->boolean("secret");
        // A secret entry gets a secret answer with a text of its own. For the others the entry's
        // id chooses: 14 % 3 is 2 and gives "answer.2".
        const std::string key =
            secret ? "answer.secret" : formatText("answer.%d", post->integer("postId") % kAnswerTexts);
        addPost(account, account.id(), authorOf(*who).get(),
                formatText(localText(key), account.user()->text("nick")), secret);
        answered = true;
    }
    return answered;
}

}  // namespace

void writeGuestBook(LocalAccount& account, const std::string& owner, Dictionary& data)
{
    writePage(account, owner, 0, data);
}

// From the second day on, a neighbour leaves a greeting every day.
void writeGuestBookNews(LocalAccount& account, Dictionary& data)
{
    // Has to be read before the next line, which creates the book.
    const bool isNew = !account.part("guestbooks")->has(account.id());
    book(account, account.id());
    // The day's greeting is spent on the first day too, though none is written then, so a second
    // call on that day does not add one to the greetings that book() has just put in.
    if (account.spendDaily("greeting", 1) && !isNew) {
        const int64_t day = dayNumber();
        if (auto* from = receiveVisitor(account, day)) {
            addGreeting(account, account.id(), *from, day);
            account.root()->set("newPost", "Y");
        }
    }
    // Needs the player's book to exist already, as the answers go straight into it through
    // addPost.
    if (receiveAnswers(account)) account.root()->set("newPost", "Y");
    data.set("newPost", account.root()->has("newPost") ? "Y" : "N");
}

void addGuestBookActs(LocalActs& acts)
{
    acts["getPost"] = getPost;
    acts["setPost"] = setPost;
    acts["modifyPost"] = modifyPost;
    acts["delPost"] = delPost;
    acts["delPostAll"] = delPostAll;
    acts["setPostNotice"] = setPostNotice;
    acts["delPostNotice"] = delPostNotice;
    acts["refreshPost"] = refreshPost;
}
