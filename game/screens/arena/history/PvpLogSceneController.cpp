/*
 * Shows the player's arena history and opens the record of a chosen row. StartUp requests both
 * lists, loads the icons they need, builds the panel and listens to its signal before the screen
 * is uncovered. The panel itself sends no requests: it reports a record's id and side through
 * Opened, and the scene answers with OpenRecord. That fetches the details, puts them into
 * PvpRecordMapShareData and only then changes to the map scene, which reads them from there.
 */
#include "engine/base/Signal.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/screens/quest/map/QuestMapPartyContent.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/records/PvpRecords.h"
#include "game/server/requests/PvpRequests.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using CommonConstant::BATTLE_RESULT;
using CommonConstant::YELL_TYPE;

constexpr char historyRowTemplate[] = "PvpBattleResultElement";

struct PvpBattleResultElement {
    void Show(const api::PvpRecord& record) const {
        name->SetText(record.user_name);
        level->SetText(std::to_string(record.user_level));
        age->SetText(AppTime::GetBeforeTimeString(record.play_time));
        const bool isWin = record.battle_result == BATTLE_RESULT::WIN;
        // A result that is neither a win nor a loss leaves the outcome node as the template has
        // it.
        if (isWin || record.battle_result == BATTLE_RESULT::LOSE) ShowOutcome(*outcome, isWin);
        QuestMapPartyUnit::ShowCharacter(CommonIconFrameCharacter::Create(*icon), record.character_id,
                                         CommonIconFrameCharacter::Role::None);
        // Only the first yell of a record counts. The test for an empty list must come first, as
        // front() may not be called on one.
        const int yell = record.yell_point_list.empty() ? 0 : record.yell_point_list.front().yell_type;
        nice.SetActive(yell == YELL_TYPE::NICE);
        strong.SetActive(yell == YELL_TYPE::STRONG);
    }

    Part<Text> name{"PlayerName"};
    Part<Text> level{"LevelText"};
    Part<Text> age{"Time"};
    Part<Node> outcome{"Outcome"};
    Part<Node> icon{"CharIconBase"};
    Part<Node> nice{"Yell_nice"};
    Part<Node> strong{"Yell_st"};
    Part<Button> open{"LogMapButton"};
};

const auto pvpLogHistoryRowCheck = PartsCheck::Of<PvpBattleResultElement>(Archives::pvpLogMap, historyRowTemplate);

// The two lists of the history behind their tabs, the attacks first. The other players' icons must be loaded.
class PvpLogHistoryController : public Component {
public:
    using Records = std::vector<api::PvpRecord>;

    // With the record's id, and whether it is of an attack.
    Signal<const std::string&, bool> Opened;

    // Takes both lists over as its own, because the rows are rebuilt from them at every tab
    // change, long after the routine that received them has ended.
    PvpLogHistoryController(Records offense, Records defense)
        : offenseList(std::move(offense)), defenseList(std::move(defense)) {}

    // The first tab, index 0, holds the attacks. The content is made once by hand here, so the
    // list is there before any tab has changed.
    void OnCreate() override {
        parts = BindParts<Parts>(GetNode());
        parts.tabs->Changed.Connect(this, [this](int tab) { MakeContent(tab == 0); });
        MakeContent(true);
    }

    struct Parts {
        Part<CommonTabGroupController> tabs{"Tabs"};
        Part<ScrollArea> list{"Bg/Scroll View"};
        Part<Node> content{"Content"};
        Part<Node> noneLog{"NoneLog"};
    };

private:
    // Rebuilds the rows from one of the two stored lists. For an empty list the loop adds nothing
    // and the "NoneLog" node is shown instead.
    void MakeContent(bool isOffense) {
        const Records& records = isOffense ? offenseList : defenseList;
        parts.content->DestroyChildren();
        parts.content->SetPosition({});
        // Without this, a list still gliding from a swipe would carry the new rows away from the
        // top that was just set.
        parts.list->StopMovement();
        parts.noneLog.SetActive(records.empty());
        for (const api::PvpRecord& record : records) {
            const auto row = BindParts<PvpBattleResultElement>(Instantiate(historyRowTemplate, *parts.content));
            row.Show(record);
            // The id and the side are copied into the handler, so a click needs neither the row's
            // local parts nor the loop's reference to the record.
            row.open->Clicked.Connect(this,
                                      [this, id = record.pvp_record_id, isOffense] { Opened.Fire(id, isOffense); });
        }
    }

    Records offenseList;
    Records defenseList;
    Parts parts;
};

const auto pvpLogHistoryCheck = PartsCheck::Of<PvpLogHistoryController::Parts>(Archives::pvpLogMap, "BattleHistory");

// The history of the arena: the player's latest attacks and defences, asked for anew at every visit. A row leads to
// its record's map.
class PvpLogSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Routine OpenRecord(std::string recordId, bool isOffense);

    Handle<Node> canvas;
    LoadedAssets assets;
};

const auto pvpLogSceneElement = ElementType::Behaviour<PvpLogSceneController>("PvpLogSceneController");

} // namespace

void PvpLogSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

// After a refusal both lists are empty.
Routine PvpLogSceneController::StartUp() {
    // Held from the request until the panel has played in, so no row can be opened on a half-built
    // screen.
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "PvpLog");
    // The callback passed along with the request sets the player's count of defence records to 0.
    const auto answer = co_await Send(api::PvpGetHistoryRequest{},
                                      [](const auto&) { GlobalMemoryData::Player().SetDefenseRecordCount(0); });
    // Without an answer a default response stands in, so the steps below need no second path: no
    // icons are added and the panel shows its "NoneLog" node.
    const auto history = answer ? std::move(*answer) : api::PvpGetHistoryRequest::ResponseParam();

    std::vector<std::string> archives{Archives::pvpLogMap, PathConstant::Common::UI::IconFrame::Path};
    // Gathers the icons of both lists, not just the visible one, since changing the tab builds
    // rows without another wait. A character that occurs in several records is named as often.
    for (const auto* records : {&history.pvp_offense_record_list, &history.pvp_defense_record_list})
        for (const api::PvpRecord& record : *records)
            archives.push_back(UserContainer::GetCharacterKeyIcon(record.character_id));
    // Must finish before anything is instantiated, as the row and panel templates belong to the
    // arena log's archive. The member keeps the assets beyond this routine.
    assets = co_await AppAssetManager::Load(std::move(archives));

    Instantiate("UI_BG", *canvas);
    const Handle<PvpLogHistoryController> panel =
        Instantiate("BattleHistory", *canvas)
            .Add<PvpLogHistoryController>(history.pvp_offense_record_list, history.pvp_defense_record_list);
    // Connected before the screen is uncovered and while input is still held, so no opened row
    // goes unheard.
    panel->Opened.Connect(this, [this](const std::string& id, bool isOffense) { Start(OpenRecord(id, isOffense)); });
    co_await UncoverScreen();
    co_await PlayNamed(panel->GetNode(), "In");
}

// The id is taken by value because the routine outlives the call that starts it: a reference from
// the signal could be gone after the first wait.
Routine PvpLogSceneController::OpenRecord(std::string recordId, bool isOffense) {
    // Keeps a second row from being opened while the first record is still being fetched.
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(api::PvpGetRecordDetailRequest{{recordId}}));
    // Without an answer the history stays on screen and the record stored before is left as it
    // was; the hold ends with the routine.
    if (!answer) co_return;
    // The request got a copy of the id, so it is still whole here. The side is stored along with
    // it, as the detail screens need it to tell which player attacked.
    PvpRecordMapShareData::SetRecordMap(std::move(answer->pvp_record_detail), recordId, isOffense);
    ChangeScene(SceneFlow::Trigger::PvpLogMap);
}

} // namespace orvane
