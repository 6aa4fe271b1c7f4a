/*
 * Plays the detail panel of a character: browsing, level-ups, limit breaks, skills, weapons, the
 * helper, the tutorial's steps and characters that are not the player's. The fixture enters the
 * strengthening tab with a player prepared for growth, and the tests then open the panel for a
 * list of characters and tap their way through it. What a preview promised is compared with the
 * panel's texts afterwards, and often with the client's records and the sample server's too. Data
 * that a test wants to be different are changed before the panel that shows them is opened or
 * refreshed.
 */
#include "engine/draw/Skeleton.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/items/Materials.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/character/skills/SkillExplanation.h"
#include "game/ui/Button.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Growth.h"
#include "tests/support/PatientPlayer.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

constexpr int tika = 1011;
constexpr int garo = 1021;
constexpr int lune = 1051;

// An empty path gives the panel itself. Otherwise the search begins below the panel, so a node of
// the same name elsewhere on the canvas is not taken. The panel must be open.
Node& Detail(std::string_view path = {}) {
    Node& root = *World::Current().FindActive("CharacterDetailPanel");
    return path.empty() ? root : *root.Find(path);
}

class CharacterJourney : public testing::Test {
protected:
    // The list is a copy, so the record is returned by value and does not follow later changes:
    // ask again after each request. The player must own the character, because the result of the
    // search is used unchecked.
    api::UserCharacter OnServer(int characterId) const {
        const auto characters = journey.OnServer().characters;
        return *std::ranges::find(characters, characterId, &api::UserCharacter::character_id);
    }

    // Made anew for each test, so no growth, material or weapon is carried over from one to the
    // next.
    Journey journey{OnTab(StrengthType::Character, PrepareForGrowth)};
};

TEST_F(CharacterJourney, BrowsesRoundAndShowsPictureFigureAndStory) {
    OpenDetail({tika, garo, lune});
    EXPECT_FALSE(Shown("HomeButton"));
    EXPECT_EQ(TextOf("LvText"), "1/40");
    CalmPicture("character_detail");

    // The list is a ring: left of its first entry, Tika, comes the last, Lune. Dragging to the
    // left goes forward, and from Lune that leads round to Tika again.
    Tap("LeftTap");
    EXPECT_EQ(TextOf("NamePlate/CharacterName"), "ルネ");
    Drag({-200, 0}, {-450, 0});
    EXPECT_EQ(TextOf("NamePlate/CharacterName"), "ティカ");

    Tap("BasicInfoTab");
    Tap("IllustChangeButton");
    // The handle does not keep the figure alive. It is tested again after the next character has
    // come, when the old figure must be gone.
    const Handle<Skeleton> figure = Detail().GetBelow<Skeleton>();
    CalmPicture("character_figure");
    // Each tap on the stand plays the next motion. The fifth tap gets "standby" once more, which
    // shows that the four go round.
    for (const char* motion : {"standby", "damage", "attack", "win", "standby"}) {
        Tap("ModelStand");
        EXPECT_EQ(figure->AnimationName(), motion);
    }
    RunUntil({"it idles again", [&] { return figure->AnimationName() == "wait"; }});
    Tap("RightTap");
    EXPECT_FALSE(figure);

    Tap("AnimFadeIn");
    Tap("WholeBodyCharacterPanel");
    Tap("DetailStage/BackButton");
    EXPECT_FALSE(Shown("CharacterDetailPanel"));
    EXPECT_TRUE(Shown("HomeButton"));
}

TEST_F(CharacterJourney, LevelsUpAsThePreviewSaid) {
    OpenDetail({tika, garo});
    Tap("ExpValueUpButton");
    // With no material chosen there is nothing to confirm.
    EXPECT_FALSE(Works("CharacterLevelUpPanel/OkButton"));
    Tap("PlusButton3");
    Tap("PlusButton1");
    Drag({-200, 0}, {-450, 0}); // The materials are hers, so nobody else may come into view.
    EXPECT_EQ(TextOf("NamePlate/CharacterName"), "ティカ");
    CalmPicture("character_level_up");
    // The preview's level, attack and missing experience are kept here and must reappear as the
    // real values after the level-up.
    const std::string level = TextOf("LeveUpText"), attack = TextOf("AtkUpText"), missing = TextOf("NeedExpText");

    const Node& ok = Detail("CharacterLevelUpPanel/OkButton");
    // The button is hit twice with no step of time in between. Only one add_exp may reach the
    // server, or the materials would be paid for twice.
    Press(ok), Release(), Tap(ok);
    RunUntil(Shown("LevelUpIcon"));
    StepSeconds(0.5);
    Picture("character_level_up_done");
    EXPECT_TRUE(IsSounding("se", "bgm_lebelup") && IsSounding("voice:player:1011", "tika_levelup"));
    EXPECT_EQ(CountCalls(journey.Server(), "add_exp"), 1);
    EXPECT_EQ(OnServer(tika).exp, 2600);
    EXPECT_EQ(TextOf("LvText"), level + "/40");
    EXPECT_EQ(TextOf("AtkText"), attack);
    EXPECT_EQ(TextOf("NeedExpText"), missing);
    EXPECT_EQ(TextOf("NumberMaX1"), "9");

    // Holding the button goes on adding. Nine of this material are left, and after 1.5 seconds the
    // sum must have stopped at nine.
    Press(Detail("PlusButton1"));
    StepSeconds(1.5);
    Release();
    EXPECT_EQ(TextOf("SelectSum1"), "9");
    // All materials together reach the limit of 40, so no experience is missing any more and a
    // dash stands in place of the number. At 40/40 the way into the panel is closed.
    Tap("AllSelectButton");
    EXPECT_EQ(TextOf("NeedExpText"), "-");
    Tap("IllustChangeButton"); // Now her figure stands there, and the picture that beams is put away.
    Tap("CharacterLevelUpPanel/OkButton");
    Tap("CharacterLevelUpPanel/CloseButton");
    EXPECT_EQ(TextOf("LvText"), "40/40");
    EXPECT_FALSE(Works("ExpValueUpButton"));
}

TEST_F(CharacterJourney, BreaksLimitsUntilTheMaterialIsGone) {
    OpenDetail({tika});
    // With a single character in the list there is nowhere to browse to.
    EXPECT_FALSE(Shown("LeftTap"));
    Tap("LimitBreakButton");
    CalmPicture("character_limit_break_select");
    EXPECT_FALSE(Works("ItemFrame2"));
    Tap("ItemFrame1");
    CalmPicture("character_limit_break_confirm");
    // The promised health is checked twice: on the panel that celebrates the limit break and in
    // the detail behind it.
    const std::string hp = TextOf("AfterHp");
    Tap("LimitBreakExecutPanel/OkButton");
    RunUntil(Shown("CharacterLimitBreakPanel"));
    StepSeconds(1.2);
    Picture("character_limit_break");
    EXPECT_TRUE(IsSounding("bgm", "bgm_chara_genkai") && IsSounding("voice:player:1011", "tika_limit_break"));
    EXPECT_EQ(TextOf("AfterHPNum"), hp);
    Tap("CharacterLimitBreakPanel");
    EXPECT_EQ(TextOf("HpText"), hp);

    // The material is taken away on both sides. A change on the server does not reach the client
    // by itself, so the client's record is set to zero by hand, before the next limit break looks
    // at what is left.
    journey.ChangeOnServer([](sample::Player&, sample::Possessions owned) { owned.SpendMaterial(2003, 20); });
    UserContainer::GetUserMaterialId(2003)->number = 0;
    BreakLimitOnce();
    EXPECT_EQ(OnServer(tika).upper_count, 2);
    EXPECT_FALSE(Works("LimitBreakButton"));
}

TEST_F(CharacterJourney, LearnsAndRaisesSkillsAndSpecialAttacks) {
    OpenDetail({tika});
    // Compared as a number, since the skill is only known to raise the speed and the text alone
    // would not tell up from down.
    const int speed = std::stoi(TextOf("SpdText"));
    Tap("SkillPanel2");
    CalmPicture("character_skill_select");
    Tap("CharacterSkillG_8003");
    CalmPicture("character_skill_check");
    Tap("CharacterSkillGivingCheckPanel/OkButton");
    RunUntil({"she is faster", [&] { return std::stoi(TextOf("SpdText")) > speed; }});
    EXPECT_EQ(TextOf("SkillName"), "速さの心得");

    FeedSmallPhials(1); // Replaces her record under the skill tab.
    EnhanceAt("SkillPanel2");
    EXPECT_EQ(TextOf("SkillLevel"), "Lv.2");
    EXPECT_EQ(OnServer(tika).skills.back().level, 2);
    // The slot is taken by now, so choosing another skill must ask before it overwrites the first.
    // The question is cancelled here.
    Tap("SkillAddButton");
    Tap("CharacterSkillG_8001");
    RunUntil(Reads("上書きしてよろしいですか"));
    CalmPicture("character_skill_overwrite");
    Tap("CharacterSkillGivingCheckPanel/CancelButton");

    Tap("SpecialAttackPanel2");
    // This first confirmation is cancelled and must cost nothing. The two that follow raise the
    // attack from level 1 to 3, and the count of the material below would betray a third payment.
    Tap("SkillUpButton");
    CalmPicture("character_special_attack_confirm");
    Tap("CharacterSpecialAttackStrengthPanel/CancelButton");
    EnhanceAt("SpecialAttackPanel2");
    EnhanceAt("SpecialAttackPanel2");
    CalmPicture("character_special_attack");
    EXPECT_EQ(TextOf("SkillLevel"), "Lv.3");
    EXPECT_FALSE(Works("SkillUpButton"));
    EXPECT_EQ(CountMaterial(6001), 14);

    // A character built afresh from the client's record must have the new level too. Otherwise
    // only the object on the screen would have been raised.
    const CharacterData rebuilt(*UserContainer::GetCharacter(OwnId(tika))->UserData());
    EXPECT_EQ(rebuilt.GetSpecialAttack(CommonConstant::BATTLE_MODE::CHARGE)->Level(), 3);
}

TEST_F(CharacterJourney, OffersToRaiseOnlyWhatTheRecordNames) {
    // A copy of the record loses its Charge attack and is stored before the panel opens. The
    // second panel belongs to that mode and must not offer to raise it, while the first still
    // does.
    api::UserCharacter record = *UserContainer::GetCharacter(OwnId(tika))->UserData();
    std::erase_if(record.special_attacks,
                  [](const auto& attack) { return attack.mode == CommonConstant::BATTLE_MODE::CHARGE; });
    UserContainer::SetCharacter(record);
    OpenDetail({tika});
    Tap("SpecialAttackPanel1");
    EXPECT_TRUE(Shown("SkillUpButton"));
    Tap("SpecialAttackPanel2");
    EXPECT_TRUE(Gone("SkillUpButton"));
}

TEST_F(CharacterJourney, TakesAWeaponFromAnotherAndPutsItDown) {
    OpenDetail({tika, lune});
    PickWeapon(8);
    // Browsing is shut off while the list of weapons is open.
    EXPECT_FALSE(Shown("RightTap"));
    // The attack shown for the picked weapon must become the character's own once the weapon is
    // equipped.
    const std::string attack = TextOf("EqAtkText");
    CalmPicture("character_weapon_pick");
    Tap("EquipmentChangeButton");
    RunUntil(Gone("WeaponEquipmentParamPanel"));
    EXPECT_EQ(TextOf("AtkText"), attack);
    Tap("CharacterWeaponListPanel/Close");

    Tap("RightTap");
    EXPECT_EQ(TextOf("WeaponEquipmentPanel/WeaponName"), "NO WEAPON");
    // Lune picks the weapon that Tika now holds. Unlike the first time, the change has to be
    // confirmed, and afterwards Tika's slot is empty: a weapon has one holder at a time.
    PickWeapon(8);
    Tap("EquipmentChangeButton");
    RunUntil(Reads("装備中です"));
    CalmPicture("character_weapon_check");
    TapLabel("はい");
    RunUntil(Gone("WeaponEquipmentParamPanel"));
    EXPECT_FALSE(UserContainer::GetCharacter(OwnId(tika))->GetWeapons(0));

    Tap("WeaponSimpleSelect");
    TapLabel("はずす");
    RunUntil(Gone("WeaponEquipmentParamPanel"));
    // Looks through all weapons on the server, so it also finds one that was taken off only in the
    // client.
    for (const auto& weapon : journey.OnServer().weapons) EXPECT_NE(weapon.user_character_id, OwnId(lune));

    PickWeapon(8); // A pick that is not equipped goes with the list.
    Tap("CharacterWeaponListPanel/Close");
    EXPECT_EQ(TextOf("WeaponEquipmentPanel/WeaponName"), "NO WEAPON");
    EXPECT_FALSE(Works("WeaponIconPanel"));
}

TEST(CharacterFigure, HoldsTheExclusiveWeaponOnlyWhenItIsItsOwn) {
    constexpr int owner = 1012;
    // This journey prepares its own player, because the character 1012 has to be received in
    // addition to the usual preparation.
    Journey journey(OnTab(StrengthType::Character, [](sample::Player& player, sample::Possessions owned) {
        PrepareForGrowth(player, owned);
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::CHARACTER, .id = owner, .number = 1});
    }));
    OpenDetail({owner, tika});
    // The first turn is for 1012 and the second, after RightTap, for Tika. The same weapon 8 gives
    // the first the skin weapon_2, while Tika keeps weapon_1.
    for (const char* skin : {"weapon_2", "weapon_1"}) {
        Tap("IllustChangeButton");
        PickWeapon(8);
        EXPECT_EQ(Detail().GetBelow<Skeleton>()->SkinName(), skin);
        Tap("CharacterWeaponListPanel/Close");
        // The weapon was only picked and not equipped, so closing the list must put the figure
        // back as it was.
        EXPECT_EQ(Detail().GetBelow<Skeleton>()->SkinName(), "weapon_1");
        Tap("RightTap");
    }
}

TEST_F(CharacterJourney, NothingElseHappensWhileARequestWaitsForItsRetry) {
    OpenDetail({tika, garo});
    const FailuresMayCome inTheLog;
    // The first request loses its connection, and the player asks for the retry. The taps that
    // follow fall into the time before the retry has been answered.
    journey.Server().FailNext("character/enhance_skill", Failure::ClosedConnection);
    Tap("SkillPanel1");
    Tap("SkillUpButton");
    Tap("CharacterSpecialAttackStrengthPanel/OkButton");
    TapLabel(PatientPlayer::retry);
    StepSeconds(0.5);

    // None of these may do anything: not the next character, not a second enhancement, not the way
    // back. They are tapped directly on their nodes, whether or not they would answer a player.
    for (const char* button : {"RightTap", "SkillUpButton", "DetailStage/BackButton"}) Tap(Detail(button));
    Drag({-200, 0}, {-450, 0});
    RunUntil(PlayerMayAct());
    EXPECT_EQ(TextOf("NamePlate/CharacterName"), "ティカ");
    EXPECT_EQ(TextOf("SkillLevel"), "Lv.2");
    // The number left shows that the enhancement was paid for once, although its request was sent
    // twice.
    EXPECT_EQ(CountMaterial(5001), 21);
}

TEST_F(CharacterJourney, ALimitBreakOnItsWayIsNeitherRepeatedNorCancelled) {
    OpenDetail({tika, garo});
    const FailuresMayCome inTheLog;
    journey.Server().FailNext("character/limit_break", Failure::ClosedConnection);
    Tap("LimitBreakButton");
    Tap("ItemFrame1");
    Tap("LimitBreakExecutPanel/OkButton");
    TapLabel(PatientPlayer::retry);
    StepSeconds(0.5);

    // A second OK would break the limit twice, and a cancel would close the panel under a request
    // that is still on its way.
    for (const char* button : {"LimitBreakExecutPanel/OkButton", "LimitBreakExecutPanel/CancelButton"})
        Tap(*World::Current().FindActive(button));
    RunUntil(Shown("CharacterLimitBreakPanel"));
    RunUntil(PlayerMayAct());
    // One limit break and one payment, both read from the server.
    EXPECT_EQ(OnServer(tika).upper_count, 1);
    EXPECT_EQ(Held(journey, 2001), 10);
}

TEST_F(CharacterJourney, OnlyOneCharacterIsTheHelper) {
    OpenDetail({garo, tika});
    // With two characters in the list, the same button leads from Garo to Tika and back again. The
    // node is kept so that it can be used for both ways.
    const Node& next = Detail("RightTap");
    Tap("HelperButton");
    RunUntil(Shown("HelperOn"));
    Tap(next);
    Tap("HelperButton");
    RunUntil(Shown("HelperOn"));
    Tap(next);
    // Garo was made the helper first. That his button offers it again shows that the panel has
    // learned of the change made at Tika's.
    EXPECT_TRUE(Shown("HelperButton"));
    EXPECT_EQ(OnServer(tika).helper_flag, 1);
    EXPECT_EQ(OnServer(garo).helper_flag, 0);
}

TEST_F(CharacterJourney, TellsTheFirstTutorialEachStepOfALevelUp) {
    using enum Tutorial::Step;
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // The tutorial must be running before the panel opens, since the opening itself is the first
    // step reported.
    tutorial->SetInitialScenarioRunning(true);
    OpenDetail({tika});
    EXPECT_EQ(tutorial->NowStep(), StrengthShowCharacterDetail);
    // The taps follow the way of a level-up: open the panel, add one material, confirm. The step
    // is read right after each tap, so it must be reported by the tap and not by the server's
    // answer.
    for (const auto& [button, step] : {std::pair("ExpValueUpButton", StrengthButtonTap),
                                       {"PlusButton1", StrengthMaterialTap},
                                       {"CharacterLevelUpPanel/OkButton", StrengthExecuteButtonTap}}) {
        Tap(button);
        EXPECT_EQ(tutorial->NowStep(), step) << button;
    }
}

TEST_F(CharacterJourney, KeepsOnlyTheVoicesOfWhoIsShown) {
    const auto hasVoices = [](int id) {
        return CueSoundDriver::Get().Manager().HasSheet(
            UserContainer::GetCharacterVoiceCueSheetName(UserContainer::GetCharacterKeyVoice(id)));
    };
    OpenDetail({garo, lune});
    // Voices are loaded in the background, so the test waits until they are there. Without that,
    // their absence later on would prove nothing.
    RunUntil({"he can speak", [&] { return hasVoices(garo); }});
    Tap("RightTap");
    RunUntil({"she can speak", [&] { return hasVoices(lune); }});
    EXPECT_FALSE(hasVoices(garo));
    Tap("DetailStage/BackButton");
    // The closed panel gets two frames to release its voices.
    Step(2);
    EXPECT_FALSE(hasVoices(lune));
}

TEST_F(CharacterJourney, ACharactersOwnCostsOfALimitBreakReplaceThoseOfItsRarity) {
    // The material of her rarity's rows is held; of 2003 there are 20.
    for (const auto& [id, number] : {std::pair(tika, 21), {garo, 20}})
        MasterContainer::SetCharacterLimitBreakExtraMaster(
            {.character_limit_break_extra_id = id, .character_id = id, .material_id = 2003, .number = number});
    // Tika would need 21 where 20 are held, so her button is dead. Garo needs exactly 20, which is
    // enough.
    OpenDetail({tika, garo});
    EXPECT_FALSE(Works("LimitBreakButton"));
    Tap("RightTap");
    Tap("LimitBreakButton");
    // The material of the rarity's row no longer has a price and cannot be chosen. The character's
    // own material stands in the third frame.
    EXPECT_EQ(TextOf("ItemFrame1/ItemRequired"), "×0");
    EXPECT_FALSE(Works("ItemFrame1"));
    Tap("ItemFrame3");
    EXPECT_EQ(TextOf("RequiredSum"), "20");
}

TEST_F(CharacterJourney, WithoutAMaterialNoSkillIsOffered) {
    // Only the client's records are emptied, before the panel opens. The choice of skills then has
    // nothing to show but its notice, and the slot stays empty.
    for (const auto& material : UserContainer::GetUserMaterialList()) material->number = 0;
    OpenDetail({tika});
    Tap("SkillPanel2");
    CalmPicture("character_skill_none");
    Tap("EmptyOkButton");
    RunUntil(Gone("CharacterSkillGivingSelectPanel"));
    EXPECT_EQ(TextOf("SkillDetail"), "Empty");
}

TEST_F(CharacterJourney, BareRecordsAreExplainedAsWholeCharactersAre) {
    OpenDetail({tika});
    SkillExplanation& explanation = *Detail().GetBelow<SkillExplanation>();
    const api::UserCharacter record = OnServer(tika);
    const auto words = [] { return TextOf("SkillName") + TextOf("SkillDetail"); };
    // Taps the icon for the words of the whole character, wipes them, and has the bare record
    // explained in the same place. Without the wiping, the old words would pass for new ones if
    // nothing had been shown.
    const auto expectSame = [&](const char* icon, auto show) {
        Tap(icon);
        const std::string whole = words();
        explanation.Show("", "");
        show();
        EXPECT_EQ(words(), whole) << icon;
        EXPECT_FALSE(Shown("SkillUpButton") || Shown("SkillAddButton"));
    };
    expectSame("LeaderSkillPanel", [&] { explanation.InitializeOther(record); });
    expectSame("SupportActionPanel", [&] { explanation.InitializeOtherSupportAction(record); });
    expectSame("SkillPanel1", [&] { explanation.InitializeOther(&record.skills.at(0)); });
}

TEST_F(CharacterJourney, CharactersOfOthersAndOfNobodyCanOnlyBeLookedAt) {
    OpenDetail({tika});
    // The canvas is taken from the open panel and outlives it, so that further panels can be
    // opened there by hand.
    Node& canvas = *Detail().Parent();
    Tap("DetailStage/BackButton");

    api::UserCharacter record = OnServer(tika);
    // A user id that differs by one makes the character somebody else's. The level 7 and the
    // weapon exist in this record alone, so the panel must be showing the record and not the
    // player's own Tika.
    record.user_id += 1;
    record.level = 7;
    record.weapon = {.user_weapon_id = 77, .user_id = record.user_id, .weapon_id = 1};
    CharacterDetail::Open(canvas, {MakeShared<CharacterData>(record)});
    Tap("SkillPanel1");
    EXPECT_EQ(TextOf("LvText"), "7/40");
    EXPECT_FALSE(Works("LimitBreakButton") || Works("SkillPanel3"));
    for (const char* button : {"ExpValueUpButton", "HelperButton", "EquipmentChangeButton", "SkillUpButton"})
        EXPECT_FALSE(Shown(button)) << button;
    Tap("WeaponIconPanel");
    EXPECT_EQ(TextOf("Facts/WeaponName"), "真鍮の剣");
    EXPECT_FALSE(Shown("LockKey"));
    Tap("Base/CloseButton");
    Tap("DetailStage/BackButton");

    // Built from the master's data alone, this character belongs to no user.
    const auto drawn = MakeShared<CharacterData>(MasterContainer::GetCharacterMaster(1052));
    auto& detail = CharacterDetail::Open(canvas, {drawn});
    EXPECT_FALSE(Shown("LimitBreakButton"));
    // Shows the same character fully grown, at 50/50. The buttons for the limit break and the
    // level-up now appear, but they must not work, as nobody owns the character.
    detail.SetCharacterDataMax(drawn);
    CalmPicture("character_draw_preview");
    EXPECT_EQ(TextOf("LvText"), "50/50");
    EXPECT_TRUE(Shown("LimitBreakButton") && Shown("ExpValueUpButton"));
    EXPECT_FALSE(Works("LimitBreakButton") || Works("ExpValueUpButton"));
}

} // namespace

} // namespace orvane::test
