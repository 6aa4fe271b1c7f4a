#pragma once

#include <string>
#include <string_view>

namespace orvane {

// Where a link leads from the page at `base`. One with a scheme of its own stays as it is; a malformed one gives "".
std::string ResolveUrl(const std::string& base, const std::string& link);

inline bool IsWebAddress(std::string_view url) {
    return url.starts_with("http://") || url.starts_with("https://");
}

// For the log: a query may hold a token.
inline std::string WithoutQuery(const std::string& url) {
    return url.substr(0, url.find_first_of("?#"));
}

inline std::string WithoutFragment(const std::string& url) {
    return url.substr(0, url.find('#'));
}

} // namespace orvane
