/*
 * Plays the platform's part on a desktop for purchases, downloads and picture uploads. The fields
 * of script decide whether an operation succeeds, and results go back to the game through
 * answer(). Purchases live in the saved document memory_, while running downloads wait in
 * transfers_ until update() finds them finished.
 */
#include <filesystem>

#include "data/JsonUtil.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "game/tovakNative.h"
#include "host/DesktopPlatform.h"
#include "host/LocalGameServer.h"

// --- Store. A purchase is owned until the game has consumed it, also over a restart.

Ref<Array> DesktopPlatform::purchases()
{
    // Creates the list on first use and returns the stored one, so that additions go straight into
    // the document.
    if (!memory_.root()->array("purchases")) memory_.root()->set("purchases", make<Array>());
    return memory_.root()->array("purchases");
}

void DesktopPlatform::buy(const std::string& productId, const std::string& transactionId)
{
    // Paid and told are separate: an outcome that is neither Cancelled nor Bought stores the
    // purchase but reports a failure. reportOwned can still deliver it later.
    bool paid = script.connection != 0 && script.purchase != PlatformScript::Purchase::Cancelled;
    std::string purchase;
    if (paid) {
        int number = memory_.root()->integer("orders") + 1;
        // The counter is stored as text and only grows: after "4" the next order is "desktop.5".
        memory_.root()->set("orders", std::to_string(number));
        auto order = make<Dictionary>();
        order->set("orderId", format("desktop.%d", number));
        order->set("productId", productId);
        order->set("purchaseTime", std::to_string(Clock::milliseconds()));
        order->set("developerPayload", transactionId);
        purchase = JsonUtil::makeString(order);
        purchases()->add(purchase);
        memory_.change();
        // Saved before the game hears of it, so that a paid purchase survives if the game stops
        // now.
        memory_.save();
    }
    bool told = paid && script.purchase == PlatformScript::Purchase::Bought;
    answer([told, purchase, transactionId] {
        if (told)
            tovakNative::navtiveConsumePurchase(purchase);
        else
            tovakNative::nativeSetGiftEndPurchaseFail(transactionId);
    });
}

void DesktopPlatform::consume(const std::string& purchase, Consumed entry)
{
    auto owned = purchases();
    auto same = text(purchase);
    int before = owned->count();
    // Matches the whole JSON text, so the game must hand back exactly the string it received. The
    // smaller count shows that it was found; consuming the same purchase twice reports false the
    // second time.
    owned->removeEqual(same);
    memory_.change();
    answer([purchase, entry, consumed = owned->count() < before] { entry(purchase, "USD", "US", consumed); });
}

void DesktopPlatform::reportOwned()
{
    for (auto& purchase : *purchases()) {
        answer([text = textOf(purchase.get())] { tovakNative::navtiveInvenPurchase(text); });
    }
}

// --- Files

namespace {

// Accepts a single file name such as "a.png", but not "..", "a/b" or an empty name, since the name
// is appended to a path.
bool isPlainName(const std::string& name)
{
    return !name.empty() && name != "." && name != ".." && name.find_first_of("/\\") == std::string::npos;
}

}  // namespace

// done runs in every case, also after a refusal or a failure, so it doesn't mean that the file
// exists.
void DesktopPlatform::download(const std::string& url, const std::string& name, const std::string& folder,
                               std::function<void()> done, std::function<void(int)> progress)
{
    auto& files = Files::shared();
    std::string path = folder_ + folder + name;
    bool allowed = isPlainName(name) && (url.starts_with("http://") || url.starts_with("https://"));
    if (!allowed) log("refused to download \"%s\" as \"%s\"", url, name);
    // The old file goes first, so that a failed download can't pass for a new one. A refused name
    // must not remove anything.
    if (allowed) files.remove(path);
    if (!allowed || script.connection == 0 || !script.downloadsWork) return answer(done);

    // Addresses of the local server are answered from its files at once, without a transfer, so
    // the progress goes straight to 100.
    if (auto local = server_.file(url)) {
        files.write(path, *local);
        if (progress) answer([progress] { progress(100); });
        return answer(done);
    }
    files.makeFolder(folder_ + folder);
    transfers_.emplace_back(new Transfer{Download(url, path), path, std::move(done), std::move(progress)});
}

void DesktopPlatform::update()
{
    std::erase_if(transfers_, [this](auto& transfer) {
        // Progress is read before the check for the end, so that the last step is reported ahead
        // of done. Only a higher whole percentage counts: 0.426 gives 42, and 0.429 adds no
        // report.
        int percent = static_cast<int>(transfer->download.progress() * 100);
        if (transfer->progress && percent > transfer->percent) {
            transfer->percent = percent;
            answer([progress = transfer->progress, percent] { progress(percent); });
        }
        if (transfer->download.isRunning()) return false;
        // Removes what a broken transfer may have left, so that the game doesn't find half a file.
        if (transfer->download.hasFailed()) Files::shared().remove(transfer->path);
        answer(transfer->done);
        return true;
    });
}

std::string DesktopPlatform::newestPicture() const
{
    namespace fs = std::filesystem;
    fs::path newest;
    std::error_code error;
    // With the error code, a missing folder gives an empty loop and so an empty path instead of an
    // exception.
    for (auto& file : fs::recursive_directory_iterator(folder_ + "pictures", error)) {
        auto kind = file.path().extension();
        if (kind != ".jpg" && kind != ".png") continue;
        if (newest.empty() || file.last_write_time() > fs::last_write_time(newest)) newest = file.path();
    }
    return newest.string();
}

void DesktopPlatform::upload(int slot, const std::string& picture)
{
    // No connection, an unreadable picture and a player who has not logged in yet all end in an
    // empty profile, which is reported as result 0.
    auto bytes = script.connection == 0 ? std::optional<std::string>() : Files::shared().read(picture);
    auto profile = bytes ? server_.keepPicture(slot, *bytes) : Ref<Dictionary>();
    answer([profile] {
        if (!profile) return tovakNative::nativeFileUploadResult(0);
        auto answer = make<Dictionary>();
        answer->set("profile", profile);
        tovakNative::nativesetCaptureImagePath(JsonUtil::makeString(answer));
    });
}
