/*
 * Answers HTTP requests on the loopback address from a thread of its own, one connection after the
 * other. The test's calls and that thread share the files, redirects, poster and list of names,
 * which mutex_ guards; ended_ is atomic and tells the thread to stop. A request is read in full,
 * its name is recorded and looked up, and the reply closes the connection. zipArchive stands apart
 * and builds contents that can be offered.
 */
#include "kit/WebServer.h"

#include <arpa/inet.h>
#include <minizip/zip.h>
#include <poll.h>
#include <stdlib.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>
#include <optional>

#include "engine/core/Text.h"
#include "engine/io/Files.h"

namespace testkit {

namespace {

sockaddr* any(sockaddr_in& address) { return reinterpret_cast<sockaddr*>(&address); }

}  // namespace

WebServer::WebServer() : socket_(::socket(AF_INET, SOCK_STREAM, 0))
{
    // The port stays 0, so the system picks a free one, and address() asks the socket for it.
    sockaddr_in local = {};
    local.sin_family = AF_INET;
    local.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    if (::bind(socket_, any(local), sizeof local) != 0 || ::listen(socket_, 8) != 0) std::abort();
    // Started last, when the socket already listens and the other members exist.
    thread_ = std::thread(&WebServer::serve, this);
}

WebServer::~WebServer()
{
    // The thread sees the flag once its poll returns, after 20 ms at most if no request is being
    // answered. The socket is closed only after the join, since the thread still uses it.
    ended_ = true;
    thread_.join();
    ::close(socket_);
}

std::string WebServer::address() const
{
    sockaddr_in local = {};
    socklen_t size = sizeof local;
    ::getsockname(socket_, any(local), &size);
    return "http://127.0.0.1:" + std::to_string(ntohs(local.sin_port));
}

void WebServer::offer(const std::string& name, const std::string& bytes)
{
    std::lock_guard lock(mutex_);
    files_[name] = bytes;
}

void WebServer::redirect(const std::string& name, const std::string& to)
{
    std::lock_guard lock(mutex_);
    redirects_[name] = to;
}

std::vector<std::string> WebServer::asked() const
{
    std::lock_guard lock(mutex_);
    return asked_;
}

void WebServer::serve()
{
    while (!ended_) {
        pollfd waiting = {socket_, POLLIN, 0};
        if (::poll(&waiting, 1, 20) <= 0) continue;
        int connection = ::accept(socket_, nullptr, nullptr);
        if (connection < 0) continue;
        answer(connection);
        ::close(connection);
    }
}

void WebServer::answerPosts(Poster poster)
{
    std::lock_guard lock(mutex_);
    poster_ = std::move(poster);
}

void WebServer::answer(int connection)
{
    std::string request;
    auto receiveMore = [&] {
        char piece[1024];
        ssize_t got = ::recv(connection, piece, sizeof piece, 0);
        if (got > 0) request.append(piece, static_cast<size_t>(got));
        return got > 0;
    };
    // The header may arrive in pieces; an empty line ends it. If the client hangs up earlier,
    // nothing is recorded or sent.
    while (request.find("\r\n\r\n") == std::string::npos) {
        if (!receiveMore()) return;
    }
    // For "GET /a/b.zip HTTP/1.1" the name starts at 5 and ends before the next space: "a/b.zip".
    // `body` is the first position after the empty line.
    const size_t start = request.find('/') + 1, body = request.find("\r\n\r\n") + 4;
    const std::string name = request.substr(start, request.find(' ', start) - start);
    constexpr std::string_view kLength = "Content-Length: ";
    const size_t length = request.find(kLength);
    // Without a Content-Length, `length` is npos, which isn't below `body`, so nothing more is
    // awaited.
    while (length < body &&
           request.size() < body + engine::toInt(request.substr(length + kLength.size(), 12))) {
        if (!receiveMore()) return;
    }

    std::optional<std::string> content;
    std::string status = "404 Not Found";
    std::unique_lock lock(mutex_);
    asked_.push_back(name);
    if (auto found = files_.find(name); found != files_.end()) content = found->second;
    if (auto found = redirects_.find(name); found != redirects_.end())
        status = "302 Found\r\nLocation: /" + found->second;
    // The poster is copied and called without the lock, so it may call offer() or asked() itself
    // without a deadlock.
    const Poster poster = poster_;
    lock.unlock();
    if (poster && request.starts_with("POST")) {
        // An empty answer leaves what was found for the name above.
        if (std::string answer = poster(request.substr(body)); !answer.empty()) content = answer;
    }
    // The status counts only without content, so an offered file wins over a redirect of the same
    // name.
    const std::string reply =
        engine::formatText("HTTP/1.1 %s\r\nContent-Length: %d\r\nConnection: close\r\n\r\n",
                           content ? "200 OK" : status, content.value_or("").size()) +
        content.value_or("");
    // send may take only a part of the bytes. MSG_NOSIGNAL keeps a client that has hung up from
    // ending the process with SIGPIPE.
    for (size_t sent = 0; sent < reply.size();) {
        ssize_t step = ::send(connection, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
        if (step <= 0) return;
        sent += static_cast<size_t>(step);
    }
}

std::string zipArchive(const std::vector<std::pair<std::string, std::string>>& files)
{
    std::string path = (std::filesystem::temp_directory_path() / "tillhaven-zip-XXXXXX").string();
    ::close(mkstemp(path.data()));
    zipFile zip = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    zip_fileinfo info = {};
    for (auto& [name, bytes] : files) {
        // Method 0 stores the bytes uncompressed.
        zipOpenNewFileInZip(zip, name.c_str(), &info, nullptr, 0, nullptr, 0, nullptr, 0, 0);
        zipWriteInFileInZip(zip, bytes.data(), static_cast<unsigned>(bytes.size()));
        zipCloseFileInZip(zip);
    }
    // Closing writes the archive's directory, so the file can be read only after this.
    zipClose(zip, nullptr);
    std::string archive = engine::Files::shared().read(path).value_or("");
    std::filesystem::remove(path);
    return archive;
}

}  // namespace testkit
