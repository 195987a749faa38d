/*
 * Plays the phone's store and moves the game's files. The saved list of purchases is the record of
 * what is owned: buying appends to it, consuming removes from it, and reporting reads it. Store
 * answers wait in a queue until the script's delay is over, and the update that runs once a frame
 * delivers them along with the progress and end of downloads. Photos are read from disk and handed
 * to the local server, which keeps them.
 */
#include <filesystem>

#include "data/files/JsonUtil.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"
#include "host/phone/Deliver.h"
#include "host/server/LocalGameServer.h"

// --- Store. A purchase stays owned until the game has consumed it, also after a restart.

Ref<Array> DesktopPlatform::purchases()
{
    // The list is created on first use. The returned reference is the document's own list, so
    // changes through it are changes to the saved data.
    if (!memory_.root()->array("purchases")) memory_.root()->set("purchases", make<Array>());
    return memory_.root()->array("purchases");
}

void DesktopPlatform::buy(const std::string& productId, const std::string& transactionId)
{
    // Interrupted counts as paid: the purchase is stored as owned although the game hears of a
    // failure, and reportOwned can bring it up later.
    bool paid = !isOffline() && script.purchase != PlatformScript::Purchase::Cancelled;
    std::string purchase;
    if (paid) {
        // The counter goes up with each paid order, so with "orders" at 4 the next id is
        // "desktop.5". forgetOwned finds purchases by this id, so it must not repeat.
        int number = memory_.root()->integer("orders") + 1;
        memory_.root()->set("orders", std::to_string(number));
        auto order = make<Dictionary>();
        order->set("orderId", formatText("desktop.%d", number));
        order->set("productId", productId);
        order->set("purchaseTime", std::to_string(Clock::milliseconds()));
        order->set("developerPayload", transactionId);
        purchase = JsonUtil::makeString(order);
        purchases()->add(purchase);
        memory_.change();
        memory_.finish();
        // A purchase that isn't on the disk would be forgotten if the game ended now, so it isn't sold.
        paid = !memory_.isUnreadable() && !memory_.hasFailed();
        // The order was appended just above, so the last entry is the one to take back.
        if (!paid) purchases()->removeLast();
    }
    // The outcome is fixed now; changing the script during the delay doesn't alter this answer.
    const bool bought = paid && script.purchase == PlatformScript::Purchase::Bought;
    answerAfter(script.storeDelay, lateStoreAnswers_, [this, bought, purchase, transactionId] {
        if (bought)
            DELIVER(navtiveConsumePurchase, purchase);
        else
            DELIVER(nativeSetGiftEndPurchaseFail, transactionId);
    });
}

// `pending`: a purchase of an earlier session.
void DesktopPlatform::consume(const std::string& purchase, bool pending)
{
    answerAfter(script.storeDelay, lateStoreAnswers_, [this, purchase, pending] {
        // The purchase is removed when the answer is due, not when the game asks, so it stays
        // owned if the game ends during the delay. Consuming the same purchase twice reports false
        // the second time.
        const bool consumed = forgetOwned(purchase);
        if (pending)
            DELIVER(navtivesetConsumeBackEndFinished, purchase, "USD", "US", consumed);
        else
            DELIVER(navtivesetConsumeFinished, purchase, "USD", "US", consumed);
    });
}

bool DesktopPlatform::forgetOwned(const std::string& purchase)
{
    // Purchases are compared by order id instead of by their whole text, so differences in spacing
    // or in the order of the keys don't matter.
    auto orderOf = [](const std::string& json) {
        auto order = JsonUtil::parse(json);
        return order ? order->text("orderId") : std::string();
    };
    auto owned = purchases();
    for (int i = 0; i < owned->count(); ++i) {
        if (orderOf(owned->textAt(i)) != orderOf(purchase)) continue;
        owned->removeAt(i);
        memory_.change();
        memory_.save();
        return true;
    }
    return false;
}

void DesktopPlatform::reportOwned()
{
    answerAfter(script.storeDelay, lateStoreAnswers_, [this] {
        // The list is read when the answer is due, so a purchase consumed in the meantime isn't
        // reported.
        auto owned = purchases();
        for (auto& purchase : *owned) DELIVER(navtiveInvenPurchase, textOf(purchase.get()));
    });
}

// --- Files

namespace {

// The name is appended to a folder's path, so it must not lead elsewhere: "b.png" passes,
// "a/b.png" and ".." don't.
bool isPlainName(const std::string& name)
{
    return !name.empty() && name != "." && name != ".." && name.find_first_of("/\\") == std::string::npos;
}

}  // namespace

void DesktopPlatform::download(const std::string& url, const std::string& name, const std::string& folder,
                               int64_t mostBytes, std::function<void()> done,
                               std::function<void(int)> progress)
{
    auto& files = Files::shared();
    std::string path = folder_ + folder + name;
    bool allowed = isPlainName(name) && isWebAddress(url);
    if (!allowed) logLine("refused to download \"%s\" as \"%s\"", url, name);
    // The old file goes first, so after a failed download no earlier version is left to be
    // mistaken for the new one.
    if (allowed) files.remove(path);
    // `done` is also called on failure and gets no result. Here and for local files it runs before
    // this method returns.
    if (!allowed || isOffline() || !script.downloadsWork) return done();

    if (auto local = server_.file(url)) {
        files.writeUnflushed(path, *local);
        if (progress) progress(100);
        return done();
    }
    files.makeFolder(folder_ + folder);
    transfers_.emplace_back(
        new Transfer{Download(url, path, mostBytes), [done](auto&) { done(); }, std::move(progress)});
}

void DesktopPlatform::update()
{
    deliverDue(lateReplies_);
    deliverDue(lateStoreAnswers_);
    remote_.update();
    std::erase_if(transfers_, [](auto& transfer) {
        auto& [download, done, progress, percent] = *transfer;
        // This is read before the progress, so a transfer seen as finished also reports its final
        // percentage before `done` is called.
        bool running = download.isRunning();
        // Progress is reported in whole percents and only when it grows: 0.256 gives 25, and
        // nothing more is sent until 26.
        int now = static_cast<int>(download.progress() * 100);
        if (progress && now > percent) progress(percent = now);
        if (!running) done(download);
        return !running;
    });
}

std::string DesktopPlatform::newestPicture() const
{
    namespace fs = std::filesystem;
    fs::path newest;
    std::error_code error;
    auto newestTime = fs::file_time_type::min();
    // Errors are collected in `error` instead of thrown; if the folder is missing, the loop
    // doesn't run and the result is empty.
    for (fs::recursive_directory_iterator
             file(folder_ + "pictures", fs::directory_options::skip_permission_denied, error),
         end;
         !error && file != end; file.increment(error)) {
        std::error_code unreadable;
        const auto kind = file->path().extension();
        const auto time = file->last_write_time(unreadable);
        // A file whose time can't be read is skipped without ending the search. The endings must
        // be in lower case, and of two equally new files the first one found stays.
        if (unreadable || (kind != ".jpg" && kind != ".png") || time <= newestTime) continue;
        newest = file->path();
        newestTime = time;
    }
    return newest.string();
}

void DesktopPlatform::takePhoto(int slot, const std::string& picture)
{
    if (!interrupt) return upload(slot, picture);
    later([this, slot, picture] {
        const std::string shot = folder_ + "camera.jpg";
        // The town is photographed before the game goes to the background. If a picture was given
        // or the photograph fails, `picture` is used as it is.
        const bool taken = picture.empty() && photographTown && photographTown(shot);
        interrupt([&] { upload(slot, taken ? shot : picture); });
    });
}

// Only the built-in server accepts photos: the upload format of a remote server isn't known.
void DesktopPlatform::upload(int slot, const std::string& picture)
{
    // Being offline or on a remote server gives an empty optional, as if the file couldn't be
    // read, so these cases share the failure reply below.
    auto bytes =
        isOffline() || !remoteServer.empty() ? std::optional<std::string>() : Files::shared().read(picture);
    // The local server can also turn the picture down by returning no profile, which the game
    // hears of as the same result 0.
    auto profile = bytes ? server_.keepPicture(slot, *bytes) : Ref<Dictionary>();
    if (!profile) return DELIVER(nativeFileUploadResult, 0);
    auto answer = make<Dictionary>();
    answer->set("profile", profile);
    DELIVER(nativesetCaptureImagePath, JsonUtil::makeString(answer));
}
