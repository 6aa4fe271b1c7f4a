/*
 * Settles by hand the links that need no parsing, those within the page or with a scheme of their
 * own, and leaves the rest to libcurl.
 */
#include "engine/net/Url.h"

#include <curl/curl.h>

#include <memory>

namespace orvane {

std::string ResolveUrl(const std::string& base, const std::string& link) {
    if (link.empty() || link.starts_with('#')) return WithoutFragment(base) + link;
    // A colon marks a scheme only when it comes before any slash, question mark or hash:
    // "mailto:x" is returned as it stands, while "a/b:c" is read relative to the base.
    if (const std::size_t mark = link.find_first_of(":/?#"); mark != link.npos && link[mark] == ':') return link;

    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    // A second address is read relative to the first.
    for (const std::string* step : {&base, &link})
        if (curl_url_set(url.get(), CURLUPART_URL, step->c_str(), CURLU_ALLOW_SPACE) != CURLUE_OK) return {};
    char* text = nullptr;
    // On failure `text` stays null, which gives "".
    curl_url_get(url.get(), CURLUPART_URL, &text, 0);
    const std::unique_ptr<char, void (*)(void*)> owned(text, curl_free);
    return text ? text : "";
}

} // namespace orvane
