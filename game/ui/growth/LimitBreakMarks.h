#pragma once

namespace orvane {

class Node;

// Fills a row that has a layout with `total` marks, of which the first `lit` shine.
void ShowLimitBreakMarks(Node& row, int lit, int total);

} // namespace orvane
