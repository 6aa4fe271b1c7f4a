/*
 * Small helpers that turn room, enemy and goods data into what the screens display, each with a
 * fallback for data that is missing or run out.
 */
#include "game/screens/coop/RoomLook.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"
#include "game/data/character/FigureArchive.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/server/AppTime.h"
#include "game/server/room/RelayRoomData.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

int SecondsLeft(const RelayRoomData& room) {
    // Started at 1000 with a limit of 900, a room has 600 left at 1300; at 2000 the -100 becomes
    // 0.
    return std::max(ClampToInt(room.GetStartTime() + room.GetLimitTime() - AppTime::GetNowTime()), 0);
}

std::string ClockText(int seconds) {
    // Minutes are not split into hours: 6000 gives "100:00".
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

void ShowBoss(Image& image, int enemyId) {
    const auto enemy = MasterContainer::GetEnemyMaster(enemyId);
    if (!enemy) return image.SetEnabled(false);
    ArchivePicture::Show(image, ArchiveBeside(enemy->resource_path, "_icon"), SpriteConstant::CharIcon::Horizontal);
}

int OwnedGoods(int goodsId) {
    const auto goods = UserContainer::GetUserGoodsId(goodsId);
    // Goods without a user record count as none owned.
    return goods ? goods->number : 0;
}

} // namespace orvane
