/*
 * Lists the player's materials, items and goods together with their master data, and lets the
 * player use up items that restore stamina. Listing changes nothing, while UseItem works directly
 * on the player's stored row and sends that row back.
 */
#include "game/server/requests/ItemRequests.h"
#include "sample/server/Call.h"
#include "sample/server/Masters.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<ItemGetRequest> GetItems(Call& call, const ItemGetRequest& request) {
    // The request names what to leave out, and a flag that is absent counts as 0, so an empty
    // request brings all three kinds.
    const bool materials = !request.param.ignore_material.value_or(0);
    const bool items = !request.param.ignore_item.value_or(0);
    const bool goods = !request.param.ignore_goods.value_or(0);
    Reply<ItemGetRequest> reply{.master_material = Abridged{call.master.master_material, materials},
                                .master_item = Abridged{call.master.master_item, items},
                                .master_goods = Abridged{call.master.master_goods, goods}};
    if (materials) reply.user_material = call.player.materials;
    if (items) reply.user_item = call.player.items;
    if (goods) reply.user_goods = call.player.goods;
    return reply;
}

Reply<ItemUseRequest> UseItem(Call& call, const ItemUseRequest& request) {
    // A reference into the player's own list: the subtraction below changes the stored item, not a
    // copy.
    UserItem& item = RequireRow(call.player.items, &UserItem::user_item_id, request.param.user_item_id);
    const auto& master = MasterOf(call.master, item);
    const int number = request.param.number;
    // The number must be positive before the stock is compared. Otherwise -2 would pass the next
    // test with 3 items held, and the subtraction would leave 5.
    RequireSense(number > 0 && master.effect_type == CommonConstant::ITEM_EFFECT_TYPE::STAMINA_RECOVERY);
    Require(item.number >= number, ERROR_CODE::SHORT_MATERIAL, "アイテムが足りません。");
    // A limit of 0 means that the item does not expire. The moment of the limit itself still
    // counts as in time.
    Require(item.limit_time == 0 || call.now <= item.limit_time, ERROR_CODE::FAILED, "使用期限を過ぎています。");
    // The row stays in the list when it reaches zero, so whoever reads the items must expect empty
    // ones, as HeldPotions does.
    item.number -= number;
    call.Owned().FillStamina(master.effect);
    return {.user_item = item};
}

const Routes itemRoutes{Reads(GetItems), UseItem};

} // namespace
} // namespace orvane::sample
