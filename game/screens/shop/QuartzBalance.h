#pragma once

#include <vector>

namespace orvane {

namespace api {
struct Currency;
}

// The player's Quartz, as the header shows it.
class QuartzBalance {
public:
    // Free and paid together.
    static int Total();
    // Takes the balances of an answer; several of one kind add up. An empty list says nothing, and changes nothing.
    static void Store(const std::vector<api::Currency>& balances);
};

} // namespace orvane
