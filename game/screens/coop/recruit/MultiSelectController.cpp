/*
 * Builds the co-op quest list with its two tabs, and the rows in it. Both lists are filled once at
 * creation, and changing the tab only switches which of them is active. Each row sets its own look
 * from its quest record: the cost, the time left and the rank lock. A press on a row goes through
 * the callback given by Fill and comes out as `Chosen` with that row's quest.
 */
#include "game/screens/coop/recruit/MultiSelectController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/RoomLook.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using CommonConstant::MULTI_BATTLE_TYPE;

// In seconds; the longest is 999 days, or 86,313,600 seconds.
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

// Only the first needed item is shown. An empty list hides the block and returns early, since
// front() must not be called on it.
void SetNeedItemDisplay(const RowParts& parts, const std::vector<api::MultiBattleGoods>& needed) {
    parts.ticket.SetActive(!needed.empty());
    if (needed.empty()) return;
    const auto [goodsId, number] = needed.front();
    if (const auto master = MasterContainer::GetGoodsMaster(goodsId))
        ShowSprite(parts.ticketIcon, master->resource_path);
    const int owned = OwnedGoods(goodsId);
    // The needed number stands before the owned one. Needing 3 and owning 1 gives a red "3/1";
    // owning 5 gives a plain "3/5".
    parts.ticketText->SetText(
        Format(Markup(owned < number ? "<color=#FF2929FF>{0}/{1}</color>" : "{0}/{1}"), number, owned));
}

// ShowTab compares the tab group's index with these, so they must match the order of its tabs.
constexpr int normalTab = 0, limitedTab = 1;

struct ListParts {
    Part<Node> content{"Content"};
    Part<Text> emptyText{"EmptyText"};
};

const auto multiSelectCheck = PartsCheck::Of<MultiSelectController::Parts>(Archives::multiTop, "MultiSelect");
const auto listCheck = PartsCheck::Of<ListParts>(Archives::multiTop, "MultiListSheet");

} // namespace

std::string QuestSelectItemController::RemainingTimeText(std::int64_t endTime) {
    const std::int64_t now = AppTime::ServerTime();
    // With 30 seconds left this gives 60, and 7200 stays 7200. An end that is reached or past, or
    // an end time of 0, also gives 60, so the text never shows zero or a negative time.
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

    const bool isNormal = quest.multi_battle_type == MULTI_BATTLE_TYPE::NORMAL;
    parts.normal.SetActive(isNormal);
    parts.title.SetActive(isNormal);
    parts.limited.SetActive(!isNormal);
    parts.timeLimit.SetActive(!isNormal);
    // Written for normal quests too, whose time text has just been hidden.
    parts.timeLimit->SetText(Format(Markup("<color=#323C46FF>あと {0}</color>"), RemainingTimeText(quest.end_time)));

    // An equal rank is enough: a quest for rank 20 is open at 20 and locked at 19.
    const bool isLocked = GlobalMemoryData::Player().header.rank < quest.player_rank;
    parts.lock.SetActive(isLocked);
    parts.lockText->SetText(fmt::format("Rank {} 以上のみ挑戦可能", quest.player_rank));
    const Handle<Button> button = GetNode().Get<Button>();
    button->Clicked.Connect(std::move(onSelect));
    // A locked row stays in the list with its required rank, but its button takes no press, so it
    // can't fire `Chosen`.
    button->SetInteractable(!isLocked);
}

void MultiSelectController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    Fill(*parts.normal, MULTI_BATTLE_TYPE::NORMAL);
    // The number of limited rows decides the first tab, so the list has to be filled before a tab
    // is selected.
    const int firstTab = Fill(*parts.limited, MULTI_BATTLE_TYPE::LIMITED) > 0 ? limitedTab : normalTab;
    // Selected before the handler is connected, so a change signalled here isn't heard; the call
    // to ShowTab at the end shows the first tab exactly once.
    parts.tabs->Select(firstTab);
    parts.tabs->Changed.Connect(this, [this](int index) { ShowTab(index); });
    ShowTab(firstTab);
}

void MultiSelectController::OnEnable() {
    PlayNamed(GetNode(), "TweenIn");
}

int MultiSelectController::Fill(Node& list, int multiBattleType) {
    const auto sheet = BindParts<ListParts>(list);
    int rows = 0;
    for (const api::MultiBattleList& quest : quests) {
        // A quest whose type is neither of the two that OnCreate asks for appears on no tab.
        if (quest.multi_battle_type != multiBattleType) continue;
        Node& row = Instantiate(QuestSelectItemController::templateName, *sheet.content);
        row.SetName(fmt::format("Quest{}", quest.multi_battle_id));
        // The callback keeps its own copy of the quest, so it doesn't lean on the loop's
        // reference.
        row.Add<QuestSelectItemController>().Initialize(quest, {this, [this, quest] { Chosen.Fire(quest); }});
        ++rows;
    }
    sheet.emptyText->SetText(Localization::GetText(Labels::KEY_MULTI_BATTLE_11));
    // Decided for each list on its own, so one tab can show the text while the other has rows.
    sheet.emptyText.SetActive(rows == 0);
    return rows;
}

// The list is made active before its tween starts.
void MultiSelectController::ShowTab(int index) {
    parts.normal.SetActive(index == normalTab);
    parts.limited.SetActive(index == limitedTab);
    PlayNamed(index == normalTab ? *parts.normal : *parts.limited, "TweenIn");
}

} // namespace orvane
