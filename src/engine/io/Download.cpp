/*
 * Runs each transfer with libcurl on a detached thread and lets the owner follow it through
 * atomics in a shared State. A download to disk goes through fetchWhole, fetch and transfer; a
 * POST goes straight to transfer, which gathers the reply in memory. The owner's destructor and
 * endLibrary raise flags that curl's progress callback reads to abort. A count of the workers lets
 * endLibrary wait until the last one has finished.
 */
#include "engine/io/Download.h"

#include <curl/curl.h>

#include <condition_variable>
#include <cstdio>
#include <mutex>
#include <optional>
#include <system_error>
#include <thread>

#include "engine/core/Text.h"

namespace engine {

// Shared by the Download and its thread, and freed by the last of them.
struct Download::State {
    std::string url, path;
    std::optional<std::string> body;  // of a POST request
    std::string answer;
    std::FILE* file = nullptr;
    int64_t room = 0;  // how many more bytes are accepted
    std::atomic<bool> running{true}, failed{false}, stopped{false};
    std::atomic<float> progress{0};
};

namespace {

std::atomic<bool> ending{false};
std::mutex workersLock;
std::condition_variable workersChanged;
int workers = 0;

// curl calls this during a transfer and aborts if the result isn't 0. The expected size is 0 while
// it is unknown, and the progress then stays as it was; 50 of 200 bytes give 0.25.
int report(void* state, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t)
{
    auto* download = static_cast<Download::State*>(state);
    if (expected > 0) download->progress = static_cast<float>(received) / static_cast<float>(expected);
    return download->stopped || ending ? 1 : 0;
}

size_t receive(char* bytes, size_t, size_t count, void* to)
{
    auto& state = *static_cast<Download::State*>(to);
    // Returning less than was offered makes curl fail the transfer. With room for 10 bytes, a
    // block of 6 leaves 4; a following block of 5 gives -1 and is refused whole.
    if ((state.room -= static_cast<int64_t>(count)) < 0) return 0;
    if (state.file) return std::fwrite(bytes, 1, count, state.file);
    state.answer.append(bytes, count);
    return count;
}

bool transfer(Download::State& state)
{
    constexpr long kFirstError = 300;
    constexpr long kMostRedirects = 10;  // they may lead in a circle
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> session(curl_easy_init(), curl_easy_cleanup);
    // "Expect:" without a value removes that header, so curl sends the body without first waiting
    // for the server's consent.
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
        curl_slist_append(curl_slist_append(nullptr, "Content-Type: text/plain"), "Expect:"),
        curl_slist_free_all);
    CURL* curl = session.get();
    if (!curl) return false;
    curl_easy_setopt(curl, CURLOPT_URL, state.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    // A POST isn't redirected: its 3xx status reaches the check against kFirstError below and
    // counts as a failure.
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, state.body ? 0L : 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, kMostRedirects);
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 20L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, 30L);
    // This stops only a file whose size is known in advance; receive() counts the bytes of the
    // others.
    curl_easy_setopt(curl, CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(state.room));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &state);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, report);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &state);
    if (state.body) {
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
        // curl doesn't copy the body. It stays valid because the thread holds the State during the
        // whole transfer.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, state.body->data());
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(state.body->size()));
    }
    long status = 0;
    return curl_easy_perform(curl) == CURLE_OK &&
           curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status) == CURLE_OK && status < kFirstError;
}

bool fetch(Download::State& state, const std::string& path)
{
    state.file = std::fopen(path.c_str(), "wb");
    if (!state.file) return false;
    const bool done = transfer(state);
    // The file is closed even after a failed transfer. A failing close counts too, as buffered
    // bytes may be written only then.
    return std::fclose(state.file) == 0 && done;
}

// Downloads into a temporary file of its own beside the target, because two downloads may have the same
// target.
bool fetchWhole(Download::State& state)
{
    static std::atomic<unsigned> count{0};
    if (state.path.empty()) return false;
    std::string part = formatText("%s.part%d", state.path, ++count);
    bool whole = fetch(state, part) && !state.stopped && std::rename(part.c_str(), state.path.c_str()) == 0;
    if (!whole) std::remove(part.c_str());
    return whole;
}

std::shared_ptr<Download::State> stateOf(const std::string& url, const std::string& path, int64_t room)
{
    auto state = std::make_shared<Download::State>();
    state->url = url;
    state->path = path;
    state->room = room;
    return state;
}

}  // namespace

Download::Download(const std::string& url, const std::string& path, int64_t mostBytes)
    : Download(stateOf(url, path, mostBytes))
{}

Download Download::post(const std::string& url, const std::string& body)
{
    // A few times the size of the reply for a completely full town.
    constexpr int64_t kLargestAnswer = 5 << 20;
    auto state = stateOf(url, {}, kLargestAnswer);
    state->body = body;
    return Download(std::move(state));
}

Download::Download(std::shared_ptr<State> state) : state_(std::move(state))
{
    {
        // Counted before the thread starts, so endLibrary can't miss a transfer that is about to
        // begin.
        std::lock_guard lock(workersLock);
        ++workers;
    }
    auto end = [state = state_](bool whole) {
        // Set before running is cleared, so whoever sees the transfer finished also reads its
        // final result.
        state->failed = !whole;
        state->running = false;
        // Notified while the lock is held: once the count is 0, the program may end and destroy the variable.
        std::lock_guard lock(workersLock);
        --workers;
        workersChanged.notify_all();
    };
    try {
        std::thread([state = state_, end] {
            end(state->body ? transfer(*state) : fetchWhole(*state));
        }).detach();
    } catch (const std::system_error&) {  // the system could start no thread
        end(false);
    }
}

Download::~Download() { state_->stopped = true; }

bool Download::isRunning() const { return state_->running; }
bool Download::hasFailed() const { return state_->failed; }
// The thread appends to the answer without a lock, so it is read only after running has become
// false.
std::string Download::answer() const { return isRunning() || hasFailed() ? std::string() : state_->answer; }
float Download::progress() const { return state_->progress; }

void Download::startLibrary()
{
    ending = false;
    curl_global_init(CURL_GLOBAL_ALL);
}

void Download::endLibrary()
{
    ending = true;
    std::unique_lock lock(workersLock);
    // curl_global_cleanup must not run while a thread still uses curl.
    workersChanged.wait(lock, [] { return workers == 0; });
    curl_global_cleanup();
}

}  // namespace engine
