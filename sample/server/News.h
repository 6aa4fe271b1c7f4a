#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// The news are one page with a card for each item. Whoever opens it has read them all, until there are more. The first
// card is the reader's own: the passages of the story that wait for them.
inline constexpr std::string_view newsPath = "pages/news.html";

int CountNews(std::string_view page);
// The page as the caller reads it.
std::string OpenNews(Call& call, std::string page);

// The player's whole header, the number of unread news included.
api::HeaderUi HeaderWithNews(Call& call);

} // namespace orvane::sample
