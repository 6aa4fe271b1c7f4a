/*
 * Runs the arena's top screen from the first request to the start of a battle. StartUp fetches the
 * standing, loads the archives, builds the panels, tells the news and then shows the first view;
 * from there on, signals of the panels drive the screen. Enter lets a list fetch before Show turns
 * to it, and Attack checks the points, asks and starts the map. The panels that need the standing
 * share one object, which FetchStanding fills before they are made.
 */
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/screens/arena/top/PvpMatchingList.h"
#include "game/screens/arena/top/PvpRankingList.h"
#include "game/screens/arena/top/PvpTopMode.h"
#include "game/screens/arena/top/ResultPopups.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using Trigger = SceneFlow::Trigger;

struct MatchingConfirmParts {
    Part<ChallengePointRow> now{"Now"};
    Part<ChallengePointRow> next{"Next"};
    Part<Button> yes{"Yes"};
    Part<Button> no{"No"};
};

const auto pvpTopMatchingConfirmDialogCheck =
    PartsCheck::Of<MatchingConfirmParts>(Archives::pvpTopDialogs, "BattleConfirmDialog");

// Asks whether to attack, and shows the challenge points before and after. It answers `Yes` or `No`.
class PvpTopMatchingConfirmDialog : public CommonDialogBase {
public:
    static PvpTopMatchingConfirmDialog& Open(int points) {
        auto& dialog = OpenDialog<PvpTopMatchingConfirmDialog>("BattleConfirmDialog", DialogSizeType::SMALL);
        dialog.SetContent(points);
        return dialog;
    }

private:
    void SetContent(int points) {
        const auto parts = BindParts<MatchingConfirmParts>(Front());
        SetText(Localization::GetText(Labels::KEY_PVP_008));
        parts.now->Show(points, CommonConstant::PVP_POINT_MAX);
        // Attack opens the dialog with at least 1 point, so this does not fall below 0: 3 points
        // give 3 and 2, a single one 1 and 0.
        parts.next->Show(points - 1, CommonConstant::PVP_POINT_MAX);
        SetAnswerButton(*parts.yes, DialogAnswer::Yes);
        SetAnswerButton(*parts.no, DialogAnswer::No);
    }
};

// How long StartUp keeps its input hold after the first view has been shown.
constexpr float entrySeconds = 0.3f;

// Keeps the answer in MapShareData, whose static functions do not depend on this screen, ahead of
// the change to the map scene. The grade is passed in separately, from the opponent that was
// chosen.
void StoreAttack(const api::MapStartRequest::ResponseParam& answer, int opponentsGrade) {
    MapShareData::SetMapData(MakeShared<api::Map>(answer.map));
    MapShareData::SetNowLoading(MakeShared<api::NowLoading>(answer.now_loading));
    MapShareData::SetGradePvp(static_cast<CommonConstant::GRADE_PVP>(opponentsGrade));
    // With a tick of 0 or less, the player's stamina stays as it was.
    if (answer.stamina.stamina_tick > 0) GlobalMemoryData::Player().SetStamina(answer.stamina);
}

// The arena's top screen. It tells what has happened since the last visit, and then shows one of three views: the
// player's standing, the opponents, or the legends' ranking. An attack begins here.
class PvpSceneController : public SceneBaseController {
public:
    // From the opponents and the ranking it leads back to the standing.
    void OnClickHeaderBackButton() override;

    void Read(const Attributes& attributes) override;

private:
    using View = PvpTopMode::View;

    void SceneStart() override;

    Routine StartUp();
    Task<bool> FetchStanding();
    void MakePanels();
    Routine Enter(View wanted);
    void Show(View shown);
    Routine Attack(api::PvpMatching opponent);

    Handle<Node> canvas;
    LoadedAssets assets;
    // Made with the controller and then filled in place. Replacing the pointer after MakePanels
    // would leave the panels with the old object.
    Shared<ArenaStanding> standing = MakeShared<ArenaStanding>();
    Handle<PvpTopMode> mode;
    Handle<PvpMatchingList> matching;
    Handle<PvpRankingList> ranking;
    std::optional<View> view; // None until the player may act.
};

const auto pvpSceneElement = ElementType::Behaviour<PvpSceneController>("PvpSceneController");

} // namespace

void PvpSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

void PvpSceneController::SceneStart() {
    Start(StartUp());
}

void PvpSceneController::OnClickHeaderBackButton() {
    // An empty optional equals no view and is false in the second test, so the button does nothing
    // during StartUp. From a list, it returns to the standing without a request.
    if (view == View::Main)
        ChangeScene(Trigger::Back);
    else if (view)
        Show(View::Main);
}

Routine PvpSceneController::StartUp() {
    // Held to the end of StartUp, through the requests, the loading and the news.
    const InputHold hold;
    // No panel exists yet at this point, so a refusal leaves the screen without anything to take
    // down.
    if (!co_await FetchStanding()) co_return GoBackUnopened();
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "PvP");
    std::vector<std::string> paths{Archives::pvpTop, Archives::pvpTopDialogs, Archives::itemBox,
                                   PathConstant::Common::UI::IconFrame::Path};
    assets = co_await AppAssetManager::Load(std::move(paths));
    // Has to wait for the load, because "Matching" and "Ranking" come from the archive pvpTop.
    MakePanels();
    co_await UncoverScreen();
    co_await TellNews(standing->IsLegend());
    Show(View::Main);
    // Show has just started the "In" animation; the wait keeps the hold for another 0.3 seconds
    // meanwhile.
    co_await Seconds(entrySeconds);
}

Task<bool> PvpSceneController::FetchStanding() {
    const auto answer = co_await Send(api::PvpTopRequest{});
    if (!answer) co_return false;
    // Comes before the second request, so the news is handed on even if a legend's grade is then
    // refused and the screen does not open.
    KeepNews(answer->pvp_top);
    standing->top = answer->pvp_top;
    // The list may be empty, and front() needs an entry.
    if (!standing->top.pvp_match_list.empty())
        PvpMapMakeShareData::SetLoadMapInfo(standing->top.pvp_match_list.front());
    // IsLegend reads the grade in top, which must be stored by now. For other players the first
    // answer is enough, and grade keeps its initial values.
    if (!standing->IsLegend()) co_return true;

    const auto grade = co_await Send(api::PvpGetGradeRequest{});
    if (grade) standing->grade = grade->user_grade_pvp;
    // For a legend both requests must succeed, as the ranking finds the player's row by the id in
    // grade.
    co_return bool(grade);
}

void PvpSceneController::MakePanels() {
    Instantiate(PathConstant::Common::UI::AssetBG, *canvas).MoveToBack();
    mode = Part<Node>(*canvas, "Mode")->Add<PvpTopMode>(standing);
    matching = Instantiate("Matching", *canvas).Add<PvpMatchingList>();
    ranking = Instantiate("Ranking", *canvas).Add<PvpRankingList>(standing);
    // Both lists are made once and then hidden or shown. This lets Enter fetch into a list that is
    // still hidden, and its rows remain when the player leaves the view.
    matching->GetNode().SetActive(false);
    ranking->GetNode().SetActive(false);

    mode->ViewChosen.Connect(this, [this](View wanted) { Start(Enter(wanted)); });
    mode->DefenceMapChosen.Connect(this, [this] { ChangeScene(Trigger::PvpMapEdit); });
    mode->HistoryChosen.Connect(this, [this] { ChangeScene(Trigger::PvpLog); });
    // Attack is a coroutine and takes its opponent by value, so it does not lean on the signal's
    // reference after its first wait.
    matching->Chosen.Connect(this, [this](const api::PvpMatching& opponent) { Start(Attack(opponent)); });
}

// A view that the server refuses is not entered.
Routine PvpSceneController::Enter(View wanted) {
    // Whatever is not Matching is taken for the ranking. The standing needs no fetch and is shown
    // by calling Show directly.
    if (co_await (wanted == View::Matching ? matching->Fetch() : ranking->FetchFirst())) Show(wanted);
}

void PvpSceneController::Show(View shown) {
    view = shown;
    mode->SetVisible(shown);
    matching->GetNode().SetActive(shown == View::Matching);
    ranking->GetNode().SetActive(shown == View::Ranking);
    // The opponents' list plays an animation of its own, while the other two views use the one on
    // the canvas.
    PlayNamed(shown == View::Matching ? matching->GetNode() : *canvas, "In");
}

Routine PvpSceneController::Attack(api::PvpMatching opponent) {
    // Spans the count, the question and the request, and ends with the coroutine on every way out.
    const InputHold hold;
    const int points = co_await mode->CountChallengePoints();
    // Stops here with fewer than 1 point, before the question and before anything is sent.
    if (points < 1) {
        co_await Tell({.title = "挑戦権不足", .text = "挑戦権が不足しているため開始できません", .closeButton = false});
        co_return;
    }
    // Closing the dialog counts as a no, since anything but `Yes` leaves.
    if (co_await PvpTopMatchingConfirmDialog::Open(points).Answer() != DialogAnswer::Yes) co_return;

    const api::MapStartRequest request{{.map_id = opponent.map_id, .pvp_matching_key = opponent.pvp_matching_key}};
    // The callback captures just the grade, by value, which StoreAttack needs beside the server's
    // answer.
    const auto answer = co_await ShowWaitingFor(
        Send(request, [grade = opponent.grade](const auto& begun) { StoreAttack(begun, grade); }));
    // After a refusal the scene stays, and the player can choose again.
    if (answer) ChangeScene(Trigger::QuestMap);
}

} // namespace orvane
