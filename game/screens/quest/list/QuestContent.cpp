/*
 * Shows one quest as a row: costs, mission stars, progress mark and, for timed quests, a header
 * with either the time left or a lock. OnCreate binds the parts, fills what all the lists share,
 * and then calls InitContent, where a derived row adds its own through SetQuestType, SetExpiration
 * or SetLock. Presses and holds leave as signals. The player's record can be replaced after a
 * purchase, while the master row stays the same for the row's whole life.
 */
#include "game/screens/quest/list/QuestContent.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/text/TimeLeft.h"
#include "game/framework/input/PointerHandler.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using CommonConstant::QUEST_TYPE;
using PathConstant::Quest;

struct TimedParts {
    Part<Node> event{"LimitedEvent"};
    Part<Node> daily{"DailyEvent"};
    Part<Node> timeLimit{"TimeLimit"};
    Part<Text> timeLimitTitle{"TimeLimit/TitleLabelText"};
    Part<Text> timeLeft{"LimitTimeText"};
    Part<Node> lock{"Lock"};
    Part<Text> price{"CoinText"};
};

// The timed parts are checked against the event template only, so SetQuestType, SetExpiration and
// SetLock are for rows made from that one.
const auto questContentChecks = {PartsCheck::Of<QuestContent::Parts>(Quest::Path, Quest::AssetMain),
                                 PartsCheck::Of<QuestContent::Parts>(Quest::Path, Quest::AssetEventTime),
                                 PartsCheck::Of<TimedParts>(Quest::Path, Quest::AssetEventTime)};

Markup Fill(Labels label, int number) {
    return Format(Localization::GetText(label), number);
}

} // namespace

// The lookup reads `info`, because `quest` has already been moved from. This needs `info` to be
// declared before `master`, since members are initialised in the order of their declaration.
QuestContent::QuestContent(api::UserQuest quest)
    : info(std::move(quest)), master(MasterContainer::GetQuestMaster(info.quest_id)) {}

int QuestContent::Difficulty() const {
    return master->difficulty;
}

void QuestContent::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.parties->SetText(Fill(Labels::KEY_QUESTSELECTOR_04, master->attackable_party));
    parts.stamina->SetText(Fill(Labels::KEY_QUESTSELECTOR_05, master->stamina));
    // Whole seconds, with the rest cut off: 2500 ms is shown as 2.
    parts.invincible->SetText(Fill(Labels::KEY_QUESTSELECTOR_05, master->invincible_millisecond / 1000));
    SetMission();
    SetMark();
    parts.treasure.SetActive(info.rarity != 0);
    // Runs after the shared parts are filled, so a derived row can rely on them and change what
    // was set above.
    InitContent();
    BindEvents();
}

void QuestContent::SetMission() {
    const std::vector<api::UserQuestMission>& missions = info.user_quest_mission;
    parts.missions.SetActive(!missions.empty());
    for (int slot = 0; slot < missionSlots; ++slot) {
        const Part<Node> star(GetNode(), fmt::format("MissionClear_{}", slot));
        // A template may have fewer stars than slots; a missing one is passed over.
        if (!star) continue;
        const bool isUsed = slot < std::ssize(missions);
        star->Parent()->SetActive(isUsed);
        // `isUsed` is tested first, which keeps the index inside the list. With two missions, slot
        // 2 is not read, and its star is hidden along with the parent node.
        star.SetActive(isUsed && missions[slot].clear_flag > 0);
    }
}

void QuestContent::SetMark() {
    const bool isNew = info.play_count < 1;
    const bool isCleared = !isNew && info.clear_flag >= 1;
    // The number of missions with flag 0, turned into a bool. A quest without missions lacks none,
    // so clearing it once is enough for the complete mark.
    const bool lacksAMission = std::ranges::count(info.user_quest_mission, 0, &api::UserQuestMission::clear_flag);
    // At most one of the three marks shows. A cleared quest with mission flags 1, 0, 1 gets the
    // clear mark, with 1, 1, 1 the complete mark; one that was played but not cleared gets none.
    parts.newMark.SetActive(isNew);
    parts.clearMark.SetActive(isCleared && lacksAMission);
    parts.completeMark.SetActive(isCleared && !lacksAMission);
}

void QuestContent::BindEvents() {
    using enum PointerHandler::PointerEvent;
    GetNode().GetOrAdd<Button>().Clicked.Connect(this, [this] { Clicked.Fire(); });
    auto& stars = parts.missions->GetOrAdd<PointerHandler>();
    stars.AddEventListener(OnHold, {this, [this](Vec2) { MissionsHeld.Fire(); }});
    stars.AddEventListener(OnUp, {this, [this](Vec2) { MissionsReleased.Fire(); }});
}

void QuestContent::SetQuestType() {
    const auto timed = BindParts<TimedParts>(GetNode());
    // The picture comes from the archive in the master row's `resource_path`, which must be loaded
    // by now.
    const auto show = [this](const Part<Node>& header) {
        header.SetActive(true);
        ShowSprite(Part<Image>(*header, "HeaderImage"),
                   AppAssetManager::GetAsset<Sprite>(master->resource_path, master->file_name));
    };
    // A quest of another type gets no header from this method.
    if (master->quest_type == QUEST_TYPE::EVENT) {
        show(timed.event);
    } else if (master->quest_type == QUEST_TYPE::WEEK) {
        show(timed.daily);
        // The day is part of the node's name: a `dayofweek` of 3 switches on "Day_3" inside the
        // daily header.
        Part<Node>(*timed.daily, fmt::format("Day_{}", master->dayofweek)).SetActive(true);
    } else if (master->quest_type == QUEST_TYPE::TIME_LIMIT) {
        show(timed.timeLimit);
        timed.timeLimitTitle->SetText(master->quest_header);
    }
}

void QuestContent::SetExpiration() {
    const auto timed = BindParts<TimedParts>(GetNode());
    timed.timeLeft->SetText(RemainTime(info.expiration_limit_sec));
    timed.timeLeft.SetActive(true);
    timed.lock.SetActive(false);
}

// The counterpart of SetExpiration: each shows its own part and hides the other's, so the time
// left and the lock do not appear together.
void QuestContent::SetLock(const Markup& price) {
    const auto timed = BindParts<TimedParts>(GetNode());
    timed.timeLeft.SetActive(false);
    timed.price->SetText(price);
    timed.lock.SetActive(true);
}

void QuestContent::SetBuyTimeLimitQuest(api::UserQuest quest) {
    // Replaced first, because SetExpiration reads the new limit from it. The master row is not
    // looked up again, so the record must belong to the same quest.
    info = std::move(quest);
    SetExpiration();
    // Fired last, so listeners find the new record in Info() and the lock already gone.
    Bought.Fire();
}

Markup QuestContent::RemainTime(int expirationLimitSec) {
    // One second is taken off before the unit is chosen: exactly two days, 172800 s, goes in as
    // 172799, just below that boundary.
    return TimeLeftText(expirationLimitSec - 1.0,
                        {Labels::KEY_QUESTSELECTOR_08, Labels::KEY_QUESTSELECTOR_09, Labels::KEY_QUESTSELECTOR_10});
}

} // namespace orvane
