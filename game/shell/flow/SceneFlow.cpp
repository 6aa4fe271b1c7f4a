#include "game/shell/flow/SceneFlow.h"

#include "engine/base/Ascii.h"
#include "engine/base/Services.h"
#include "game/framework/scene/SceneSwitcher.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace orvane {

namespace {

struct Entry {
    SceneFlow::Trigger trigger;
    std::string_view target;
};

enum Menu { NoMenu, WithMenu };

struct Row {
    std::string_view scene;
    Menu menu;
    std::vector<Entry> entries;
};

// A class only so that the names of scenes and triggers need no prefix.
struct Table : SceneFlow::Scene {
    using enum SceneFlow::Trigger;

    // What the header's menus offer in every scene that has them.
    static constexpr Entry menuSet[] = {
        {PlayerInfo, PlayerInfoScene},
        {MyPage, MyPageScene},
        {PresentBox, PresentBoxScene},
        {Challenge, ChallengeScene},
        {StrengthGuardian, StrengthScene},
        {AutoRunMode, PlayerInfoScene},
        {Friend, FriendScene},
        {StampEdit, PlayerInfoScene},
        {NovelSelect, NovelSelectScene},
        {Help, PlayerInfoScene},
        {DataTakeOver, PlayerInfoScene},
        {AllResourcesDownLoad, PlayerInfoScene},
        {OptionSettings, PlayerInfoScene},
        {TermsOfService, PlayerInfoScene},
        {Inquiry, PlayerInfoScene},
        {MultiTop, MultiTopScene},
        {Pvp, PvpScene},
        {PvpResult, PvpResultScene},
        {Shop, ShopScene},
        {Lottery, LotteryScene},
        {LotteryResult, LotteryResultScene},
        {Strength, StrengthScene},
        {Party, PartyScene},
        {Quest, QuestScene},
        {Item, ItemScene},
        {Migration, MigrationScene},
        {Title, TitleScene},
    };

    static inline const Row rows[] = {
        {LogoScene, NoMenu, {{Title, TitleScene}}},
        {TitleScene, NoMenu, {{InitLoad, InitLoadScene}}},
        {InitLoadScene, NoMenu, {{LoginBonus, LoginBonusScene}, {Tutorial, TutorialScene}, {Title, TitleScene}}},
        {TutorialScene, NoMenu, {{LoginBonus, LoginBonusScene}}},
        {LoginBonusScene, NoMenu, {{LeaveBonus, LeaveBonusScene}}},
        {LeaveBonusScene, NoMenu, {{QuestMap, QuestMapScene}, {QuestBattle, QuestBattleScene}, {MyPage, MyPageScene}}},
        {NoticeScene, WithMenu, {{Back, MyPageScene}}},
        {MyPageScene,
         WithMenu,
         {{LoginBonus, LoginBonusScene}, {Back, MyPageScene}, {MultiYellTreasureBox, MultiYellTreasureBoxScene}}},
        {ChallengeScene, WithMenu, {{Back, MyPageScene}, {Shop, ShopScene}, {StrengthGuardian, StrengthScene}}},
        {CharacterInfoScene, WithMenu, {{Back, MyPageScene}}},
        {FriendScene, WithMenu, {{Back, MyPageScene}}},
        {GuardianInfoScene, WithMenu, {{Back, MyPageScene}}},
        {LotteryScene, WithMenu, {{Back, MyPageScene}, {LotteryProduction, LotteryProductionScene}, {Shop, ShopScene}}},
        {LotteryProductionScene, WithMenu, {{LotteryResult, LotteryResultScene}}},
        {LotteryResultScene,
         WithMenu,
         {{Back, MyPageScene},
          {LotteryProduction, LotteryProductionScene},
          {Lottery, LotteryScene},
          {Shop, ShopScene}}},
        {MultiTopScene,
         WithMenu,
         {{Back, MyPageScene},
          {MultiBattle, MultiBattleScene},
          {MultiReady, MultiReadyScene},
          {MultiResult, MultiResultScene},
          {MultiYellTreasureBox, MultiYellTreasureBoxScene}}},
        {MultiReadyScene, WithMenu, {{Back, MultiTopScene}, {MultiBattle, MultiBattleScene}}},
        {MultiYellTreasureBoxScene, WithMenu, {{Back, MultiTopScene}}},
        {MultiBattleScene, WithMenu, {{MultiResult, MultiResultScene}}},
        {MultiResultScene, WithMenu, {{Back, MultiTopScene}, {MultiTop, MultiTopScene}}},
        {QuestScene,
         WithMenu,
         {{Back, MyPageScene}, {RentalUnitSelect, RentalUnitSelectScene}, {EasyTalk, EasyTalkScene}}},
        {EasyTalkScene, WithMenu, {{Back, QuestScene}}},
        {RentalUnitSelectScene, WithMenu, {{Back, QuestScene}, {QuestMap, QuestMapScene}}},
        {QuestMapScene,
         NoMenu,
         {{MyPage, MyPageScene}, {Quest, QuestScene}, {PvpResult, PvpResultScene}, {QuestBattle, QuestBattleScene}}},
        {QuestBattleScene,
         NoMenu,
         {{QuestMap, QuestMapScene},
          {QuestResult, QuestResultScene},
          {Quest, QuestScene},
          {MyPage, MyPageScene},
          {Pvp, PvpScene},
          {PvpResult, PvpResultScene}}},
        {QuestResultScene, NoMenu, {{MyPage, MyPageScene}, {Quest, QuestScene}}},
        {PvpResultScene, NoMenu, {{MyPage, MyPageScene}, {Pvp, PvpScene}}},
        {PartyScene, WithMenu, {{Back, MyPageScene}}},
        {PlayerInfoScene, WithMenu, {{Back, MyPageScene}}},
        {PvpScene,
         WithMenu,
         {{Back, MyPageScene}, {QuestMap, QuestMapScene}, {PvpMapEdit, PvpMapEditScene}, {PvpLog, PvpLogScene}}},
        {PvpMapEditScene, WithMenu, {{Back, PvpScene}, {PvpMapEdit, PvpMapEditScene}}},
        {PvpLogScene, WithMenu, {{Back, PvpScene}, {PvpLogMap, PvpLogMapScene}}},
        {PvpLogMapScene, WithMenu, {{Back, PvpLogScene}, {PvpLogMvp, PvpLogMvpScene}}},
        {PvpLogMvpScene, WithMenu, {{Back, PvpLogMapScene}}},
        {ShopScene, WithMenu, {{Back, MyPageScene}}},
        {StrengthScene, WithMenu, {{Back, MyPageScene}}},
        {PresentBoxScene, WithMenu, {{Back, MyPageScene}, {StrengthWeaponSell, StrengthScene}}},
        {NovelSelectScene, WithMenu, {{Back, MyPageScene}, {Novel, NovelScene}}},
        {NovelScene, NoMenu, {{Back, NovelSelectScene}}},
        {ItemScene, WithMenu, {{Back, MyPageScene}}},
        {MigrationScene, WithMenu, {{Back, MyPageScene}}},
    };
};

constexpr std::string_view triggerNames[] = {"Back",
                                             "InitLoad",
                                             "AllResourcesDownLoad",
                                             "AutoRunMode",
                                             "Challenge",
                                             "DataTakeOver",
                                             "EasyTalk",
                                             "Friend",
                                             "StrengthGuardian",
                                             "StrengthWeaponSell",
                                             "Help",
                                             "Inquiry",
                                             "LoginBonus",
                                             "LeaveBonus",
                                             "Logo",
                                             "Lottery",
                                             "LotteryProduction",
                                             "LotteryResult",
                                             "MultiTop",
                                             "MultiReady",
                                             "MultiBattle",
                                             "MultiResult",
                                             "MultiYellTreasureBox",
                                             "MyPage",
                                             "OptionSettings",
                                             "NovelSelect",
                                             "Novel",
                                             "Party",
                                             "PlayerInfo",
                                             "PresentBox",
                                             "Pvp",
                                             "PvpMapEdit",
                                             "PvpResult",
                                             "PvpLog",
                                             "PvpLogMap",
                                             "PvpLogMvp",
                                             "Quest",
                                             "RentalUnitSelect",
                                             "QuestMap",
                                             "QuestBattle",
                                             "QuestResult",
                                             "Shop",
                                             "StampEdit",
                                             "Strength",
                                             "TeamsOfService",
                                             "Title",
                                             "Tutorial",
                                             "Item",
                                             "Migration"};
static_assert(std::size(triggerNames) == std::to_underlying(SceneFlow::Trigger::Migration) + 1);

struct Installation {
    bool done = false;
};

std::vector<Entry> EntriesOf(const Row& row) {
    std::vector<Entry> entries = row.entries;
    if (row.menu == WithMenu) std::ranges::copy(Table::menuSet, std::back_inserter(entries));
    return entries;
}

MiniStateClass StateOf(std::string_view scene) {
    return SceneState::Class(std::string(scene));
}

} // namespace

void SceneFlow::Initialize() {
    if (std::exchange(Service<Installation>().done, true)) return;
    MiniStateTransition table;
    for (const Row& row : Table::rows) {
        std::vector<MiniStateMap> transitions;
        for (const Entry& entry : EntriesOf(row))
            transitions.emplace_back(std::string(NameOf(entry.trigger)), StateOf(entry.target));
        table.Register(std::string(row.scene), StateOf(row.scene), transitions);
    }
    SceneSwitcher::Setup(std::move(table));
}

std::optional<std::string_view> SceneFlow::Target(std::string_view scene, Trigger trigger) {
    const auto row = std::ranges::find(Table::rows, scene, &Row::scene);
    if (row == std::end(Table::rows)) return std::nullopt;
    for (const Entry& entry : EntriesOf(*row))
        if (entry.trigger == trigger) return entry.target;
    return std::nullopt;
}

std::string_view SceneFlow::NameOf(Trigger trigger) {
    return triggerNames[std::to_underlying(trigger)];
}

std::optional<SceneFlow::Trigger> SceneFlow::ParseTrigger(std::string_view name) {
    for (std::size_t index = 0; index < std::size(triggerNames); ++index)
        if (ascii::EqualsIgnoringCase(name, triggerNames[index])) return static_cast<Trigger>(index);
    return std::nullopt;
}

} // namespace orvane
