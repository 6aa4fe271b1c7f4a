#pragma once

#include <string>

namespace orvane::kernel {

// A server, known by the address that is put in front of every request's path.
class HttpConnection {
public:
    HttpConnection() = default;
    explicit HttpConnection(std::string baseUrl) : baseUrl(std::move(baseUrl)) {}

    const std::string& Name() const { return baseUrl; }

private:
    std::string baseUrl;
};

} // namespace orvane::kernel
