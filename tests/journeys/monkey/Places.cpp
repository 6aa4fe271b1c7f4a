/*
 * Builds the list of places from which a test can set out, each with a name, a start and, where
 * the start alone doesn't reach far enough, a stretch of play to go on with. Rich wraps the starts
 * outside the tutorial, so that their player owns enough for the screens to have something to
 * offer. Scenes that show the outcome of earlier play get made-up data through handOver instead of
 * playing for it. EveryPlace joins the groups into one list.
 */
#include "tests/journeys/monkey/Places.h"

#include "game/data/coop/MultiShareData.h"
#include "game/data/quest/MapShareData.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "sample/server/LoginBonusCalendar.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/coop/YellBox.h"
#include "tests/support/Arena.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/Defence.h"
#include "tests/support/Gacha.h"
#include "tests/support/History.h"
#include "tests/support/Lists.h"
#include "tests/support/Lobby.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Pupil.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/Road.h"

namespace orvane::test {
namespace {

using CommonConstant::RESOURCE_TYPE;
using Stretch = std::function<void(Journey&)>;

// Fills the account before the scene opens. The goods list must already have an entry, since at(0)
// throws on an empty one.
void OwnPlenty(sample::Player& player, sample::Possessions owned) {
    player.rank = 20;
    player.coin = 200'000;
    player.freeQuartz = player.paidQuartz = 300;
    player.goods.at(0).number = 20;
    for (const int id : {1032, 1051, 1052, 1061, 1062})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (const int id : {2, 3}) owned.Receive({.type = RESOURCE_TYPE::GUARDIAN, .id = id, .number = 1});
    for (const int id : {1, 3, 5, 8}) owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = id, .number = 1});
    for (const int id : {1, 2, 3}) owned.Receive({.type = RESOURCE_TYPE::ITEM, .id = id, .number = 5});
    for (const int id : {1001, 1003, 1004, 2001, 2003, 3001, 5001, 6001, 8001})
        owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = id, .number = 50});
    owned.Receive({.type = RESOURCE_TYPE::GOODS, .id = 41, .number = 3});
    // Twelve separate presents of 100 each, so the box holds a list of entries and not a single
    // sum.
    for (int count = 0; count < 12; ++count)
        owned.PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = 100}, "贈り物");
    MarkCleared(player, owned, {101, 102});
    FormDefenceParties(player, owned);
    Contender{.points = 60}(player, owned);
    // Set a second time, so that the balance is 300 whatever the calls above did to it.
    player.freeQuartz = 300;
}

// With what that start prepares on top.
Start Rich(Start start) {
    // The capture takes the old prepare before the assignment replaces it. It runs after OwnPlenty
    // and so has the last word over what that set; a start without a prepare gets the plenty
    // alone.
    start.prepare = [prepare = start.prepare](sample::Player& player, sample::Possessions owned) {
        OwnPlenty(player, owned);
        if (prepare) prepare(player, owned);
    };
    return start;
}

// For scenes that open directly and need nothing handed over. The scene's name serves as the
// place's name too.
Place In(std::string scene) {
    return {scene, Rich({.scene = scene})};
}

// The log is emptied in prepare, which Rich runs last, so nothing that OwnPlenty does can leave an
// entry in it.
Start AtLogin(std::string scene) {
    return Rich({.scene = std::move(scene),
                 .prepare = [](sample::Player& player, auto) { player.Area<sample::BonusLog>() = {}; },
                 .waitsForPlayer = false});
}

Start AtQuestResult() {
    return Rich(
        {.scene = "QuestResultScene", .handOver = [] {
             // The numbers fit together: 85 points gained out of 85 mean a start from 0, past the
             // 60 where level 2 begins. The bar then stands at 25 of the 100 points between 60 and
             // 160.
             MapShareData::SetQuestResult(MakeShared<api::QuestResult>(api::QuestResult{
                 .user_quest = {.quest_id = 101, .clear_count = 1},
                 .levelup_user = {.level = 2, .exp = 85, .exp_min = 60, .exp_max = 160, .get_exp = 85},
                 .reward_list = {{.type = RESOURCE_TYPE::CHARACTER, .id = 1061, .number = 1},
                                 {.type = RESOURCE_TYPE::CURRENCY, .number = 5}},
                 .reward_treasure_list = {{.treasure_box_type = 1,
                                           .treasure_box_rarity = 1,
                                           .reward_list = {{.type = RESOURCE_TYPE::WEAPON, .id = 4, .number = 1}}}},
                 .helper_friend = {.user_id = 13, .user_name = "ミナト", .rank = 28, .character_id = 1012}}));
         }});
}

Start AtArenaResult() {
    return Rich({.scene = "PvpResultScene", .handOver = [] {
                     // Both objects hold only default values, so the scene opens on a result in
                     // which nothing has been filled in.
                     MapShareData::SetPvPResult(MakeShared<api::PvpResult>(api::PvpResult{}));
                     MapShareData::SetQuartz(MakeShared<api::ChangeCurrency>());
                 }});
}

Start AtCoopResult() {
    return Rich(
        {.scene = "MultiResultScene", .handOver = [] {
             // Only the members are filled in; the other fields of the result keep their defaults.
             MultiShareData::Get().multiResult = MakeShared<api::MultiResult>(api::MultiResult{
                 .result_member = {{.user_id = 1, .user_name = "ミナト", .rank = 28, .character_id = 1012, .level = 30},
                                   {.user_id = 3, .user_name = "ねじまき屋", .rank = 35, .character_id = 1022}}});
         }});
}

Start AtRecord() {
    return Rich({.scene = "PvpLogMapScene",
                 .handOver = [] { PvpRecordMapShareData::SetRecordMap(MadeUpRecord(3), "made up", true); }});
}

void WaitWithStandIns(Journey& journey) {
    Recruit();
    journey.Server().Hall().SetStandIns(true);
}

// The same way into battle as the plain battle place, except that the party is amended to be
// frail, so that the play can run into a defeat.
void FallInBattle(Journey& journey) {
    EnterBattle(journey, {.amend = MakePartyFrail});
    BeginBattle();
}

std::vector<Place> HomePlaces() {
    std::vector<Place> places;
    for (const char* scene : {"MyPageScene", "NoticeScene", "ChallengeScene", "FriendScene", "ShopScene", "ItemScene",
                              "PresentBoxScene", "PlayerInfoScene", "PartyScene", "MigrationScene", "TitleScene"})
        places.push_back(In(scene));
    // These two can't use In, because they need the emptied bonus log that AtLogin prepares.
    places.push_back({"LoginBonusScene", AtLogin("LoginBonusScene")});
    places.push_back({"LeaveBonusScene", AtLogin("LeaveBonusScene")});
    return places;
}

std::vector<Place> GrowthPlaces() {
    // A slash tells apart several places in one scene. The test suite turns it into an underscore,
    // and GoogleTest wants unique names, so no two may become equal that way.
    return {{"StrengthScene/Character", Rich(OnTab(StrengthType::Character))},
            {"StrengthScene/Weapon", Rich(OnTab(StrengthType::Weapon))},
            {"StrengthScene/Guardian", Rich(OnTab(StrengthType::Guardian))},
            In("LotteryScene"),
            {"LotteryProductionScene", Rich(InShowOf({{.character_id = 1052}, {.character_id = 1021}}))},
            {"LotteryResultScene", Rich(InShowOf({{.character_id = 1052}, {.character_id = 1021}})),
             [](Journey&) { HurryToResult(); }}};
}

std::vector<Place> QuestPlaces() {
    // Gives the map of a quest before the party has been sent out. The Sortie place stops there,
    // while the next one goes on with sendOut.
    const auto start = [](int questId) { return Rich(OnMap(questId)); };
    const Stretch sendOut = [](Journey&) { SendOutParty(); };
    return {In("QuestScene"),
            In("EasyTalkScene"),
            {"RentalUnitSelectScene", Rich({.scene = "QuestScene"}), [](Journey&) { ChooseQuest("はじまりの朝"); }},
            {"QuestMapScene/Sortie", start(101)},
            {"QuestMapScene", start(102), sendOut},
            {"QuestBattleScene", Rich({}),
             [](Journey& journey) {
                 // The start names no scene, since EnterBattle leads the journey into the fight
                 // itself. It has to come before BeginBattle.
                 EnterBattle(journey);
                 BeginBattle();
             }},
            {"QuestBattleScene/Defeat", Rich({}), FallInBattle},
            {"QuestResultScene", AtQuestResult()},
            In("NovelSelectScene"),
            {"NovelScene", Rich({.scene = "NovelSelectScene"}), [](Journey&) {
                 TapLabel("第一部 一章 《1》");
                 ArriveAt("NovelScene");
             }}};
}

std::vector<Place> CoopPlaces() {
    return {In("MultiTopScene"),
            {"MultiTopScene/Room", Rich({.scene = "MultiTopScene"}), WaitWithStandIns},
            In("MultiYellTreasureBoxScene"),
            {"MultiBattleScene", Rich({}), [](Journey& journey) { BeginCoopBattle(journey); }},
            {"MultiResultScene", AtCoopResult()}};
}

std::vector<Place> ArenaPlaces() {
    return {In("PvpScene"),
            {"PvpScene/Opponents", Rich({.scene = "PvpScene"}), [](Journey&) { OpenOpponents(); }},
            {"QuestMapScene/Arena", Rich({.scene = "PvpScene"}),
             [](Journey&) {
                 // The order matters: an opponent can be challenged only once the list is open,
                 // and the party is sent out on the map which that challenge leads to.
                 OpenOpponents();
                 Challenge("ひなた");
                 SendOutParty();
             }},
            {"PvpResultScene", AtArenaResult()},
            {"PvpMapEditScene", Rich(InDefenceEditor())},
            {"PvpMapEditScene/Stages", Rich(InDefenceEditor()), [](Journey&) { Tap("StageEditButton"); }},
            {"PvpLogScene", Rich({}),
             [](Journey& journey) {
                 // The attacks come before the jump, so that they have already happened when the
                 // log opens.
                 SufferAttacks(journey);
                 JumpTo("PvpLogScene");
             }},
            {"PvpLogMapScene", AtRecord()},
            {"PvpLogMvpScene", AtRecord(), [](Journey&) { OpenMvpLists(); }}};
}

// These starts go without Rich, so the player is as InTutorial makes it and has none of the plenty
// of the other places.
std::vector<Place> TutorialPlaces() {
    return {{"TutorialScene", InTutorial(Section::Draw), [](Journey&) { FillInNames(); }},
            {"TutorialScene/Quest", InTutorial(Section::Quest)},
            {"TutorialScene/Growth", InTutorial(Section::Growth)},
            {"TutorialScene/Story", InTutorial(Section::Story)}};
}

} // namespace

std::vector<Place> EveryPlace() {
    std::vector<Place> places;
    // The elements of an initializer list are const, so the places are copied and not moved. The
    // order of the groups is also the order in which the tests are listed.
    for (const auto& some :
         {HomePlaces(), GrowthPlaces(), QuestPlaces(), CoopPlaces(), ArenaPlaces(), TutorialPlaces()})
        places.insert(places.end(), some.begin(), some.end());
    return places;
}

} // namespace orvane::test
