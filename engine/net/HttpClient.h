#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"

#include <cstdint>
#include <expected>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

// What is sent to a web server.
struct HttpCall {
    std::string url; // Only http and https are spoken.
    std::string method = "GET";
    std::string body;
    std::string contentType;
    // Sent as `Idempotency-Key`, if it has one. By it a server knows a call that comes again. Not for a GET.
    std::string name;
    // Seconds, for the whole exchange. 0 sets no limit: a dead line is given up all the same, and a large file on a
    // slow one takes as long as it takes.
    double timeout = 0;
    // Bytes, as unpacked. A longer answer counts as a failed transfer.
    static constexpr std::int64_t usualLimit = 64 << 20;
    std::int64_t longestAnswer = usualLimit;
};

struct HttpHeader {
    std::string name;
    std::string value;
};

// What came back. Without a complete answer the status is 0 and `error` says why.
struct HttpReply {
    int status = 0;
    std::string statusText;
    std::vector<HttpHeader> headers;
    std::string body;
    std::string error;
    bool timedOut = false;
};

// One exchange with a web server. It begins when it is made and is broken off when it is destroyed. It never blocks:
// transfers move on at the start of each frame, so the reply comes in a later frame than the call.
class HttpTransfer {
public:
    explicit HttpTransfer(HttpCall call);
    ~HttpTransfer();

    bool IsDone() const;
    // Once, when it is done.
    HttpReply TakeReply();

    class Exchange;

private:
    std::unique_ptr<Exchange> exchange;
};

// What concerns all transfers.
class HttpClient {
public:
    // Seconds after which a file that has stopped coming is given up.
    static constexpr int longestFileSilence = 30;

    // The body of a plain GET, or a short text that says why there is none. Any status outside 200 to 299 is an error.
    static Task<std::expected<std::string, std::string>> Get(std::string url, double timeout = 0);

    // Escapes a name or value of a form or query: UTF-8 bytes as "%XX", a space as "+".
    static std::string Escape(std::string_view text);

    // A date in a header, as seconds since 1970; nothing when it is none.
    static std::optional<std::int64_t> ParseDate(const std::string& text);

    // When a byte of a file last came, in real time. Errors and the answers to calls are no files.
    static double LastFileByte();

    // Fires for each transfer as it begins.
    static Signal<const HttpCall&>& Started();
    // The next transfer whose address contains `urlPart` is not sent and ends as timed out in the next frame. This is
    // how tests meet a time-out without waiting for one.
    static void TimeOutNext(std::string urlPart);
    // From now on each reply comes that many seconds after its call, on the stepped clock. This is how tests play on a
    // slow line.
    static void SetDelay(double seconds);
};

} // namespace orvane
