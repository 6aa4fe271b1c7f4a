/*
 * Lists the gachas on offer, plays them and grants a character of the player's choice. A table row
 * becomes a GachaOffer, which takes the payment or the pick; for a play, a GachaPool then draws
 * the characters. Both ways end in Grant, which adds a new character or puts materials for a
 * duplicate in the present box. The player is copied after the payment and before the grants, so
 * that the reply can tell what was gained in between.
 */
#include "game/server/requests/GachaRequests.h"
#include "sample/server/gacha/GachaOffer.h"
#include "sample/server/gacha/GachaPool.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::GACHA_TYPE;

UserGachaGoods GoodsOf(const Player& player) {
    UserGachaGoods goods{.quartz_charge = player.paidQuartz, .quartz_free = player.freeQuartz};
    goods.ticket_list = RowsWith(player.goods, &UserGoods::goods_id, ticketGoodsId);
    return goods;
}

// A seed other than 0 makes the draws repeatable and moves on by one for each play: with 5 stored,
// this play uses 5 and the next 6. With 0 the seed comes from the random device and nothing is
// stored.
std::mt19937 DiceOf(Player& player) {
    int& seed = player.Area<GachaLog>().seed;
    return std::mt19937(seed != 0 ? seed++ : std::random_device()());
}

// To the present box, because the client does not add it to what the player holds.
RewardArray Present(Call& call, int materialId, int number, const char* reason) {
    const Gift gift{.type = RESOURCE_TYPE::MATERIAL, .id = materialId, .number = number};
    call.Owned().PutInPresentBox(gift, reason);
    RewardArray reward = call.Owned().Describe(gift);
    reward.description =
        RequireRow(call.master.master_material, &CacheMasterMaterial::material_id, materialId).description;
    return reward;
}

GachaResult Grant(Call& call, const GachaRateRow& drawn) {
    const int id = drawn.character_id;
    const auto& master = RequireRow(call.master.master_character, &CacheMasterCharacter::character_id, id);
    // new_flag must be found before Receive adds the character. Each grant sees the ones before
    // it, so a new character drawn twice in one play is new the first time and a duplicate the
    // second.
    GachaResult result{.character_id = id,
                       .new_flag = !FindRow(call.player.characters, &UserCharacter::character_id, id),
                       .clan_flag = master.clan_flag,
                       .pickup_flag = drawn.pickup_flag,
                       .new_add_flag = drawn.new_add_flag};
    // Noted before the branch, so duplicates count as deeds too.
    NoteDeed(call, {CHALLENGE_TYPE::GET_CHARACTER, id});
    NoteDeed(call, {CHALLENGE_TYPE::GET_CHARACTER_TARGET_RARITY, master.rarity});
    if (result.new_flag) {
        call.Owned().Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
        result.user_character = RequireRow(call.player.characters, &UserCharacter::character_id, id);
        return result;
    }
    // A duplicate brings every item listed for its rarity, and nothing if no row has that rarity.
    for (const auto& item : RowsWith(call.tables[gachaDuplicates], &GachaDuplicateRow::rarity, master.rarity))
        result.overlap_item_list.push_back(
            Present(call, item.material_id, item.number, "召喚で重複したキャラクターの代わりです。"));
    return result;
}

Reply<GachaGetRequest> GetGachas(Call& call, const GachaGetRequest& request) {
    const int wanted = request.param.gacha_type;
    // Only the request for all types counts as a look at the gachas; a request for one type leaves
    // the time alone.
    if (wanted == GACHA_TYPE::NONE) call.player.Area<GachaLog>().seenTime = call.now;
    Reply<GachaGetRequest> reply{.user_gacha_goods = GoodsOf(call.player)};
    for (const GachaRow& row : call.tables[gachas]) {
        // The tutorial gacha is left out of the full list and appears only when its type is asked
        // for.
        const bool isWanted =
            wanted == GACHA_TYPE::NONE ? row.gacha_type != GACHA_TYPE::TUTORIAL : row.gacha_type == wanted;
        const GachaOffer offer(call, row);
        if (!isWanted || !offer.IsListed()) continue;
        // Both lists grow together, so entries at the same place belong to the same gacha.
        reply.master_gacha.push_back(offer.Master());
        reply.user_gacha.push_back(offer.State());
    }
    return reply;
}

Reply<GachaPlayRequest> Play(Call& call, const GachaPlayRequest& request) {
    const GachaRow& row = RequireRow(call.tables[gachas], &GachaRow::gacha_id, request.param.gacha_id);
    GachaOffer(call, row).Pay(request.param.payment_type);
    // Copied after Pay, so the price does not show up among the changes that GainsSince reports.
    const Player before = call.player;

    Reply<GachaPlayRequest> reply{.user_gacha_goods = GoodsOf(call.player)};
    const GachaPool pool(call.tables, row);
    std::mt19937 dice = DiceOf(call.player);
    for (int count = 0; count < row.number; ++count) reply.gacha_result.push_back(Grant(call, pool.Draw(dice)));
    // One bonus for the whole play, however many characters it draws. A row whose bonus id is not
    // a known material gives none.
    if (IsKnown(call.master, RESOURCE_TYPE::MATERIAL, row.bonus_material_id))
        reply.bonus_item_list.push_back(Present(call, row.bonus_material_id, 1, "召喚のおまけです。"));
    // Counted last, so that it includes the presents from duplicates and the bonus of this play.
    reply.present_count = static_cast<int>(call.Owned().Presents().size());
    reply.update_user = call.Owned().GainsSince(before);
    return reply;
}

Reply<GachaSelectCharacterRequest> SelectCharacter(Call& call, const GachaSelectCharacterRequest& request) {
    const GachaRow& row = RequireRow(call.tables[gachas], &GachaRow::gacha_id, request.param.gacha_id);
    GachaOffer(call, row).Pick(request.param.character_id);
    const Player before = call.player;
    // No draw took place, so only the id is filled in; the pickup and new_add flags keep their
    // defaults.
    GachaResult result = Grant(call, {.character_id = static_cast<int>(request.param.character_id)});
    return {.update_user = call.Owned().GainsSince(before), .gacha_result = std::move(result)};
}

const Routes gachaRoutes{GetGachas, Play, SelectCharacter};

} // namespace
} // namespace orvane::sample
