#pragma once

// Pages come from outside, and a small one can be made to cost any time or memory. Each check says what is too much.

#include <expected>
#include <string>

namespace litehtml {
class element;
}

namespace orvane {

// Before the page is read: everything that walks its elements recurses.
std::expected<void, std::string> CheckPageSource(const std::string& html);
// Before it is laid out, and after its styles are known, since they can make a table of anything.
std::expected<void, std::string> CheckPageBoxes(const litehtml::element& root);

} // namespace orvane
