#include "sample/server/HttpListener.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

namespace orvane::sample {
namespace {

using namespace std::chrono_literals;

constexpr std::size_t mostAnswered = 16; // At once. The others wait for their turn, in the order in which they came.
constexpr int longestQueue = 1024;
constexpr std::size_t largestCall = 64 << 10; // Bytes. The longest lists of the game take some thousands.
constexpr timeval longestSilence{.tv_sec = 30, .tv_usec = 0}; // A client on a busy machine may stop for some seconds.

// A connection as the HTTP library reads and writes it.
class Line final : public httplib::Stream {
public:
    explicit Line(int socket) : descriptor(socket) {}

    bool is_readable() const override { return true; }
    bool is_writable() const override { return true; }
    ssize_t read(char* bytes, std::size_t size) override {
        if (unread.empty()) {
            const ssize_t count = ::recv(descriptor, buffer.data(), buffer.size(), 0);
            if (count <= 0) return count;
            unread = {buffer.data(), static_cast<std::size_t>(count)};
        }
        const std::size_t count = unread.copy(bytes, size);
        unread.remove_prefix(count);
        return static_cast<ssize_t>(count);
    }
    ssize_t write(const char* bytes, std::size_t size) override {
        for (std::size_t sent = 0; sent < size;) {
            const ssize_t count = ::send(descriptor, bytes + sent, size - sent, MSG_NOSIGNAL);
            if (count <= 0) return -1;
            sent += count;
        }
        return static_cast<ssize_t>(size);
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return descriptor; }

private:
    const int descriptor;
    std::array<char, 4096> buffer;
    std::string_view unread; // Of the buffer.
};

// The library sets no limit to what it unpacks, nor to a body that no function reads.
std::optional<int> StatusOfRefusal(const httplib::Request& request) {
    if (request.has_header("Content-Encoding")) return 415;
    const bool isCall = request.method == "POST" && request.path.starts_with("/api/");
    return isCall || request.method == "GET" || request.method == "HEAD" ? std::nullopt : std::optional(405);
}

} // namespace

HttpListener::~HttpListener() {
    std::unique_lock lock(mutex);
    isClosing = true;
    ::shutdown(svr_sock_, SHUT_RDWR); // Whoever waits for a connection hears of it.
    for (const int line : lines) ::shutdown(line, SHUT_RD);
    changed.notify_all();
    changed.wait_for(lock, 300ms, [this] { return lines.empty(); });
    for (const int line : lines) ::shutdown(line, SHUT_RDWR);
    lock.unlock();
    for (std::thread& thread : threads) thread.join();
    ::close(svr_sock_);
}

int HttpListener::Start(int port) {
    set_payload_max_length(largestCall);
    set_default_headers({{"Cache-Control", "no-cache"}});
    set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        const auto status = StatusOfRefusal(request);
        if (status) response.status = *status;
        return status ? HandlerResponse::Handled : HandlerResponse::Unhandled;
    });
    // The library's own options would let two servers share one port.
    set_socket_options([](int socket) {
        const int on = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    });

    const int bound = port == 0 ? bind_to_any_port(host) : bind_to_port(host, port) ? port : -1;
    if (bound < 0)
        throw std::system_error(errno, std::generic_category(),
                                fmt::format("The sample server cannot listen on port {}", port));
    ::listen(svr_sock_, longestQueue); // The library's own queue holds five.
    const std::lock_guard lock(mutex); // The first thread may be starting the second.
    threads.emplace_back([this] { Serve(); });
    return bound;
}

void HttpListener::Serve() {
    for (std::unique_lock lock(mutex); !isClosing;) {
        ++waiting;
        lock.unlock();
        const int socket = ::accept(svr_sock_, nullptr, nullptr);
        lock.lock();
        --waiting;
        if (socket < 0) { // Memory or files may be short for a while.
            changed.wait_for(lock, 10ms, [this] { return isClosing; });
            continue;
        }
        if (!isClosing) {
            if (waiting == 0) WaitWithAnother();
            lines.insert(socket);
            lock.unlock();
            Answer(socket);
            lock.lock();
            lines.erase(socket);
        }
        ::close(socket);
        changed.notify_all();
    }
}

// As many threads as clients have ever come at once: each keeps memory of its own.
void HttpListener::WaitWithAnother() {
    if (threads.size() == mostAnswered) return;
    try {
        threads.emplace_back([this] { Serve(); });
    } catch (const std::system_error&) { // Then the next client waits until one of those that are there is free.
    }
}

// One request a connection: stopping would wait for idle ones.
void HttpListener::Answer(int socket) {
    const int on = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    for (const int option : {SO_RCVTIMEO, SO_SNDTIMEO})
        setsockopt(socket, SOL_SOCKET, option, &longestSilence, sizeof longestSilence);
    try {
        Line line(socket);
        bool clientCloses = false;
        // Nobody needs parts of a file, and the library would keep all that are asked for at once.
        process_request(line, true, clientCloses, [](httplib::Request& request) { request.ranges.clear(); });
    } catch (const std::exception& error) {
        Log::Warn("The sample server could not answer a request: {}", error.what());
    }
}

api::CommonRequest HttpListener::ReadForm(const httplib::Request& request, const httplib::ContentReader& reader) {
    std::string body;
    if (!request.is_multipart_form_data()) // The library's own reading of forms ends at 8 KB.
        reader([&](const char* bytes, std::size_t size) { return body.append(bytes, size).size() <= largestCall; });

    const std::vector<std::string_view> pairs = SplitAt(body, '&');
    const auto field = [&](std::string_view name) {
        const auto pair = std::ranges::find_if(pairs, [&](std::string_view text) { return text.starts_with(name); });
        return pair == pairs.end() ? "" : httplib::detail::decode_url(std::string(pair->substr(name.size())), true);
    };
    return {.client_version = field("client_version="),
            .access_token = field("access_token="),
            .content = field("content=")};
}

} // namespace orvane::sample
