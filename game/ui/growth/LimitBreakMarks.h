#pragma once

#include <cstdint>

namespace orvane {

class Node;

constexpr int mostLimitBreakMarks = 10; // Whatever the server says.

// Fills a row that has a layout with `total` marks, of which the first `lit` shine.
void ShowLimitBreakMarks(Node& row, std::int64_t lit, int total);

} // namespace orvane
