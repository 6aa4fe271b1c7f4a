#pragma once

// What the journeys and errands that buy Quartz for money share.

#include "engine/platform/LocalBilling.h"
#include "tests/support/Lists.h"

namespace orvane::test {

// The product "2": 20 paid and 2 free Quartz for 480 yen.
constexpr int paidInAPack = 20;

// Gives the client a store whose till the test may work; what was bought before stays owned. It must be at home.
LocalBilling& ReplaceStore();

// Opens the list of products, to which no button leads.
void OpenQuartzStore();
// On the list, for a first purchase: picks a product, gives April of that year, and is back on the list.
void PassAgeCheck(std::string_view year);
// On the list: picks that product and confirms.
void Order(int productId);

// Neither the settings nor the store hold a receipt.
bool IsEverythingBooked();

} // namespace orvane::test
