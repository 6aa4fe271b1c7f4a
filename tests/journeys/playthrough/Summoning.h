#pragma once

namespace orvane::test {

// From home and back: draws characters as long as the player can pay and keeps a few Quartz. The start dash comes
// first, with its pick. Gives how many came.
int SummonWhatOneCanPay();

// From home and back: buys room for five more weapons.
void BuyRoomForWeapons();

} // namespace orvane::test
