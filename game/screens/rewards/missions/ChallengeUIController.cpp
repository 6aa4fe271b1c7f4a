/*
 * Shows the missions screen with its two tabs, and turns presses into signals for the scene. New
 * data comes in as one shared, unchanging container that replaces the former one. The screen hands
 * it to the tab of the missions under way, or fills the history from it, whichever tab is open;
 * the other catches up when it is opened. Within the first tab, the chosen kind decides which
 * button is lit and whether the missions or the grid of characters are seen. Data has to be set
 * before anything is shown, since the showing methods read it unchecked.
 */
#include "game/screens/rewards/missions/ChallengeUIController.h"

#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/rewards/missions/UserChallengeCheck.h"
#include "game/server/AppTime.h"
#include "game/ui/icon/CharacterIconFrame.h"

#include <cmath>

namespace orvane {
namespace {

using Look = PathConstant::Challenge;
using enum ChallengeType;

const auto challengeListItemCheck = PartsCheck::Of<ChallengeListItem::Parts>(Look::Path, Look::AssetContent);

constexpr float leastGauge = 0.1f; // A mission that has begun shows a sliver.

const auto challengeProgressCheck =
    PartsCheck::Of<ChallengeProgressController::Parts>(Look::Path, Look::AssetUI, "ProgressArea");

// A count of 333 is written out, 334 becomes "333+", and 0 leaves the badge without text.
constexpr int BADGE_MAX_NUM = 333;

struct KindButton {
    ChallengeType kind;
    const char* name;
    Labels label;
};

// `Character` has no button of its own, since it is reached through a cell of the grid.
// ShowKindButton looks buttons up with `at`, which throws for a kind that is not in this table.
constexpr KindButton kindButtonTable[] = {{Normal, "NormalButton", Labels::KEY_CHALLENGE_03},
                                          {Daily, "DailyButton", Labels::KEY_CHALLENGE_04},
                                          {Event, "EventButton", Labels::KEY_CHALLENGE_15},
                                          {CharacterList, "CharacterButton", Labels::KEY_CHALLENGE_16}};

std::string BadgeText(std::int64_t count) {
    if (count > BADGE_MAX_NUM) return fmt::format("{}+", BADGE_MAX_NUM);
    return count < 1 ? "" : std::to_string(count);
}

// Serves missions and characters alike, as IsNew takes either.
bool HasNew(const auto& records) {
    return std::ranges::any_of(records, [](const auto& record) { return UserChallengeCheck::IsNew(record); });
}

const auto challengeUICheck = PartsCheck::Of<ChallengeUIController::Parts>(Look::Path, Look::AssetUI);

// Used only in the texts; the list itself is not cut to this length.
constexpr int historyLength = 50;

} // namespace

void ChallengeListItem::OnCreate() {
    RewardListItem::OnCreate();
    // The gauge is not among the inherited parts, so it is bound here.
    gauge = Part<Slider>(GetNode(), "ProcessGaugeArea");
}

void ChallengeListItem::ShowMission(const api::MasterChallenge& master, const api::MasterRewardChallenge& reward) {
    parts.description->SetText(master.name);
    ShowReward(reward.resource_type, reward.resource_id, reward.name, reward.number);
}

void ChallengeListItem::ShowProgressParts(bool shown) {
    parts.progress.SetActive(shown);
    gauge.SetActive(shown);
}

void ChallengeListItemProgress::Show(const Data& row) {
    const api::UserChallenge& mission = row.record;
    // Read again when the button is pressed, to tell which mission's reward is wanted.
    userChallengeId = mission.user_challenge_id;
    ShowMission(row.master, row.reward);
    parts.newMark.SetActive(UserChallengeCheck::IsNew(mission));
    parts.longDate.SetActive(false);
    parts.shortDate.SetActive(mission.daily_challenge_time > 0);
    if (mission.daily_challenge_time > 0) parts.shortDate->SetText(UserChallengeCheck::GetRemainChallengeTime(mission));

    const bool isAchieved = UserChallengeCheck::IsAchievement(mission);
    parts.button.SetActive(isAchieved);
    ShowProgressParts(!isAchieved);
    // Stays between 1 and 99 once there is progress, so 199 of 200 reads 99% and not 100%.
    const float percent = UserChallengeCheck::ProgressPercent(mission.progress, row.master.norm);
    parts.progressNumber->SetText(fmt::format("{}%", std::lround(percent)));
    gauge->SetValue(percent > 0 ? std::max(percent / 100, leastGauge) : 0);
}

void ChallengeListItemHistory::Show(const Data& row) {
    ShowMission(row.master, row.reward);
    ShowProgressParts(false);
    parts.shortDate.SetActive(false);
    parts.button.SetActive(false);

    // One flag for both the date and the label: the day of receiving, or else the day on which the
    // mission was cleared.
    const bool isReceived = row.record.received_flag == 1;
    const std::int64_t time = isReceived ? row.record.received_time : row.record.clear_time;
    parts.longDate->SetText(
        Format(Localization::GetText(isReceived ? Labels::KEY_CHALLENGE_11 : Labels::KEY_CHALLENGE_12),
               AppTime::GetLocalDateString(time)));
}

void ChallengeProgressController::SetData(Shared<const ChallengeDataContainer> missions) {
    data = std::move(missions);
    // Looked up in the new data, as the character may have gone from it. The result matters only
    // while the kind is `Character`; for the others it is ignored.
    const api::UserCharacterChallenge* character = data->GetUserChallengeCharacter(characterId);
    const bool hasMissions = character && !character->user_challenge.empty();
    Show(kind == Character && !hasMissions ? CharacterList : kind);
}

void ChallengeProgressController::Show(ChallengeType wanted) {
    // Set first, because the buttons and the lists below all go by it.
    kind = wanted;
    ShowKindButtons();
    parts.listArea.SetActive(kind != CharacterList);
    parts.characterArea.SetActive(kind == CharacterList);
    if (kind == CharacterList)
        ShowCharacters();
    else
        ShowMissions();
}

void ChallengeProgressController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    for (const auto& [buttonKind, name, label] : kindButtonTable) {
        const Part<Button>& button = kindButtons[buttonKind] = Part<Button>(GetNode(), name);
        // The button has two looks, each with its own label. "Front" covers the lit one and is
        // hidden while the button's kind is shown.
        for (const char* look : {"Text", "Front/Text"})
            Part<Text>(button.GetNode(), look)->SetText(Localization::GetText(label));
        button->Clicked.Connect(this, [this, buttonKind] { Show(buttonKind); });
    }
    parts.all->Clicked.Connect(this, [this] { OnClickReceiveAll(); });
    list = RowList<ChallengeListItemProgress>::Create(
        *parts.listArea, Look::AssetContent, Localization::GetText(Labels::KEY_CHALLENGE_17),
        {this, [this](ChallengeListItemProgress& row) { SetUpRow(row); }});
}

void ChallengeProgressController::ShowKindButtons() {
    for (const ChallengeType category : {Normal, Daily, Event}) {
        const std::vector<api::UserChallenge> missions = data->GetUserChallenge(std::to_underlying(category));
        ShowKindButton(category, HasNew(missions), UserChallengeCheck::CountAchieved(missions));
    }
    std::int64_t achieved = 0;
    // Sums the counts that come with the characters: 2 for one and 3 for another put 5 on the
    // badge.
    for (const auto& character : data->GetUserChallengeCharacterAll()) achieved += character.clear_count;
    ShowKindButton(CharacterList, HasNew(data->GetUserChallengeCharacterAll()), achieved);
}

// Over one character's missions the characters' button is lit and yet works: it leads back to the list.
void ChallengeProgressController::ShowKindButton(ChallengeType buttonKind, bool isNew, std::int64_t achieved) {
    Button& button = *kindButtons.at(buttonKind);
    const bool isLit = buttonKind == (kind == Character ? CharacterList : kind);
    Part<Node>(button.GetNode(), "Front").SetActive(!isLit);
    Part<Node>(button.GetNode(), "NewImage").SetActive(isNew);
    button.SetInteractable(buttonKind != kind);
    button.SetBadgeText(BadgeText(achieved));
}

void ChallengeProgressController::ShowMissions() {
    using Row = ChallengeListItemProgress::Data;
    // For `Character` the id has to be in the data, as the result is not checked for null. SetData
    // sees to that for new data, and the cells of the grid are made from the data itself. The rows
    // hold copies, so the temporary list may go after this call.
    list->Show(Row::ListOf(kind == Character ? data->GetUserChallengeCharacter(characterId)->user_challenge
                                             : data->GetUserChallenge(std::to_underlying(kind)),
                           *data));
    // Goes by the rows and not by the records, so an achieved mission that was left out for want
    // of a master does not enable the button.
    parts.all->SetInteractable(std::ranges::any_of(list->Rows(), UserChallengeCheck::IsAchievement, &Row::record));
}

void ChallengeProgressController::ShowCharacters() {
    // `CharacterList` is 5, which is no category of missions, so there would be nothing valid to
    // ask for.
    parts.all->SetInteractable(false);
    // The old cells have to go first, since the count at the end decides whether the note of an
    // empty grid is shown.
    parts.characterGrid->DestroyChildren();
    for (const api::UserCharacterChallenge& character : data->GetUserChallengeCharacterAll()) {
        const auto master = MasterContainer::GetCharacterMaster(character.character_id);
        if (!master) continue;
        Node& cell = Instantiate("ChallengeCharacterCell", *parts.characterGrid);
        cell.SetName(fmt::format("Character_{}", character.character_id));
        Part<Text>(cell, "Name")->SetText(master->name);
        auto& icon = CharacterIconFrame::Create(*Part<Node>(cell, "IconHolder"));
        icon.Initialize(CharacterData(master));
        icon.GetNode().Get<CommonIconFrameCharacter>()->SetBadge(
            UserChallengeCheck::GetCharacterAchievementCount(character));
        // Keeps the id and not the record, which belongs to data that a later answer replaces. The
        // id is stored before Show, which looks the character up by it.
        cell.Get<Button>()->Clicked.Connect(this, [this, id = character.character_id] {
            characterId = id;
            Show(Character);
        });
    }
    // Counts cells, not characters, so the note also appears when no character has a master.
    parts.noCharacters.SetActive(parts.characterGrid->ChildCount() == 0);
}

void ChallengeProgressController::SetUpRow(ChallengeListItemProgress& row) {
    // The id is read at the press and not here, so it is that of the mission the row shows at that
    // moment.
    row.SetOnClick({this, [this, row = Handle(row)](WindowListItemBase&) {
                        ReceivePressed.Fire({.user_challenge_id = row->UserChallengeId()});
                    }});
}

void ChallengeProgressController::OnClickReceiveAll() {
    if (kind == Character)
        ReceivePressed.Fire({.character_id = characterId});
    else
        ReceivePressed.Fire({.category = std::to_underlying(kind)});
}

void ChallengeUIController::SetData(ChallengeDataContainer missions) {
    // The progress tab may still hold the former container while the history is open. Shared
    // ownership keeps that one alive until Show hands over the new one.
    data = MakeShared<ChallengeDataContainer>(std::move(missions));
    Show();
}

bool ChallengeUIController::StepBack() {
    // False tells the scene that the step back was not used up here, and it then leaves.
    if (mode != Mode::Progress || progress->CurrentChallenge() != ChallengeType::Character) return false;
    progress->Show(ChallengeType::CharacterList);
    return true;
}

void ChallengeUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    progress = parts.progressArea->Add<ChallengeProgressController>();
    history =
        RowList<ChallengeListItemHistory>::Create(*parts.historyList, Look::AssetContent, "受け取り履歴はありません。");
    parts.historyNote->SetText(Format(Localization::GetText(Labels::KEY_CHALLENGE_10), historyLength));
    parts.tabs->Changed.Connect(this, [this](int index) {
        // The tabs' index is taken as the mode, so their order has to match that of `Mode`.
        mode = Mode(index);
        Show();
    });
}

void ChallengeUIController::Show() {
    parts.progressArea.SetActive(mode == Mode::Progress);
    parts.historyArea.SetActive(mode == Mode::History);
    if (mode == Mode::Progress) return progress->SetData(data);

    history->Show(ChallengeListItemHistory::Data::ListOf(data->GetUserChallengeHistory(), *data));
    // Counts the rows shown, so records left out for want of a master or reward are not in the
    // number.
    parts.historyCount->SetText(
        Format(Localization::GetText(Labels::KEY_CHALLENGE_09), history->Rows().size(), historyLength));
}

} // namespace orvane
