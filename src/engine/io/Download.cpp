#include "engine/io/Download.h"

#include <curl/curl.h>

#include <condition_variable>
#include <cstdio>
#include <mutex>
#include <system_error>
#include <thread>

#include "engine/core/Text.h"

namespace engine {

// Shared by the caller and the worker; whoever lets go last frees it.
struct Download::State {
    std::string url, path;
    std::atomic<bool> running{true}, failed{false}, stopped{false};
    std::atomic<float> progress{0};
};

namespace {

std::atomic<bool> ending{false};
std::mutex workersLock;
std::condition_variable workersChanged;
int workers = 0;

int report(void* state, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t)
{
    auto* download = static_cast<Download::State*>(state);
    if (expected > 0) download->progress = static_cast<float>(received) / static_cast<float>(expected);
    return download->stopped || ending ? 1 : 0;
}

bool fetch(Download::State& state, const std::string& path)
{
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    CURL* curl = curl_easy_init();
    bool done = false;
    if (curl) {
        curl_easy_setopt(curl, CURLOPT_URL, state.url.c_str());
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 20L);
        curl_easy_setopt(curl, CURLOPT_TIMEOUT, 30L);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, file);
        curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, report);
        curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &state);
        done = curl_easy_perform(curl) == CURLE_OK;
        curl_easy_cleanup(curl);
    }
    return std::fclose(file) == 0 && done;
}

// Each writes to a file of its own beside the target: two may fetch the same one.
bool fetchWhole(Download::State& state)
{
    static std::atomic<unsigned> count{0};
    if (state.path.empty()) return false;
    std::string part = format("%s.part%d", state.path, ++count);
    bool whole = fetch(state, part) && !state.stopped && std::rename(part.c_str(), state.path.c_str()) == 0;
    if (!whole) std::remove(part.c_str());
    return whole;
}

}  // namespace

Download::Download(const std::string& url, const std::string& path) : state_(std::make_shared<State>())
{
    state_->url = url;
    state_->path = path;
    {
        std::lock_guard lock(workersLock);
        ++workers;
    }
    auto end = [state = state_](bool whole) {
        state->failed = !whole;
        state->running = false;
        // Notified under the lock: at the program's end the variable may go as soon as the count reads 0.
        std::lock_guard lock(workersLock);
        --workers;
        workersChanged.notify_all();
    };
    try {
        std::thread([state = state_, end] { end(fetchWhole(*state)); }).detach();
    } catch (const std::system_error&) {  // no thread is left
        end(false);
    }
}

Download::~Download() { state_->stopped = true; }

bool Download::isRunning() const { return state_->running; }
bool Download::hasFailed() const { return state_->failed; }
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
    workersChanged.wait(lock, [] { return workers == 0; });
    curl_global_cleanup();
}

}  // namespace engine
