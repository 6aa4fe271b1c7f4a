/*
 * Plays a scripted client through the game, scene after scene, and lets each be drawn for a
 * moment. Walk starts from the title, goes straight to the plain scenes, and leaves those that
 * need a story, a draw, a quest or a fight to the methods after it. Both ways lead through See,
 * which waits for a scene and its cover and then lets time pass. The one journey, with its account
 * and server, serves every walk.
 */
#include "bench/tour/SceneTour.h"

#include "game/framework/scene/SceneSwitcher.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/Schooling.h"
#include "tests/support/Arena.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/Gacha.h"
#include "tests/support/History.h"
#include "tests/support/Lobby.h"
#include "tests/support/MapPlay.h"
#include "tests/support/QuestRoad.h"

namespace orvane::bench {

using namespace test;

namespace {

constexpr double lookAround = 0.7; // Seconds in each scene.
constexpr std::int64_t day = 24 * 60 * 60;

// Strong enough for every fight, and with something in every list.
void Prepare(sample::Player& player, sample::Possessions owned) {
    using CommonConstant::RESOURCE_TYPE;
    for (const int id : {1012, 1022, 1032, 1042, 1051, 1052, 1061, 1062})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    // The ids run from 1 to 11 over and over: in 60 rounds, 1 to 5 come six times and 6 to 11 five
    // times.
    for (int index = 0; index < 60; ++index) {
        owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = 1 + index % 11, .number = 1});
        owned.PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = 100}, "巡回のお礼です。");
    }
    for (api::UserCharacter& character : player.characters) character.level = 30;
    player.rank = 20;
}

void See(const std::string& scene) {
    // The scene is awaited first: until it is there, an open cover may still belong to the scene
    // before it.
    RunUntil(Scene(scene));
    RunUntil({"the cover opens", [] { return !LayerController::IsCovered(); }}, 60);
    StepSeconds(lookAround);
}

void GoTo(const std::string& scene) {
    LayerController::SceneFadeOut(true);
    LayerController::HideAllDialog();
    SceneSwitcher::ChangeScene(scene);
    See(scene);
}

} // namespace

SceneTour::SceneTour() {
    journey.WarmDevice();
    journey.PrepareAccount(Prepare);
}

void SceneTour::Walk() {
    // Unless the logo scene is up, as after an earlier walk that ended in a co-op result, the
    // client is led back to the title.
    if (!Scene("LogoScene")) HttpErrorManager::BackToTitleScene();
    journey.Server().AdvanceTime(day); // For the login bonus.
    WalkHome();
    for (const auto scene :
         {"NoticeScene", "PlayerInfoScene", "FriendScene", "PresentBoxScene", "ChallengeScene", "ItemScene",
          "ShopScene", "MigrationScene", "PartyScene", "StrengthScene", "CharacterInfoScene", "GuardianInfoScene"})
        GoTo(scene);
    VisitStories();
    VisitGacha();
    PlayAQuest();
    VisitArena();
    PlayCoop();
}

void SceneTour::VisitStories() {
    GoTo("EasyTalkScene");
    GoTo("NovelSelectScene");
    TurnWheel(*World::Current().FindActive("PassagelList/ScrollView"), -20); // The first passage is at the end.
    StepSeconds(1);
    Tap("FirstPassage");
    // The condition also acts: the question comes only before a first reading, so it is answered
    // if it shows up, while the wait goes on for the scene itself.
    RunUntil({"the passage opens", [] {
                  if (Shown("OkButton") && PlayerMayAct()) Tap("OkButton"); // It asks before the first reading.
                  return bool(Scene("NovelScene"));
              }});
    See("NovelScene");
}

void SceneTour::VisitGacha() {
    GoTo("LotteryScene");
    InShowOf({{.character_id = 1051}}).handOver();
    GoTo("LotteryProductionScene");
    StepSeconds(8);
    HurryToResult();
    See("LotteryResultScene");
}

void SceneTour::PlayAQuest() {
    GoTo("QuestScene");
    ChooseQuest("はじまりの朝");
    See("RentalUnitSelectScene");
    SetOutWith("レオン");
    SendOutParty();
    See("QuestMapScene");
    for (const int stageId : WayToTheBoss()) {
        Attack(stageId);
        // The last stage is left open, since its fight is played in the battle scene below: with
        // three stages on the way, the first two are settled as wins.
        if (stageId != WayToTheBoss().back()) SettleBattle(Outcome::Win);
    }
    See("QuestBattleScene");
    WinBattle();
    See("QuestResultScene");
}

void SceneTour::VisitArena() {
    GoTo("PvpScene");
    GoTo("PvpMapEditScene");
    // The attacks come before the log is opened, so that its tab of defences has a record to open.
    SufferAttacks(journey);
    GoTo("PvpLogScene");
    OpenRecord(HistoryTab::Defences);
    See("PvpLogMapScene");
    OpenMvpLists();
    See("PvpLogMvpScene");

    GoTo("PvpScene");
    OpenOpponents();
    Challenge("ひなた");
    RetireAtOnce();
    See("PvpResultScene");
    HurryToResultsOk();
}

void SceneTour::PlayCoop() {
    GoTo("MultiYellTreasureBoxScene");
    GoTo("MultiTopScene");
    Recruit();
    Tap("StartReadyButton");
    Tap("OkButton");
    See("MultiBattleScene");
    RunUntil(IsSeated());
    // The boss's health is asked for only once the client is seated.
    HitTheBoss(BossHp());
    See("MultiResultScene");
}

} // namespace orvane::bench
