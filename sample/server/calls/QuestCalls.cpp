/*
 * Lists quests, missions and helpers, tests whether the stamina suffices for a quest, and sells
 * quests for coins. The rules on which quest can be played or bought lie in QuestBook, which is
 * made anew for each call. Only BuyQuest changes the player, which is why it alone is not wrapped
 * in Reads.
 */
#include "game/server/requests/QuestRequests.h"
#include "sample/server/Masters.h"
#include "sample/server/quests/Helpers.h"
#include "sample/server/quests/QuestBook.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<QuestGetRequest> GetQuests(Call& call, const QuestGetRequest& request) {
    return {.user_quest = QuestBook(call).List(request.param.category)};
}

Reply<QuestGetCurrentMissionRequest> GetMissions(Call& call, const QuestGetCurrentMissionRequest&) {
    // The missions belong to the quest last noted as the player's attempt. If that id matches none
    // of the open quests, the reply is empty.
    const std::int64_t current = call.player.Area<QuestProgress>().attempt.userQuestId;
    const OpenQuest* quest = FindRow(call.player.quests, &OpenQuest::user_quest_id, current);
    if (!quest) return {};
    return {.user_quest_mission = QuestBook(call).MissionsOf(*quest)};
}

// The weakest first, because the client offers the first.
std::vector<UserItem> HeldPotions(const Call& call) {
    std::vector<UserItem> potions;
    // Used-up items can remain in the list with a number of 0, because UseItem does not remove
    // them.
    for (const UserItem& item : call.player.items)
        if (item.number > 0 &&
            MasterOf(call.master, item).effect_type == CommonConstant::ITEM_EFFECT_TYPE::STAMINA_RECOVERY)
            potions.push_back(item);
    // The strength is not stored with the item, so it is looked up in the master data for each
    // comparison.
    std::ranges::sort(potions, {}, [&](const UserItem& item) { return MasterOf(call.master, item).effect; });
    return potions;
}

// It only tests: the start of the map takes the stamina.
Reply<QuestStaminaCheckRequest> CheckStamina(Call& call, const QuestStaminaCheckRequest& request) {
    QuestBook book(call);
    // Playable picks the player's quest by its id, and its master row gives the cost.
    const int cost = book.MasterOf(book.Playable(request.param.user_quest_id)).stamina;
    const Stamina stamina = call.Owned().Stamina();
    // Having exactly the cost is enough: 10 stamina will do for a quest that takes 10. The potions
    // and the quartz are sent either way.
    return {.begin_flag = stamina.stamina >= cost,
            .stamina = stamina,
            .stamina_recovery_item_list = HeldPotions(call),
            .quartz = {call.player.paidQuartz, call.player.freeQuartz}};
}

Reply<QuestBuyRequest> BuyQuest(Call& call, const QuestBuyRequest& request) {
    // Must be read before Buy. In the reply the quest comes first and members are initialised in
    // order, so the first coin value is the one after the purchase and the second the one before.
    const int coinBefore = call.player.coin;
    return {.user_quest = QuestBook(call).Buy(request.param.user_quest_id),
            .change_coin = {call.player.coin, coinBefore}};
}

Reply<QuestHelperGetRequest> GetHelpers(Call& call, const QuestHelperGetRequest&) {
    Reply<QuestHelperGetRequest> reply;
    // An offer also holds the character that is lent, but only the helper's part goes to the
    // client.
    for (const LentHelper& offer : OfferedHelpers(call)) reply.helper_user_character.push_back(offer.helper);
    return reply;
}

const Routes questRoutes{Reads(GetQuests), Reads(GetMissions), Reads(CheckStamina), BuyQuest, Reads(GetHelpers)};

} // namespace
} // namespace orvane::sample
