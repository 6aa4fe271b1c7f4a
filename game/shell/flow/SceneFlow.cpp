/*
 * Holds the graph of the scenes as data and answers lookups in it. `rows` gives each listed scene
 * its title, header, cover picture and ways out, and `WithMenu` adds the ways that the header's
 * menus share. `Initialize` turns the rows into named transitions and hands them to the scene
 * switcher once, while `Find` and `Target` read the same rows directly, so both go by one source.
 * `triggerNames` joins code and text: its strings are the switcher's event names and also what
 * `ParseTrigger` matches.
 */
#include "game/shell/flow/SceneFlow.h"

#include "engine/base/Ascii.h"
#include "engine/base/Services.h"
#include "game/framework/scene/SceneSwitcher.h"

#include <algorithm>
#include <utility>

namespace orvane {

namespace {

using Way = SceneFlow::Way;

// A class only so that the names in it need no prefix.
struct Table : SceneFlow::Scene {
    using enum SceneFlow::Trigger;
    using enum SceneFlow::EnumHeaderType;
    using enum LayerController::IllustType;

    // What the header's menus offer in every scene that has them.
    static constexpr Way menuSet[] = {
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

    // Puts the menu's ways behind the scene's own, so a search from the front meets the scene's
    // own entry first. A trigger may stand in both lists: LotteryScene names Shop itself and gets
    // it again from `menuSet`, and both lead to ShopScene. The list comes by value because it is
    // extended and given back.
    static std::vector<Way> WithMenu(std::vector<Way> ways) {
        std::ranges::copy(menuSet, std::back_inserter(ways));
        return ways;
    }

    // The fields must stand in the order of `Row`, as designated initializers demand, and one left
    // out keeps its default. `.header = {}` is not the same as leaving it out: the first means no
    // header, the second TYPE_OTHER. Header and ways are independent, so LotteryProductionScene
    // has no header and still takes the menu's ways. The vectors are filled at program start, so a
    // static initializer in another file must not count on the rows.
    static inline const SceneFlow::Row rows[] = {
        {.scene = LogoScene, .header = {}, .ways = {{Title, TitleScene}}},
        {.scene = TitleScene, .header = {}, .ways = {{InitLoad, InitLoadScene}}},
        {.scene = InitLoadScene,
         .header = {},
         .ways = {{LoginBonus, LoginBonusScene}, {Tutorial, TutorialScene}, {Title, TitleScene}}},
        {.scene = TutorialScene,
         .title = Labels::KEY_TUTORIAL_TITLE,
         .header = {},
         .ways = {{LoginBonus, LoginBonusScene}}},
        {.scene = LoginBonusScene, .header = {}, .ways = {{LeaveBonus, LeaveBonusScene}}},
        {.scene = LeaveBonusScene,
         .header = {},
         .ways = {{QuestMap, QuestMapScene}, {QuestBattle, QuestBattleScene}, {MyPage, MyPageScene}}},
        {.scene = NoticeScene, .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = MyPageScene,
         .title = Labels::KEY_MYPAGE_TITLE,
         .header = TYPE_MYPAGE,
         .ways = WithMenu(
             {{LoginBonus, LoginBonusScene}, {Back, MyPageScene}, {MultiYellTreasureBox, MultiYellTreasureBoxScene}})},
        {.scene = ChallengeScene,
         .title = Labels::KEY_CHALLENGE_TITLE,
         .ways = WithMenu({{Back, MyPageScene}, {Shop, ShopScene}, {StrengthGuardian, StrengthScene}})},
        {.scene = CharacterInfoScene, .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = FriendScene,
         .title = Labels::KEY_FRIEND_TITLE,
         .picture = Tips,
         .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = GuardianInfoScene, .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = LotteryScene,
         .title = Labels::KEY_LOTTERY_TITLE,
         .picture = Ads,
         .ways = WithMenu({{Back, MyPageScene}, {LotteryProduction, LotteryProductionScene}, {Shop, ShopScene}})},
        {.scene = LotteryProductionScene, .header = {}, .ways = WithMenu({{LotteryResult, LotteryResultScene}})},
        {.scene = LotteryResultScene,
         .title = Labels::KEY_LOTTERY_RESULT_TITLE,
         .ways = WithMenu({{Back, MyPageScene},
                           {LotteryProduction, LotteryProductionScene},
                           {Lottery, LotteryScene},
                           {Shop, ShopScene}})},
        {.scene = MultiTopScene,
         .title = Labels::KEY_MULTI_TITLE,
         .picture = Tips,
         .ways = WithMenu({{Back, MyPageScene},
                           {MultiBattle, MultiBattleScene},
                           {MultiReady, MultiReadyScene},
                           {MultiResult, MultiResultScene},
                           {MultiYellTreasureBox, MultiYellTreasureBoxScene}})},
        {.scene = MultiReadyScene, .ways = WithMenu({{Back, MultiTopScene}, {MultiBattle, MultiBattleScene}})},
        {.scene = MultiYellTreasureBoxScene,
         .title = Labels::KEY_MULTI_YELL_TREASURE_BOX_TITLE,
         .ways = WithMenu({{Back, MultiTopScene}})},
        {.scene = MultiBattleScene, .header = {}, .ways = WithMenu({{MultiResult, MultiResultScene}})},
        {.scene = MultiResultScene,
         .title = Labels::KEY_MULTI_RESULT_TITLE,
         .header = TYPE_QUEST_RESULT,
         .ways = WithMenu({{Back, MultiTopScene}, {MultiTop, MultiTopScene}})},
        {.scene = QuestScene,
         .title = Labels::KEY_QUEST_TITLE,
         .picture = Tips,
         .ways = WithMenu({{Back, MyPageScene}, {RentalUnitSelect, RentalUnitSelectScene}, {EasyTalk, EasyTalkScene}})},
        {.scene = EasyTalkScene, .ways = WithMenu({{Back, QuestScene}})},
        {.scene = RentalUnitSelectScene,
         .title = Labels::KEY_RENTAL_UNIT_SELECT_TITLE,
         .ways = WithMenu({{Back, QuestScene}, {QuestMap, QuestMapScene}})},
        {.scene = QuestMapScene,
         .header = {},
         .picture = Summary,
         .ways = {{MyPage, MyPageScene},
                  {Quest, QuestScene},
                  {PvpResult, PvpResultScene},
                  {QuestBattle, QuestBattleScene}}},
        {.scene = QuestBattleScene,
         .header = {},
         .ways = {{QuestMap, QuestMapScene},
                  {QuestResult, QuestResultScene},
                  {Quest, QuestScene},
                  {MyPage, MyPageScene},
                  {Pvp, PvpScene},
                  {PvpResult, PvpResultScene}}},
        {.scene = QuestResultScene,
         .title = Labels::KEY_QUEST_RESULT_TITLE,
         .header = TYPE_QUEST_RESULT,
         .ways = {{MyPage, MyPageScene}, {Quest, QuestScene}}},
        {.scene = PvpResultScene, .header = TYPE_QUEST_RESULT, .ways = {{MyPage, MyPageScene}, {Pvp, PvpScene}}},
        {.scene = PartyScene,
         .title = Labels::KEY_PARTY_TITLE,
         .picture = Ads,
         .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = PlayerInfoScene,
         .title = Labels::KEY_PLAYER_INFO_TITLE,
         .picture = Tips,
         .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = PvpScene,
         .title = Labels::KEY_PVP_TITLE,
         .picture = Tips,
         .ways = WithMenu(
             {{Back, MyPageScene}, {QuestMap, QuestMapScene}, {PvpMapEdit, PvpMapEditScene}, {PvpLog, PvpLogScene}})},
        {.scene = PvpMapEditScene,
         .title = Labels::KEY_CREATE_DEFENSE_MAP_TITLE,
         .header = {},
         .ways = WithMenu({{Back, PvpScene}, {PvpMapEdit, PvpMapEditScene}})},
        {.scene = PvpLogScene,
         .title = Labels::KEY_PVP_LOG_TITLE,
         .ways = WithMenu({{Back, PvpScene}, {PvpLogMap, PvpLogMapScene}})},
        {.scene = PvpLogMapScene,
         .title = Labels::KEY_PVP_LOG_MAP_TITLE,
         .header = {},
         .ways = WithMenu({{Back, PvpLogScene}, {PvpLogMvp, PvpLogMvpScene}})},
        {.scene = PvpLogMvpScene, .title = Labels::KEY_PVP_LOG_MVP_TITLE, .ways = WithMenu({{Back, PvpLogMapScene}})},
        {.scene = ShopScene, .title = Labels::KEY_SHOP_TITLE, .picture = Tips, .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = StrengthScene,
         .title = Labels::KEY_STRENGTH_TITLE,
         .picture = Ads,
         .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = PresentBoxScene,
         .title = Labels::KEY_PRESENT_BOX_TITLE,
         .ways = WithMenu({{Back, MyPageScene}, {StrengthWeaponSell, StrengthScene}})},
        {.scene = NovelSelectScene,
         .title = Labels::KEY_NOVEL_SELECT_TITLE,
         .ways = WithMenu({{Back, MyPageScene}, {Novel, NovelScene}})},
        {.scene = NovelScene, .header = {}, .ways = {{Back, NovelSelectScene}}},
        {.scene = ItemScene, .title = Labels::KEY_ITEM_USE_05, .ways = WithMenu({{Back, MyPageScene}})},
        {.scene = MigrationScene, .title = Labels::KEY_TITLE_03, .ways = WithMenu({{Back, MyPageScene}})},
    };
};

using Trigger = SceneFlow::Trigger;

// A trigger needs an entry here before a row can use it, since `Initialize` asks `NameOf` for the
// name of every way and that throws when there is none. Changing a string changes both the event
// name in the switcher's table and the text that `ParseTrigger` accepts. The order is free, as
// both searches compare values; if a name or a trigger stood twice, the first would win.
constexpr std::pair<Trigger, std::string_view> triggerNames[] = {
    {Trigger::Back, "Back"},
    {Trigger::InitLoad, "InitLoad"},
    {Trigger::AllResourcesDownLoad, "AllResourcesDownLoad"},
    {Trigger::AutoRunMode, "AutoRunMode"},
    {Trigger::Challenge, "Challenge"},
    {Trigger::DataTakeOver, "DataTakeOver"},
    {Trigger::EasyTalk, "EasyTalk"},
    {Trigger::Friend, "Friend"},
    {Trigger::StrengthGuardian, "StrengthGuardian"},
    {Trigger::StrengthWeaponSell, "StrengthWeaponSell"},
    {Trigger::Help, "Help"},
    {Trigger::Inquiry, "Inquiry"},
    {Trigger::LoginBonus, "LoginBonus"},
    {Trigger::LeaveBonus, "LeaveBonus"},
    {Trigger::Logo, "Logo"},
    {Trigger::Lottery, "Lottery"},
    {Trigger::LotteryProduction, "LotteryProduction"},
    {Trigger::LotteryResult, "LotteryResult"},
    {Trigger::MultiTop, "MultiTop"},
    {Trigger::MultiReady, "MultiReady"},
    {Trigger::MultiBattle, "MultiBattle"},
    {Trigger::MultiResult, "MultiResult"},
    {Trigger::MultiYellTreasureBox, "MultiYellTreasureBox"},
    {Trigger::MyPage, "MyPage"},
    {Trigger::OptionSettings, "OptionSettings"},
    {Trigger::NovelSelect, "NovelSelect"},
    {Trigger::Novel, "Novel"},
    {Trigger::Party, "Party"},
    {Trigger::PlayerInfo, "PlayerInfo"},
    {Trigger::PresentBox, "PresentBox"},
    {Trigger::Pvp, "Pvp"},
    {Trigger::PvpMapEdit, "PvpMapEdit"},
    {Trigger::PvpResult, "PvpResult"},
    {Trigger::PvpLog, "PvpLog"},
    {Trigger::PvpLogMap, "PvpLogMap"},
    {Trigger::PvpLogMvp, "PvpLogMvp"},
    {Trigger::Quest, "Quest"},
    {Trigger::RentalUnitSelect, "RentalUnitSelect"},
    {Trigger::QuestMap, "QuestMap"},
    {Trigger::QuestBattle, "QuestBattle"},
    {Trigger::QuestResult, "QuestResult"},
    {Trigger::Shop, "Shop"},
    {Trigger::StampEdit, "StampEdit"},
    {Trigger::Strength, "Strength"},
    {Trigger::TermsOfService, "TeamsOfService"},
    {Trigger::Title, "Title"},
    {Trigger::Tutorial, "Tutorial"},
    {Trigger::Item, "Item"},
    {Trigger::Migration, "Migration"},
};

// Lives as a service, so that every call of `Initialize` sees the same flag.
struct Installation {
    bool done = false;
};

// The switcher's table deals in state classes, so both ends of a transition pass through here: the
// scene that is left and the scene it leads to. The view is copied into a string of its own for
// the call.
MiniStateClass StateOf(std::string_view scene) {
    return SceneState::Class(std::string(scene));
}

} // namespace

// Makes one registration from each row: the scene's name, its state class and one transition for
// each way. The row of LogoScene becomes "LogoScene" with the single transition "Title" to the
// state of TitleScene. NoticeScene gets 28 transitions, its own Back and the 27 of the menu.
void SceneFlow::Initialize() {
    // `exchange` reads the old flag and raises it in one step, before any of the work. A later
    // call therefore returns at once, and so does one that comes while the table is still being
    // set up.
    if (std::exchange(Service<Installation>().done, true)) return;
    MiniStateTransition table;
    for (const Row& row : Table::rows) {
        std::vector<MiniStateMap> transitions;
        // A trigger that a row holds twice is passed on twice, the scene's own entry first, in the
        // order that `WithMenu` left.
        for (const Way& way : row.ways) transitions.emplace_back(std::string(NameOf(way.trigger)), StateOf(way.target));
        table.Register(std::string(row.scene), StateOf(row.scene), transitions);
    }
    // Handed over only when it is complete, and moved because nothing here needs it afterwards:
    // `Find` and `Target` go on reading `rows`.
    SceneSwitcher::Setup(std::move(table));
}

// Compares the whole name, case included, unlike `ParseTrigger`. Both possible results are static,
// so a caller may keep the reference.
const SceneFlow::Row& SceneFlow::Find(std::string_view scene) {
    // Has an empty scene name, no title, the header TYPE_OTHER, no picture and no ways. With it
    // callers need no check for a missing row, and `Target` simply finds no way out.
    static const Row unlisted;
    const auto row = std::ranges::find(Table::rows, scene, &Row::scene);
    return row != std::end(Table::rows) ? *row : unlisted;
}

// Looks up the row first and then the trigger among its ways. From EasyTalkScene, Back gives
// QuestScene; from ShopScene it gives MyPageScene. From QuestMapScene it gives nothing, because
// that row lists only MyPage, Quest, PvpResult and QuestBattle. An unlisted scene gives nothing
// for any trigger.
std::optional<std::string_view> SceneFlow::Target(std::string_view scene, Trigger trigger) {
    const std::vector<Way>& ways = Find(scene).ways;
    const auto way = std::ranges::find(ways, trigger, &Way::trigger);
    // The explicit `optional` gives the two branches a common type. The view inside points to one
    // of the constants in `Scene`, so it stays valid after the call.
    return way != ways.end() ? std::optional(way->target) : std::nullopt;
}

// The result is a view of a literal and may be kept. `Initialize` copies it into a string for the
// switcher.
std::string_view SceneFlow::NameOf(Trigger trigger) {
    for (const auto& [known, name] : triggerNames)
        if (known == trigger) return name;
    // Reached when a trigger was added to the enum but not to `triggerNames`. If a row uses that
    // trigger, this already shows when `Initialize` builds the table, not first when somebody
    // takes that way. The message can give only the number, as the name is what is missing; Back
    // would be 0.
    throw std::logic_error(fmt::format("The trigger {} lacks a name in SceneFlow.cpp", std::to_underlying(trigger)));
}

// The whole text has to match, so "pvplog" gives PvpLog and not PvpLogMap. A result says only that
// the trigger exists, not that it leads anywhere from the present scene: "EasyTalk" is understood,
// yet `Target` has no such way from ShopScene.
std::optional<SceneFlow::Trigger> SceneFlow::ParseTrigger(std::string_view text) {
    for (const auto& [trigger, name] : triggerNames)
        if (ascii::EqualsIgnoringCase(text, name)) return trigger;
    // An unknown name is an ordinary answer here, because the text comes from data. `NameOf`
    // throws instead, since its argument comes from the code.
    return std::nullopt;
}

} // namespace orvane
