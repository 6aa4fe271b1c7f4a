#include "game/server/requests/ItemRequests.h"
#include "sample/server/Call.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<ItemGetRequest> GetItems(Call& call, const ItemGetRequest& request) {
    Reply<ItemGetRequest> reply{.master_material =
                                    Abridged{call.master.master_material, !request.param.ignore_material},
                                .master_item = Abridged{call.master.master_item, !request.param.ignore_item},
                                .master_goods = Abridged{call.master.master_goods, !request.param.ignore_goods}};
    if (!request.param.ignore_material) reply.user_material = call.player.materials;
    if (!request.param.ignore_item) reply.user_item = call.player.items;
    if (!request.param.ignore_goods) reply.user_goods = call.player.goods;
    return reply;
}

Reply<ItemUseRequest> UseItem(Call& call, const ItemUseRequest& request) {
    UserItem& item = RowWith(call.player.items, &UserItem::user_item_id, request.param.user_item_id);
    const auto& master = RowWith(call.master.master_item, &CacheMasterItem::item_id, item.item_id);
    const int number = request.param.number;
    RequireSense(number > 0 && master.effect_type == CommonConstant::ITEM_EFFECT_TYPE::STAMINA_RECOVERY);
    Require(item.number >= number, ERROR_CODE::SHORT_MATERIAL, "アイテムが足りません。");
    Require(item.limit_time == 0 || call.now <= item.limit_time, ERROR_CODE::FAILED, "使用期限を過ぎています。");
    item.number -= number;
    call.Owned().FillStamina(master.effect);
    return {.user_item = item};
}

const Routes itemRoutes{GetItems, UseItem};

} // namespace
} // namespace orvane::sample
