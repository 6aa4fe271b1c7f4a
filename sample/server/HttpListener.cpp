#include "sample/server/HttpListener.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"

#include <fmt/format.h>

namespace orvane::sample {
namespace {

constexpr int longestQueue = 1024;

// The library sets no limit to what it unpacks, nor to a body that no function reads.
std::optional<int> StatusOfRefusal(const httplib::Request& request) {
    if (request.has_header("Content-Encoding")) return 415;
    const bool isCall = request.method == "POST" && request.path.starts_with("/api/");
    return isCall || request.method == "GET" || request.method == "HEAD" ? std::nullopt : std::optional(405);
}

} // namespace

HttpListener::~HttpListener() {
    stop();
    if (thread.joinable()) thread.join();
}

int HttpListener::Start(int port) {
    new_task_queue = [this] {
        return connections = new Connections([this](Connections::Line& line) { Answer(line); });
    };
    set_tcp_nodelay(true);
    set_payload_max_length(Connections::largestCall);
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
    if (bound < 0) throw std::runtime_error(fmt::format("The sample server cannot listen on port {}", port));
    // With the library's queue of five, a sixth download at once waits a second. With the longest, one client that
    // opens connections without end keeps everybody else waiting behind thousands.
    ::listen(svr_sock_, longestQueue);
    thread = std::thread([this] { listen_after_bind(); });
    while (!is_running()) std::this_thread::yield(); // Before that, stopping does nothing.
    return bound;
}

bool HttpListener::process_and_close_socket(socket_t socket) {
    connections->Receive(socket);
    return true;
}

// One request a connection: stopping would wait for idle ones.
void HttpListener::Answer(Connections::Line& line) {
    try {
        bool clientCloses = false;
        // Nobody needs parts of a file, and the library would keep all that are asked for at once.
        const auto askForAll = [](httplib::Request& request) { request.ranges.clear(); };
        if (process_request(line, true, clientCloses, askForAll)) line.SeeOff();
    } catch (const std::exception& error) {
        Log::Warn("The sample server could not answer a request: {}", error.what());
    }
}

api::CommonRequest HttpListener::ReadForm(const httplib::Request& request, const httplib::ContentReader& reader) {
    std::string body;
    if (!request.is_multipart_form_data()) // The library's own reading of forms ends at 8 KB.
        reader([&](const char* bytes, std::size_t size) {
            return body.append(bytes, size).size() <= Connections::largestCall;
        });

    const std::vector<std::string_view> pairs = SplitAt(body, '&');
    const auto field = [&](std::string_view name) {
        const auto pair = std::ranges::find_if(pairs, [&](std::string_view text) { return text.starts_with(name); });
        return pair == pairs.end() ? "" : httplib::detail::decode_url(std::string(pair->substr(name.size())), true);
    };
    return {.request_id = ParseNumber<int>(field("request_id=")).value_or(0),
            .client_version = field("client_version="),
            .access_token = field("access_token="),
            .content = field("content=")};
}

} // namespace orvane::sample
