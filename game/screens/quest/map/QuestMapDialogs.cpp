/*
 * Shows the menu, sortie and continue dialogs of the quest map and turns the player's answers into
 * a party number or a `Decision`, which the caller carries out. The menu and the sortie dialog
 * read parties and helper from `MapPartyData` as they open, so each opening shows the state of
 * that moment. `ShowMenuDialog` opens the menu again and again until an answer leads back to the
 * map, to a recovery or to retiring. The menu checks the quartz for a recovery itself, while after
 * a defeat `AskToContinue` is given the means to offer more.
 */
#include "game/screens/quest/map/QuestMapDialogs.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/battle/hud/dialogs/BattleContinueDialog.h"
#include "game/battle/hud/dialogs/BattleMenuDialog.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/map/QuestMapPartyContent.h"
#include "game/server/records/ProgressRecords.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

namespace {

// Gives the recovery questions the same two buttons and size; title and text are all that differ.
DialogQuestion AboutRecovery(Labels title, Caption text) {
    return {.title = Localization::GetText(title),
            .text = std::move(text),
            .yes = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_02),
            .no = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_01),
            .size = DialogSizeType::MEDIUM};
}

Task<> OfferQuartzInMenu() {
    return OfferQuartz(AboutRecovery(Labels::KEY_ROUTE_MAP_23, Localization::GetText(Labels::KEY_ROUTE_MAP_52)));
}

// Differs from the offer in the menu by its title alone.
Task<> OfferQuartzAfterDefeat() {
    return OfferQuartz(AboutRecovery(Labels::KEY_ROUTE_MAP_26, Localization::GetText(Labels::KEY_ROUTE_MAP_52)));
}

// The first three of a quest's missions, each with a star that is lit once it is done. Without any it is hidden.
class QuestMapPartyMission : public Component {
public:
    void Initialize(std::span<const api::UserQuestMission> missions);
};

constexpr std::size_t slotCount = 3;

struct SlotParts {
    Part<Node> done{"Clear/On"};
    Part<Node> open{"Clear/Off"};
    Part<Text> description{"DescriptionText"};
};

const auto questMapPartyMissionCheck = PartsCheck::Of<SlotParts>(Archives::questMap, "QuestMapMission");

void QuestMapPartyMission::Initialize(std::span<const api::UserQuestMission> missions) {
    GetNode().SetActive(!missions.empty());
    // The nodes count from 1: with five missions, indexes 0 to 2 fill `Mission1` to `Mission3` and
    // the last two are left out.
    for (std::size_t index = 0; index < std::min(missions.size(), slotCount); ++index) {
        const Part<Node> slot(GetNode(), fmt::format("Mission{}", index + 1));
        const auto master = MasterContainer::GetQuestMissionMaster(missions[index].quest_mission_id);
        slot.SetActive(bool(master));
        if (!master) continue;

        const auto parts = BindParts<SlotParts>(*slot);
        const bool isDone = missions[index].clear_flag > 0;
        parts.done.SetActive(isDone);
        parts.open.SetActive(!isDone);
        parts.description->SetText(master->name);
    }
}

// The menu of a map: the parties that are out, the helper, and the quest's missions. It only collects the player's
// wish. A recovery has been agreed to, and can be paid for, by the time it is the answer.
class QuestMapPartyDialog : public CommonDialogBase {
public:
    // Any other answer goes back to the map.
    static constexpr DialogAnswer retire = DialogAnswer::No;
    static constexpr DialogAnswer recovery = DialogAnswer::Yes;
    static constexpr DialogAnswer options = DialogAnswer::Other;

    static QuestMapPartyDialog& Create();

private:
    void Initialize() override;
    Routine OfferRecovery();
};

constexpr char partyTemplate[] = "QuestMapPartyDialog";

struct MenuParts {
    Part<Button> retire{"RetireButton"};
    Part<Button> resume{"ResumeButton"};
    Part<Button> recovery{"RecoveryButton"};
    Part<Button> options{"OptionButton"};
    Part<Node> missions{"QuestMission"};
    Part<Node> pvp{"Pvp"};
    Part<Node> card{"PartyContent"};
    Part<Node> noParty{"EmptyParty"};
    Part<Node> helperArea{"RentalUnitArea"};
    Part<Node> helper{"RentalUnitContent"};
};

const auto questMapPartyDialogCheck = PartsCheck::Of<MenuParts>(Archives::questMap, partyTemplate);

QuestMapPartyDialog& QuestMapPartyDialog::Create() {
    return OpenDialog<QuestMapPartyDialog>(partyTemplate, DialogSizeType::LARGE);
}

void QuestMapPartyDialog::Initialize() {
    const auto parts = BindParts<MenuParts>(Front());
    SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_09));
    SetAnswerButton(*parts.retire, retire);
    SetAnswerButton(*parts.options, options);
    SetAnswerButton(*parts.resume, DialogAnswer::Ok);
    // Recovery is no plain answer button: a question comes first, and the menu stays open unless
    // it is accepted.
    SetButtonEvent(*parts.recovery, {this, [this] { Start(OfferRecovery()); }});

    const bool isQuest = MapShareData::IsQuestMap();
    // With no party out there is nobody to recover, and outside a quest map the button is not
    // shown at all.
    parts.recovery->SetInteractable(MapPartyData::GetSortieCount() > 0);
    parts.recovery.SetActive(isQuest);
    parts.pvp.SetActive(!isQuest);
    // Off by default, because `QuestMapPartyMission` switches it on when there are missions, and
    // outside a quest map that component is not added.
    parts.missions.SetActive(false);
    if (isQuest) parts.missions->Add<QuestMapPartyMission>().Initialize(MapShareData::GetUserQuestMissionList());

    // The parties that are out are laid out here, unlike in the sortie dialog, which lays out all
    // own parties.
    const auto parties = MapPartyData::GetMapSortiePartyList(GlobalMemoryData::Player().userId);
    QuestMapPartyContent::LayOutRun(*parts.card, parties);
    parts.noParty.SetActive(parties.empty());

    const Shared<api::HelperUserCharacter> helper = MapPartyData::GetQuestHelper();
    parts.helperArea.SetActive(bool(helper));
    parts.helperArea->MoveToFront();
    if (helper) parts.helper->Add<QuestMapRentalUnit>().Initialize(*helper);
}

Routine QuestMapPartyDialog::OfferRecovery() {
    constexpr int price = CommonConstant::BATTLE_CONTINUE_PRICE;
    // Having exactly the price is enough. A player with less is offered quartz instead, and this
    // does not close the menu, so the recovery button has to be tapped once more afterwards.
    if (GlobalMemoryData::Player().TotalQuartz() < price) co_return co_await OfferQuartzInMenu();

    const Markup offer = Format(Localization::GetText(Labels::KEY_ROUTE_MAP_24), price);
    // Nothing is paid here; a refusal leaves the menu as it was.
    if (co_await Ask(AboutRecovery(Labels::KEY_ROUTE_MAP_23, offer))) FadeOut(recovery);
}

// Asks for the number of the party that is to be sent out: one page for each that the player has brought, above the
// helper. One that is out already cannot be chosen.
class QuestMapSortieDialog : public ChoiceDialog<int> {
public:
    static QuestMapSortieDialog& Create();

private:
    void Initialize() override;
    void UpdateSortieButton(int page);
    void OnClickSortieYes();

    Handle<PagedStrip> pager;
    Handle<Button> sortieButton;
};

constexpr char sortieTemplate[] = "QuestMapSortieDialog";

struct SortieParts {
    Part<Button> yes{"YesButton"};
    Part<Button> no{"NoButton"};
    Part<PagedStrip> pager{"FlickPanel"};
    Part<Node> card{"PartyContent"};
    Part<Node> helper{"RentalUnitContent"};
    Part<Node> noHelper{"RentalUnitEmptyContent"};
};

const auto questMapSortieDialogCheck = PartsCheck::Of<SortieParts>(Archives::questMap, sortieTemplate);

const std::vector<api::SortieParty>& OwnParties() {
    return MapPartyData::GetUserPartyList(GlobalMemoryData::Player().userId);
}

QuestMapSortieDialog& QuestMapSortieDialog::Create() {
    return OpenDialog<QuestMapSortieDialog>(sortieTemplate, DialogSizeType::LARGE);
}

void QuestMapSortieDialog::Initialize() {
    const auto parts = BindParts<SortieParts>(Front());
    SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_28));
    SetAnswerButton(*parts.no, DialogAnswer::No);
    SetButtonEvent(*parts.yes, {this, [this] { OnClickSortieYes(); }});
    sortieButton = *parts.yes;

    QuestMapPartyContent::LayOutRun(*parts.card, OwnParties());
    pager = *parts.pager;
    // Pages and the button check count along the same list, so page 1 stands for
    // `OwnParties()[1]`.
    pager->SetPages(static_cast<int>(OwnParties().size()));
    pager->Turned.Connect(this, [this](int page) { UpdateSortieButton(page); });
    UpdateSortieButton(pager->CurrentPage());

    const Shared<api::HelperUserCharacter> helper = MapPartyData::GetQuestHelper();
    parts.helper.SetActive(bool(helper));
    parts.noHelper.SetActive(!helper);
    if (helper) parts.helper->Add<QuestMapRentalUnit>().Initialize(*helper);
}

void QuestMapSortieDialog::UpdateSortieButton(int page) {
    // The bounds come first: without parties, page 0 would already be out of range of the empty
    // list. `&&` stops there and the button stays off.
    sortieButton->SetInteractable(page < std::ssize(OwnParties()) && !OwnParties()[page].sortie_flag);
}

void QuestMapSortieDialog::OnClickSortieYes() {
    // During a slide the page in view is not settled, so the tap is dropped rather than sending
    // out the wrong party.
    if (pager->IsSliding()) return;
    // A page is an index, not a party number, and the caller expects the number.
    Decide(MapPartyData::GetPartyNoFromIndex(GlobalMemoryData::Player().userId, pager->CurrentPage()));
    ReportToInitialTutorial(Tutorial::Step::QuestMapPartySortieButtonTap);
}

} // namespace

namespace QuestMapDialogs {

Task<std::optional<int>> ShowSortieDialog() {
    // The dialog is made before the report, so the tutorial hears of it when it exists. This
    // function is no coroutine: the report goes out at the call and does not wait for the choice.
    Task<std::optional<int>> choice = QuestMapSortieDialog::Create().Choose();
    ReportToInitialTutorial(Tutorial::Step::QuestMapShowPartySortieDialog);
    return choice;
}

// A player who thinks better of retiring, or who comes back from the options, gets the menu again.
Task<Decision> ShowMenuDialog() {
    using Page = BattleMenuDialog::Choice;
    for (;;) {
        // Each round creates a new menu, since the last one closed with its answer.
        const DialogAnswer answer = co_await QuestMapPartyDialog::Create().Answer();
        if (answer == QuestMapPartyDialog::retire) {
            if (co_await AskToRetire()) co_return Decision::Retire;
        } else if (answer == QuestMapPartyDialog::options) {
            Task<Page> options = CommonVolumeDialog::Create().Choose({Page::PartyInfo, Page::Resume});
            // From the options only `Resume` ends the loop; any other choice, such as `PartyInfo`,
            // opens the menu again.
            if (co_await options == Page::Resume) co_return Decision::Resume;
        } else {
            co_return answer == QuestMapPartyDialog::recovery ? Decision::Recovery : Decision::Resume;
        }
    }
}

Task<Decision> ShowContinueConfirm() {
    // The two functions are passed, not called, so quartz or retiring comes up only if
    // `AskToContinue` uses them.
    const bool goesOn =
        co_await AskToContinue(MapShareData::GetTreasureBoxList(), &AskToRetire, &OfferQuartzAfterDefeat);
    // `Decision::Resume` is not possible here: a defeat ends in a recovery or in retiring.
    co_return goesOn ? Decision::Recovery : Decision::Retire;
}

} // namespace QuestMapDialogs

} // namespace orvane
