/*
 * Plays through the guardian screens as a player would, by taps, drags and holds on named nodes,
 * and compares what the screen shows with what the sample server holds. A journey starts from a
 * prepared player, usually with three guardians, and opens the strength scene on the guardian tab.
 * From there the tests walk list, detail, level-up, limit break and ability slots. Expected values
 * come from master data, from a preview read before the request, or from the server's record after
 * it. The helpers wait until the player may act, because dialogs and answers take several steps.
 */
#include "engine/ui/Image.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/StoreAnswers.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/screens/equipment/guardian/GuardianGearAbilityDialog.h"
#include "game/screens/party/editor/GuardianInfoController.h"
#include "game/server/Send.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Lists.h"

#include <gtest/gtest.h>
#include <random>

namespace orvane::test {

namespace {

using CommonConstant::RESOURCE_TYPE;

// Master ids.
enum { Carillon = 1, Tomori = 2, Solleo = 3 };
// The three bells must keep consecutive ids: the preview test reads them as 3000 + row, in step
// with PlusButton1 to 3 and SelectSum1 to 3.
enum { BronzeBell = 3001, SilverBell = 3002, GoldBell = 3003, CarillonsKey = 4001 };

// Adds to what the sample player already has, so Carillon, who is not received here, stays the
// first guardian. The stock decides later results: the four keys are what the limit break test
// counts on.
void ThreeGuardians(sample::Player& player, sample::Possessions owned) {
    for (const int id : {Tomori, Solleo}) owned.Receive({.type = RESOURCE_TYPE::GUARDIAN, .id = id, .number = 1});
    owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = SilverBell, .number = 4});
    owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = GoldBell, .number = 2});
    owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = CarillonsKey, .number = 4});
    // Solleo was received last, so back() is his record. His id has no bit set in its lower 32, so
    // anything that narrows it to 32 bits would read 0 and fail the picker test.
    player.guardians.back().user_guardian_id = 1ll << 40;
}

// stoi reads the leading digits and ignores what follows, but throws when the text does not begin
// with a number, which fails the test at once.
int NumberIn(std::string_view text) {
    return std::stoi(TextOf(text));
}

std::string ShownName() {
    return TextOf("GuardianDetailPanel/GuardianName");
}

// In reading order.
IdList ListedAbilities() {
    RunUntil(PlayerMayAct());
    return CellIds("GearAbility_");
}

// May be called with no dialog open. It taps a close button once, so a dialog that left another
// one beneath it would make the wait below fail.
void CloseDialogs() {
    RunUntil(PlayerMayAct());
    if (LayerController::DialogCount() > 0) Tap("Base/CloseButton");
    RunUntil({"no dialog is open", [] { return LayerController::DialogCount() == 0; }});
}

TEST(GuardianJourney, TheDetailGoesRoundTheListAndClearsOnlyTheTappedMark) {
    Journey journey(OnTab(StrengthType::Guardian, ThreeGuardians));
    CalmPicture("guardian_list");
    Tap("GuardianSimple_2");
    EXPECT_EQ(ShownName(), "トモリ");
    EXPECT_FALSE(Shown("MenuButton"));
    CalmPicture("guardian_detail");

    Tap("BasicInfoTab");
    // The list runs Carillon, Tomori, Solleo. From the second, one step right gives the third, and
    // the next passes the end and comes back to the first.
    for (const std::string_view name : {"ソルレオ", "カリヨン"}) {
        Tap("GuardianDetailPanel/RightTap");
        EXPECT_EQ(ShownName(), name);
    }
    EXPECT_EQ(TextOf("NicknameName"), "時計塔の守り鐘");
    CalmPicture("guardian_story");

    Tap("GuardianDetailPanel/BackButton");
    EXPECT_TRUE(Shown("MenuButton"));
    EXPECT_FALSE(Shown("GuardianSimple_2/NewIconPanel"));
    // Carillon's detail was on screen too, but reached by the arrow and not by a tap on his cell,
    // so his mark must remain.
    EXPECT_TRUE(Shown("GuardianSimple_1/NewIconPanel"));
    // Opening the same guardian again must not send the request a second time, since his mark is
    // already gone.
    Tap("GuardianSimple_2");
    EXPECT_EQ(CountCalls(journey.Server(), "guardian/remove_new_flag"), 1);
}

TEST(GuardianJourney, LevelsUpLearnsAndBreaksItsLimit) {
    Journey journey(OnTab(StrengthType::Guardian, ThreeGuardians));
    Tap("GuardianSimple_1");
    Tap("ExpValueUpButton");
    Tap("AllSelectButton");
    EXPECT_EQ(TextOf("SldUpText"), "870");
    CalmPicture("guardian_level_up");

    // Neither a second tap nor a flick gets in while the server is asked.
    const Vec2 ok = MiddleOf(*World::Current().FindActive("GuardianLevelUpPanel/OkButton"));
    // The point is measured once beforehand, so the second tap lands on the same spot whatever
    // lies there by then.
    Tap(ok);
    Tap(ok);
    Drag({-200, 0}, {-600, 0});
    EXPECT_EQ(ListedAbilities(), (IdList{15, 14}));
    CalmPicture("guardian_abilities_learned");
    Tap("GuardianGearAbilityDialog/OkButton");
    Drag({-200, 0}, {-600, 0});
    Tap("GuardianLevelUpPanel/CloseButton");
    // Had either flick reached the detail behind the panel, another guardian's name would stand
    // here.
    EXPECT_EQ(ShownName(), "カリヨン");
    EXPECT_EQ(CountCalls(journey.Server(), "guardian/add_exp"), 1);
    // Level 10 is the limit before any break, so experience can't be added until the limit is
    // raised.
    EXPECT_FALSE(Works("ExpValueUpButton"));

    // Four keys pay for the first two breaks, and the one left for no more.
    Tap("LimitBreakButton");
    CalmPicture("guardian_limit_break_check");
    Tap("LimitBreakExecutPanel/OkButton");
    // A limit is 10 plus 5 for each break. Two breaks at once lead from 10 to 10 + 5 * 2 = 20.
    EXPECT_EQ(TextOf("BeforeLvMaxNum") + ">" + TextOf("AfterLvMaxNum"), "10>20");
    StepSeconds(1);
    CalmPicture("guardian_limit_break");
    Tap("GuardianLimitBreakPanel");
    // Three of the four keys are spent on the two breaks. The one left is too few for a third,
    // which shuts this button while the level-up opens again.
    EXPECT_EQ(TextOf("OrbText"), "1");
    EXPECT_FALSE(Works("LimitBreakButton"));
    EXPECT_TRUE(Works("ExpValueUpButton"));

    // Going to the neighbour and back makes the panel show this guardian anew, so the figures
    // can't be leftovers of the limit break screen.
    Tap("GuardianDetailPanel/RightTap");
    Tap("GuardianDetailPanel/LeftTap");
    EXPECT_EQ(TextOf("LevelGauge/LvText"), "10/20");
    Tap("GuardianDetailPanel/BackButton");
    EXPECT_EQ(TextOf("GuardianSimple_1/GuardianLevel"), "Lv.10");
}

TEST(GuardianJourney, ASlotTakesTheLearnedAbilitiesThatFitIt) {
    Journey journey(OnTab(StrengthType::Guardian, [](sample::Player& player, sample::Possessions owned) {
        player.guardians.front().level = 8;
        player.guardians.front().exp = 2000;
        owned.ApplyLevel(player.guardians.front());
    }));
    Tap("GuardianSimple_1");
    Tap("ListButton");
    // The full list isn't sorted by id, and it holds 16 and 17 as well, which the wider slot below
    // does not offer.
    EXPECT_EQ(ListedAbilities(), (IdList{13, 12, 11, 14, 15, 16, 17}));
    CalmPicture("guardian_abilities");
    CloseDialogs();

    Tap("ChargePanel");
    // A slot's list is narrowed to what fits it. Ability 16 is listed for this slot but can't be
    // chosen.
    EXPECT_EQ(ListedAbilities(), (IdList{12, 16}));
    EXPECT_FALSE(Works("GearAbility_16"));
    CloseDialogs();
    // Looking into the lists and closing them must leave the server alone.
    EXPECT_EQ(CountCalls(journey.Server(), "equip_ability"), 0);

    Tap("AccelPanel");
    Tap("GearAbility_15");
    // The name on the slot is the sign that the choice has gone through. The next slot is opened
    // after that, so the two changes don't overlap.
    RunUntil({"the slot has changed", [] { return TextOf("AccelPanel/AbilityName") == "はやての鐘・改"; }});
    Tap("PvpPanel");
    EXPECT_EQ(ListedAbilities(), (IdList{11, 15, 12, 13, 14}));
    Tap("GearAbility_12");
    RunUntil(Shown("PvpPanel/ChargeImg"));
    const api::UserGuardian guardian = journey.OnServer().guardians.front();
    // Ability 12 stands here twice. The charge slot still holds it, as its dialog was closed
    // without a choice, and the PvP slot, kept as defense_ability_id, may take the same one.
    EXPECT_EQ((std::array{guardian.accel_ability_id, guardian.charge_ability_id, guardian.defense_ability_id}),
              (std::array{15, 12, 12}));
}

TEST(GuardianJourney, OneFromAGiftKnowsItsAbilitiesAtOnce) {
    Journey journey(Start{.scene = "PresentBoxScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
                              // With the box emptied first, the gift below is the sole present, so
                              // there is one button to tap and the message counts one.
                              player.presents.clear();
                              owned.PutInPresentBox({.type = RESOURCE_TYPE::GUARDIAN, .id = Tomori, .number = 1},
                                                    "運営からの贈り物です。");
                          }});
    TapLabel("受け取る");
    RunUntil(Reads("1件のプレゼント"));
    CloseDialogs();

    // The scene is entered without a restart, so the abilities must have come with the gift and
    // not with a fresh login.
    JumpTo("StrengthScene");
    Tap("GuardianTab");
    Tap("GuardianSimple_2");
    Tap("PvpPanel");
    EXPECT_EQ(ListedAbilities(), (IdList{21, 22, 23}));
}

TEST(GuardianJourney, EachGuardiansArchiveHasTheIconsOfAllItsAbilities) {
    Journey journey(OnTab(StrengthType::Guardian, ThreeGuardians));
    // The guardian's path names the archive and the ability's path the sprite in it. A missing
    // icon is reported by the ability's name.
    for (const auto& guardian : UserContainer::GetGuardianList())
        for (const GearAbilityData& ability : GearAbilityOffer::All(*guardian))
            EXPECT_TRUE(AppAssetManager::GetAsset<Sprite>(guardian->ResourcePath(), ability.ResourcePath()))
                << ability.Name();
}

// A guardian somewhere below its highest level, and a random stock of materials.
void Shuffle(sample::Player& player, sample::Possessions owned, std::mt19937& random) {
    // The growth table is read from the client's data, while the guardian being changed is the
    // server's record.
    const Shared<GuardianData> known = UserContainer::GetGuardianList().front();
    api::UserGuardian& guardian = player.guardians.front();
    guardian.upper_count = random() % 4;
    // With u breaks the limit is 10 + 5u and the level falls between 1 and 9 + 5u, so a next level
    // exists. For u = 3 that is 1 to 24 under a limit of 25.
    guardian.level = 1 + random() % (9 + 5 * guardian.upper_count);
    const auto rows = known->GrowthGroup();
    // Row level - 1 belongs to the present level and row level to the next. The random part is cut
    // down to a multiple of 25 and stays below the gap: with a gap of 130, a remainder of 117
    // becomes 100.
    const int reached = rows.at(guardian.level - 1)->required_exp;
    // Often on a round number, so that a meal can end exactly on a level.
    guardian.exp = reached + random() % (rows.at(guardian.level)->required_exp - reached) / 25 * 25;
    owned.ApplyLevel(guardian);
    // Each number lies between 1 and 9, never 0, so no material the player had drops out of the
    // round, the keys included.
    for (api::UserMaterial& material : player.materials) material.number = 1 + random() % 9;
}

TEST(GuardianJourney, WhatAPreviewPromisesIsWhatTheServerGives) {
    Journey journey(OnTab(StrengthType::Guardian, ThreeGuardians));
    const auto held = [&](int id) { return Held(journey, id); };
    // The seed is fixed and the engine's sequence is laid down by the standard, so each run plays
    // the same rounds and a failure can be repeated by its round number.
    std::mt19937 random(13);
    for (int round = 0; round < 24; ++round) {
        SCOPED_TRACE(round);
        journey.ChangeOnServer(
            [&](sample::Player& player, sample::Possessions owned) { Shuffle(player, owned, random); });
        // The change above touched the server's record alone. Guardians and items are both fetched
        // again, and the line must fall quiet before the screen is used.
        Send(api::GuardianGetRequest{}, StoreGuardians);
        Send(api::ItemGetRequest{}, UserContainer::SetItemRequestResponse);
        RunUntil(LineIsQuiet());

        Tap("GuardianSimple_1");
        Tap("ExpValueUpButton");
        if (round % 6 == 0) Tap("AllSelectButton");
        // One to five tries at a random plus button. A button that takes no taps, for instance
        // because nothing more can be added, is passed over.
        for (int taps = 1 + random() % 5; taps > 0; --taps)
            if (const std::string plus = fmt::format("PlusButton{}", 1 + random() % 3); Works(plus)) Tap(plus);
        // The raised figure is shown just when the choice changes something. Otherwise the present
        // figure is itself the promise.
        const int level = NumberIn(Shown("LeveUpText") ? "LeveUpText" : "LevelGauge/LvText");
        const int shield = NumberIn(Shown("SldUpText") ? "SldUpText" : "SldText");
        const std::string missing = TextOf("NeedExpText");
        std::vector<int> left;
        // What should remain of each bell is worked out before the request: with 7 held and 3
        // chosen, 4.
        for (const int row : {1, 2, 3}) left.push_back(held(3000 + row) - NumberIn(fmt::format("SelectSum{}", row)));
        Tap("GuardianLevelUpPanel/OkButton");
        CloseDialogs();
        Tap("GuardianLevelUpPanel/CloseButton");

        const api::UserGuardian grown = journey.OnServer().guardians.front();
        EXPECT_EQ(std::pair(grown.level, grown.shield), std::pair(level, shield));
        EXPECT_EQ((std::vector{held(BronzeBell), held(SilverBell), held(GoldBell)}), left);
        EXPECT_EQ(TextOf("NeedExpText"), missing);

        // This runs in the rounds where a break can be paid for at this level. The promises are
        // again read before the OK, because the stock changes with it.
        if (Works("LimitBreakButton")) {
            Tap("LimitBreakButton");
            const int levelMax = NumberIn("AfterLimitLv");
            const int keysLeft = held(CarillonsKey) - NumberIn("RequiredSum");
            Tap("LimitBreakExecutPanel/OkButton");
            Tap("GuardianLimitBreakPanel");
            EXPECT_EQ(10 + 5 * journey.OnServer().guardians.front().upper_count, levelMax);
            EXPECT_EQ(held(CarillonsKey), keysLeft);
        }
        Tap("GuardianDetailPanel/BackButton");
    }
    // Keeps the block above from being skipped unnoticed: more than 10 of the 24 rounds must have
    // reached it.
    EXPECT_GT(CountCalls(journey.Server(), "guardian/limit_break"), 10);
}

TEST(GuardianJourney, ThePickerKnowsItsGuardianByAllOfItsId) {
    Journey journey(OnTab(StrengthType::Guardian, ThreeGuardians));
    // In this list the cells are named by master id, so Solleo is 3 here in spite of his large
    // user id. The picker below names its cells by user id.
    EXPECT_EQ(CellIds("GuardianSimple_"), (IdList{Carillon, Tomori, Solleo}));
    Tap("OrderButton");
    EXPECT_EQ(CellIds("GuardianSimple_"), (IdList{Solleo, Tomori, Carillon})) << "by any key the list turns round";
    SetFilter({"Attribute1"});
    EXPECT_EQ(CellIds("GuardianSimple_"), IdList{Tomori});
    Tap("SqueezeButton");
    CalmPicture("guardian_filter");
    CloseDialogs();

    auto& panel = ReplacePanel();
    const auto guardians = journey.OnServer().guardians;
    const IdList others{guardians[0].user_guardian_id, guardians[1].user_guardian_id};
    IdList picked;
    // Solleo is handed over as the present choice. He therefore gets a cell of his own, named with
    // Select, and is left out of the list beneath.
    panel.InitializeGuardian(*panel.GetNode().Parent(), 1ll << 40,
                             {&panel, [&](std::int64_t id) { picked.push_back(id); }});
    // Both others are listed, although the list screen was last filtered down to Tomori and turned
    // round.
    EXPECT_EQ(CellIds("GuardianSimple_"), others);
    CalmPicture("guardian_picker");

    // The first guardian is in both first parties.
    const auto badge =
        World::Current().FindActive(fmt::format("GuardianSimple_{}/PartySelect", others[0]))->Get<Image>();
    EXPECT_EQ(badge->GetSprite(), Sprite::Named("cmnicn_PT1_nml"));
    // The badge alternates between the two parties, so half a second later the same image shows
    // the other one.
    StepSeconds(0.5);
    EXPECT_EQ(badge->GetSprite(), Sprite::Named("cmnicn_PvP1_nml"));

    // A hold opens the detail and picks nothing, which is why it is missing from the picks at the
    // end.
    Hold(fmt::format("GuardianSimple_{}", others[1]));
    EXPECT_EQ(ShownName(), "トモリ");
    Tap("GuardianDetailPanel/BackButton");
    Tap(fmt::format("GuardianSimple_Select_{}", 1ll << 40));
    Tap(fmt::format("GuardianSimple_{}", others[0]));
    // Tapping the present choice reports its id as well, in all its 64 bits.
    EXPECT_EQ(picked, (IdList{1ll << 40, others[0]}));
}

TEST(GuardianJourney, AnEmptyPartySlotTakesTapsOnlyBehindALeader) {
    Journey journey(OnTab(StrengthType::Guardian));
    auto& slot = Build(R"(<Template name="Slot" size="280 112"><Object name="AreaBase"/><Object name="Title"/>
        <Button name="Guardian" fit="parent"><Image name="GuardianImage"/><Text name="LvText2"/><Text name="SLDText"/></Button>
        <Button name="Empty" fit="parent"><Text/></Button></Template>)")
                     .Add<GuardianInfoController>();
    std::string events;
    slot.InitializeOnClick({&slot, [&] { events += "tap "; }}, {&slot, [&] { events += "hold "; }});
    // The slot is empty both times. The first tap, without a leader, must add nothing, so a single
    // "tap " is left after two rounds.
    for (const bool hasNoLeader : {true, false}) {
        slot.Initialize(0, "", "0", "0", hasNoLeader);
        Tap(slot.GetNode());
    }
    EXPECT_EQ(events, "tap ");

    slot.Initialize(1, UserContainer::GetGuardianKey(Carillon), "1", "600", false);
    Hold("Slot/Guardian");
    // Just the beginning is compared, so events that follow the hold do not matter here.
    EXPECT_TRUE(events.starts_with("tap hold"));
    // The image was declared without a size and must have been stretched to the slot's own 280 by
    // 112.
    EXPECT_EQ(World::Current().FindActive("GuardianImage")->Size(), (Vec2{280, 112}));
}

} // namespace

} // namespace orvane::test
