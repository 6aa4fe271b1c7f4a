#include "engine/net/HttpClient.h"

#include "engine/base/Clock.h"
#include "engine/base/Parsing.h"
#include "engine/scene/World.h"

#include <curl/curl.h>

#include <chrono>

namespace orvane {
namespace {

using Multi = std::shared_ptr<CURLM>;

// Seconds. A line that is down swallows everything instead of refusing it. Without these limits the player would hear
// of it only when the call's time is up.
constexpr long longestConnecting = 20;
// A call is silent while the server works on it, so there the two machines probe the line. It is given up after nine
// probes without an answer.
constexpr long silenceBeforeProbe = 10;
constexpr long betweenProbes = 5;

constexpr std::size_t longestHeaders = 256 * 1024; // Bytes, of a whole exchange.

bool IsLoopback(const std::string& url) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) || curl_url_get(parts.get(), CURLUPART_HOST, &text, 0))
        return false;
    const std::string host = text;
    curl_free(text);
    const bool isAddress = host.find_first_not_of("0123456789.") == host.npos;
    return host == "localhost" || host == "[::1]" || (isAddress && host.starts_with("127."));
}

// Moves all transfers on at the start of each frame.
class Network : public Owner {
public:
    Network() {
        World::Current().InputDue.Connect(this, [this] { Poll(); });
        World::Current().Settling.Connect(this, [this] { Settle(); });
    }

    bool TakeTimeOut(std::string_view url) {
        const auto due = std::ranges::find_if(timeOuts, [&](const std::string& part) { return url.contains(part); });
        if (due == timeOuts.end()) return false;
        timeOuts.erase(due);
        return true;
    }

    // Returns how many are still under way.
    int Work() const {
        int running = 0;
        curl_multi_perform(multi.get(), &running);
        return running;
    }

    // Shared with the transfers, some of which outlive this service.
    const Multi multi{curl_multi_init(), curl_multi_cleanup};
    Signal<const HttpCall&> started;
    std::vector<std::string> timeOuts;
    double delay = 0;        // Seconds.
    double lastFileByte = 0; // Real time.

private:
    void Poll();
    void Settle() const {
        while (Work() > 0) curl_multi_poll(multi.get(), nullptr, 0, 100, nullptr);
    }
};

} // namespace

class HttpTransfer::Exchange {
public:
    Exchange(HttpCall sent, Network& network)
        : call(std::move(sent)), multi(network.multi), dueAt(Clock::RealTime() + network.delay) {
        if (network.TakeTimeOut(call.url)) {
            Finish(CURLE_OPERATION_TIMEDOUT);
            return;
        }
        DescribeCall();
        ListenToReply();
        curl_multi_add_handle(multi.get(), easy);
        network.Work(); // Connecting need not wait for the next frame.
    }
    ~Exchange() {
        curl_multi_remove_handle(multi.get(), easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    bool IsDone() const { return finished && Clock::FrameCount() > begunInFrame && Clock::RealTime() >= dueAt; }

    void Finish(CURLcode result) {
        finished = true;
        if (result != CURLE_OK) {
            reply = {.error = refusal.empty() ? curl_easy_strerror(result) : refusal,
                     .timedOut = result == CURLE_OPERATION_TIMEDOUT};
            return;
        }
        reply.status = Status();
    }

    const HttpCall call;
    HttpReply reply;

private:
    void DescribeCall() {
        curl_easy_setopt(easy, CURLOPT_URL, call.url.c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(call.timeout * 1000));
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, longestConnecting);
        curl_easy_setopt(easy, CURLOPT_TCP_KEEPALIVE, 1L);
        curl_easy_setopt(easy, CURLOPT_TCP_KEEPIDLE, silenceBeforeProbe);
        curl_easy_setopt(easy, CURLOPT_TCP_KEEPINTVL, betweenProbes);
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        if (IsLoopback(call.url)) curl_easy_setopt(easy, CURLOPT_PROXY, "");

        if (call.method == "GET") {
            curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L); // Never with a body, which may hold a token.
            curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
            curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
            curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, long(HttpClient::longestFileSilence));
            return;
        }
        // Files come as they are: some kilobytes of a packed one can take a frame for minutes.
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "gzip");
        // When a reused connection dies, curl sends the call again unasked; a purchase must never go out twice.
        curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, 1L);
        curl_easy_setopt(easy, CURLOPT_FORBID_REUSE, 1L);
        curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, call.method.c_str());
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.body.size()));
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, call.body.data());
        headers = curl_slist_append(headers, ("Content-Type: " + call.contentType).c_str());
        if (!call.name.empty()) headers = curl_slist_append(headers, ("Idempotency-Key: " + call.name).c_str());
        headers = curl_slist_append(headers, "Expect:"); // Asking before a long body would cost a frame.
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
    }

    void ListenToReply() {
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        curl_easy_setopt(easy, CURLOPT_BUFFERSIZE, 2L * 1024); // A turn fills up to a hundred of them.
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &OnBytes<&Exchange::TakeBody>);
        curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
        curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, &OnBytes<&Exchange::TakeHeaderLine>);
    }

    // Giving curl another count than its own ends the transfer. An exception must not fly through it: after that no
    // transfer would ever end.
    template <auto take> static std::size_t OnBytes(char* bytes, std::size_t, std::size_t count, void* self) {
        Exchange& exchange = *static_cast<Exchange*>(self);
        try {
            (exchange.*take)({bytes, count});
            return count;
        } catch (const std::exception& error) {
            exchange.reply = {}; // Frees what there is.
            exchange.refusal = error.what();
            return count + 1;
        }
    }

    void TakeBody(std::string_view bytes) {
        if (std::ssize(reply.body) + std::ssize(bytes) > call.longestAnswer)
            throw std::length_error(fmt::format("the answer exceeds {} bytes", call.longestAnswer));
        if (reply.body.empty()) ReserveBody();
        reply.body += bytes;
        if (call.method == "GET" && Status() == 200) Service<Network>().lastFileByte = Clock::RealTime();
    }

    int Status() const {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        return static_cast<int>(status);
    }

    // A text that grows is copied again and again, which with some megabytes takes a frame's time.
    void ReserveBody() {
        curl_off_t listed = 0;
        curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &listed);
        reply.body.reserve(std::clamp<std::int64_t>(listed, 0, call.longestAnswer));
    }

    // Also for what comes before a redirection, and behind the body.
    void TakeHeaderLine(std::string_view bytes) {
        if ((headerSize += bytes.size()) > longestHeaders)
            throw std::length_error(fmt::format("the answer has more than {} bytes of headers", longestHeaders));
        const std::string_view line = Trimmed(bytes);
        if (line.starts_with("HTTP/")) { // "HTTP/1.1 404 Not Found"; after a redirection a second one comes.
            const auto afterCode = line.find(' ', line.find(' ') + 1);
            reply = {.statusText = std::string(afterCode == line.npos ? "" : line.substr(afterCode + 1))};
        } else if (const auto colon = line.find(':'); colon != line.npos) {
            reply.headers.push_back({std::string(line.substr(0, colon)), std::string(Trimmed(line.substr(colon + 1)))});
        }
    }

    Multi multi;
    // A call may begin before the frame's poll, as a tap's does, or after it. The reply must not come sooner for that.
    const std::int64_t begunInFrame = Clock::FrameCount();
    const double dueAt; // Real time.
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    std::size_t headerSize = 0;
    std::string refusal; // Why we broke it off.
    bool finished = false;
};

void Network::Poll() {
    // Takes what has arrived, but leaves the frame its time: the line may be fast, the machine slow, or a server may
    // send without end.
    using std::chrono::steady_clock;
    const auto end = steady_clock::now() + std::chrono::milliseconds(3);
    for (int ready = 1; ready > 0 && Work() > 0 && steady_clock::now() < end;)
        curl_multi_wait(multi.get(), nullptr, 0, 0, &ready);

    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi.get(), &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        void* exchange = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
        static_cast<HttpTransfer::Exchange*>(exchange)->Finish(message->data.result);
    }
}

HttpTransfer::HttpTransfer(HttpCall call) {
    HttpClient::Started().Fire(call);
    exchange = std::make_unique<Exchange>(std::move(call), Service<Network>());
}

HttpTransfer::~HttpTransfer() = default;

bool HttpTransfer::IsDone() const {
    return exchange->IsDone();
}

HttpReply HttpTransfer::TakeReply() {
    return std::move(exchange->reply);
}

Task<std::expected<std::string, std::string>> HttpClient::Get(std::string url, double timeout) {
    HttpTransfer transfer({.url = std::move(url), .timeout = timeout});
    co_await Until([&] { return transfer.IsDone(); });
    HttpReply reply = transfer.TakeReply();
    if (reply.status == 0) co_return std::unexpected(reply.error);
    if (reply.status / 100 != 2) co_return std::unexpected(fmt::format("{} {}", reply.status, reply.statusText));
    co_return std::move(reply.body);
}

std::string HttpClient::Escape(std::string_view text) {
    constexpr std::string_view plain = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.*";
    std::string escaped;
    for (const char letter : text) {
        if (plain.contains(letter))
            escaped += letter;
        else if (letter == ' ')
            escaped += '+';
        else
            escaped += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
    }
    return escaped;
}

std::optional<std::int64_t> HttpClient::ParseDate(const std::string& text) {
    const std::int64_t seconds = curl_getdate(text.c_str(), nullptr);
    return seconds < 0 ? std::nullopt : std::optional(seconds);
}

double HttpClient::LastFileByte() {
    return Service<Network>().lastFileByte;
}

Signal<const HttpCall&>& HttpClient::Started() {
    return Service<Network>().started;
}

void HttpClient::TimeOutNext(std::string urlPart) {
    Service<Network>().timeOuts.push_back(std::move(urlPart));
}

void HttpClient::SetDelay(double seconds) {
    Service<Network>().delay = seconds;
}

} // namespace orvane
