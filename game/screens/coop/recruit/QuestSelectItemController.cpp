/*
 * Turns one quest record into a row of the list: its texts, boss picture, needed item, time left
 * and rank lock. Initialize does all of it in one pass and gives the caller's callback to the
 * button on the row's own node. The time text is worked out apart from any row, so other screens
 * can use it as well.
 */
#include "game/screens/coop/recruit/QuestSelectItemController.h"

#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/RoomLook.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

// Bounds in seconds for the time left, from one minute to 999 days.
constexpr std::int64_t minute = 60, longestShown = 999 * 24 * 60 * minute;

struct RowParts {
    Part<Text> name{"QuestNameText"};
    Part<Text> maxMembers{"MaxNumText"};
    Part<Text> stamina{"StaminaText"};
    Part<Node> lock{"Lock"};
    Part<Text> lockText{"LockText"};
    Part<Node> newMark{"NewMark"};
    Part<Node> ticket{"TicketInfo"};
    Part<Image> ticketIcon{"TicketIcon"};
    Part<Text> ticketText{"TicketText"};
    Part<Node> normal{"NormalParent"};
    Part<Node> limited{"LimitedTimeParent"};
    Part<Image> boss{"HeaderImage"};
    Part<Node> title{"TitleLabel"};
    Part<Text> timeLimit{"TimeLimitText"};
};
const auto questSelectItemCheck = PartsCheck::Of<RowParts>(Archives::multiTop, QuestSelectItemController::templateName);

// Shows the first needed item and ignores the rest. With nothing needed, the block is hidden
// before front() could be called on an empty list.
void SetNeedItemDisplay(const RowParts& parts, const std::vector<api::MultiBattleGoods>& needed) {
    parts.ticket.SetActive(!needed.empty());
    if (needed.empty()) return;
    const auto [goodsId, number] = needed.front();
    // Without a master record the icon isn't set, but the numbers below are still written.
    if (const auto master = MasterContainer::GetGoodsMaster(goodsId))
        ShowSprite(parts.ticketIcon, master->resource_path);
    const int owned = OwnedGoods(goodsId);
    // Needed comes first, then owned, in red when there are too few: 2 needed and 0 owned reads
    // "2/0" in red.
    parts.ticketText->SetText(
        Format(Markup(owned < number ? "<color=#FF2929FF>{0}/{1}</color>" : "{0}/{1}"), number, owned));
}

} // namespace

std::string QuestSelectItemController::RemainingTimeText(std::int64_t endTime) {
    const std::int64_t now = AppTime::ServerTime();
    // The end is compared with the server's time first, so a quest that is over gives one minute
    // and not a negative span. 45 seconds left is raised to 60, while 3600 is kept.
    const std::int64_t left = endTime > now ? std::clamp(endTime - now, minute, longestShown) : minute;
    return AppTime::GetRemainingTimeString(std::chrono::seconds(left));
}

void QuestSelectItemController::Initialize(const api::MultiBattleList& quest, Callback<> onSelect) {
    const auto parts = BindParts<RowParts>(GetNode());
    parts.name->SetText(quest.name);
    parts.maxMembers->SetText(std::to_string(quest.max_join_number));
    parts.stamina->SetText(std::to_string(quest.stamina));
    parts.newMark.SetActive(quest.generation_flag == 0);
    SetNeedItemDisplay(parts, quest.lost_goods_list);
    ShowBoss(*parts.boss, quest.boss_enemy_id);

    // Normal quests have the title label, and those of another type have the time limit in its
    // place.
    const bool isNormal = quest.multi_battle_type == CommonConstant::MULTI_BATTLE_TYPE::NORMAL;
    parts.normal.SetActive(isNormal);
    parts.title.SetActive(isNormal);
    parts.limited.SetActive(!isNormal);
    parts.timeLimit.SetActive(!isNormal);
    parts.timeLimit->SetText(Format(Markup("<color=#323C46FF>あと {0}</color>"), RemainingTimeText(quest.end_time)));

    // The player's rank may equal the required one; only a lower rank locks the row.
    const bool isLocked = GlobalMemoryData::Player().header.rank < quest.player_rank;
    parts.lock.SetActive(isLocked);
    parts.lockText->SetText(fmt::format("Rank {} 以上のみ挑戦可能", quest.player_rank));
    const Handle<Button> button = GetNode().Get<Button>();
    button->Clicked.Connect(std::move(onSelect));
    // The callback is connected for a locked row too, so this is what keeps it from being chosen.
    button->SetInteractable(!isLocked);
}

} // namespace orvane
