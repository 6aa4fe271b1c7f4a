#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace orvane::sample {

struct Tables;

// Where the page that lists an offer's characters and their chances lies, below the asset address.
std::string GachaRatesPath(int gachaId);
// That page; nothing for any other path.
std::optional<std::string> GachaRatesPage(const Tables& tables, std::string_view path);

} // namespace orvane::sample
