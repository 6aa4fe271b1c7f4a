/*
 * Fills the map's menu from the shared data of the current run and maps its buttons to answers.
 * Three of the buttons answer directly, while recovery first runs a coroutine that checks the
 * player's quartz and asks for consent. Until that coroutine agrees, the menu stays open behind
 * its questions. The parties, missions and helper are read once, when the dialog is initialised.
 */
#include "game/screens/quest/map/dialogs/QuestMapPartyDialog.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/map/dialogs/QuartzOffer.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyContent.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyMission.h"
#include "game/screens/quest/map/dialogs/QuestMapRentalUnit.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

namespace {

// Used by both the parts check and `Create`, so that the template checked is the one opened.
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

} // namespace

QuestMapPartyDialog& QuestMapPartyDialog::Create() {
    return OpenDialog<QuestMapPartyDialog>(partyTemplate, DialogSizeType::LARGE);
}

void QuestMapPartyDialog::Initialize() {
    const auto parts = BindParts<MenuParts>(Front());
    SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_09));
    SetAnswerButton(*parts.retire, retire);
    SetAnswerButton(*parts.options, options);
    SetAnswerButton(*parts.resume, DialogAnswer::Ok);
    // Not an answer button: a tap must not close the menu before the price has been checked and
    // agreed to.
    SetButtonEvent(*parts.recovery, {this, [this] { Start(OfferRecovery()); }});

    const bool isQuest = MapShareData::IsQuestMap();
    // Recovery needs at least one party that is out. Outside a quest the button is hidden
    // altogether, so this matters only there.
    parts.recovery->SetInteractable(MapPartyData::GetSortieCount() > 0);
    parts.recovery.SetActive(isQuest);
    parts.pvp.SetActive(!isQuest);
    // Off by default, which is what a map without missions keeps. In a quest,
    // `QuestMapPartyMission::Initialize` sets the node's visibility again and shows it if the list
    // has an entry.
    parts.missions.SetActive(false);
    if (isQuest) parts.missions->Add<QuestMapPartyMission>().Initialize(MapShareData::GetUserQuestMissionList());

    const auto parties = MapPartyData::GetMapSortiePartyList(GlobalMemoryData::Player().userId);
    QuestMapPartyContent::LayOutRun(*parts.card, parties);
    // With no party out, `LayOutRun` hides the model and adds no copies, so this node fills the
    // gap.
    parts.noParty.SetActive(parties.empty());

    const Shared<api::HelperUserCharacter> helper = MapPartyData::GetQuestHelper();
    parts.helperArea.SetActive(bool(helper));
    parts.helperArea->MoveToFront();
    if (helper) parts.helper->Add<QuestMapRentalUnit>().Initialize(*helper);
}

Routine QuestMapPartyDialog::OfferRecovery() {
    constexpr int price = CommonConstant::BATTLE_CONTINUE_PRICE;
    // Too little quartz ends here without an answer, even after a purchase: the menu is still open
    // and the player taps recovery again. The comparison is strict, so a player with exactly
    // `price` goes on to the question.
    if (GlobalMemoryData::Player().TotalQuartz() < price) co_return co_await OfferQuartz(Labels::KEY_ROUTE_MAP_23);

    const DialogQuestion question{.title = Localization::GetText(Labels::KEY_ROUTE_MAP_23),
                                  .text = Format(Localization::GetText(Labels::KEY_ROUTE_MAP_24), price),
                                  .yes = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_02),
                                  .no = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_01),
                                  .size = DialogSizeType::MEDIUM};
    // Only a yes closes the menu, with `recovery` as its answer. The quartz is not taken here.
    if (co_await Ask(question)) FadeOut(recovery);
}

} // namespace orvane
