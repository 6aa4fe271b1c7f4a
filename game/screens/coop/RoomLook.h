#pragma once

// What the rows and the waiting room show alike.

#include <string>

namespace orvane {

class Image;
class RelayRoomData;

// Seconds until the room's time runs out; never below 0.
int SecondsLeft(const RelayRoomData& room);
// "15:05".
std::string ClockText(int seconds);

// The picture comes when its archive has been loaded. An unknown enemy has none.
void ShowBoss(Image& image, int enemyId);

int OwnedGoods(int goodsId);

} // namespace orvane
