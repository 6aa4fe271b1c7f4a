#include "sample/server/HttpListener.h"

#include <fmt/format.h>

#include <condition_variable>
#include <mutex>
#include <utility>

namespace orvane::sample {
namespace {

constexpr std::size_t largestCall = 1 << 20; // Bytes.
constexpr int mostConnections = 256;         // At once. Further ones wait to be accepted.
constexpr int longestSilence = 30; // Seconds. A client on a busy machine may stop for more than the usual five.

// A thread for each connection, so that clients who send or read slowly keep nobody else waiting.
class ThreadForEach final : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> exchange) override {
        std::unique_lock lock(mutex);
        isOver.wait(lock, [this] { return running < mostConnections; });
        ++running;
        std::thread([this, exchange = std::move(exchange)]() mutable {
            std::exchange(exchange, nullptr)();
            const std::lock_guard lock(mutex);
            --running;
            isOver.notify_all();
        }).detach();
    }

    void shutdown() override {
        std::unique_lock lock(mutex);
        isOver.wait(lock, [this] { return running == 0; });
    }

private:
    std::mutex mutex;
    std::condition_variable isOver;
    int running = 0;
};

} // namespace

HttpListener::~HttpListener() {
    stop();
    if (thread.joinable()) thread.join();
}

int HttpListener::Start(int port) {
    new_task_queue = [] { return new ThreadForEach; };
    set_keep_alive_max_count(1); // Stopping would wait for idle connections.
    set_keep_alive_timeout(10);  // Until a call begins. Stopping waits for that, too.
    set_read_timeout(longestSilence);
    set_write_timeout(longestSilence);
    set_tcp_nodelay(true);
    set_payload_max_length(largestCall);
    set_default_headers({{"Cache-Control", "no-cache"}});
    // The library's own options would let two servers share one port.
    set_socket_options([](int socket) {
        const int on = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    });

    const int bound = port == 0 ? bind_to_any_port(host) : bind_to_port(host, port) ? port : -1;
    if (bound < 0) throw std::runtime_error(fmt::format("The sample server cannot listen on port {}", port));
    ::listen(svr_sock_, SOMAXCONN); // With the library's queue of five, a sixth download at once waits a second.
    thread = std::thread([this] { listen_after_bind(); });
    while (!is_running()) std::this_thread::yield(); // Before that, stopping does nothing.
    return bound;
}

api::CommonRequest HttpListener::ReadForm(const httplib::Request& request, const httplib::ContentReader& reader) {
    std::string body;
    if (!request.is_multipart_form_data()) // The library's own reading of forms ends at 8 KB.
        reader([&](const char* bytes, std::size_t size) { return body.append(bytes, size).size() <= largestCall; });
    httplib::Params form;
    httplib::detail::parse_query_text(body, form);
    const auto field = [&](const char* name) { return form.contains(name) ? form.find(name)->second : std::string(); };
    return {
        .client_version = field("client_version"), .access_token = field("access_token"), .content = field("content")};
}

void HttpListener::SendAndReport(httplib::Response& response, std::string body, const char* type,
                                 std::function<void(bool wasSent)> report) {
    const std::size_t size = body.size();
    response.set_content_provider(
        size, type,
        [body = std::move(body)](std::size_t offset, std::size_t, httplib::DataSink& sink) {
            const std::string_view rest = std::string_view(body).substr(std::min(offset, body.size()));
            return !rest.empty() && sink.is_writable() && sink.write(rest.data(), rest.size());
        },
        std::move(report));
}

} // namespace orvane::sample
