/*
 * Opens developer scenes in a running game, works their buttons and fields, and checks the sounds,
 * motions, orders, numbers and boards that follow. The fixture owns the journey, and Open takes it
 * from a warmed device and a prepared account to the named scene. The static helpers look into
 * whatever scene is current, so a test has to arrive somewhere before it uses them. The first test
 * takes the steps of Open by itself, leaving out the warming, because it is about a new device and
 * an unknown name.
 */
#include "engine/data/Record.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Template.h"
#include "engine/ui/InputField.h"
#include "game/battle/field/numbers/BulletTotalDamage.h"
#include "game/battle/field/numbers/DamageManager.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/debug/CreatePvpBaseSceneController.h"
#include "game/screens/debug/InitLoadEditor.h"
#include "game/waiting/debug/MapStageDebug.h"
#include "game/waiting/debug/MapTest.h"
#include "game/waiting/debug/ParameterEditorBlock.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// As `./play --scene NAME` does.
class DeveloperScenes : public testing::Test {
protected:
    void Open(const std::string& scene) {
        journey.WarmDevice();
        journey.PrepareAccount();
        ASSERT_TRUE(InitLoadEditor::Initialize(scene));
        ArriveAt(scene);
        StepSeconds(1); // The cover fades.
    }

    static Node& Root() { return World::Current().Scene(); }
    // The result is dereferenced unchecked, so a T must be on an active node of the scene.
    template <class T> static T& Find() { return *Root().GetBelow<T>(Search::ActiveOnly); }

    static SoundManager::Phrases Sounding(const char* channel) {
        // A phrase that is still fading out would otherwise be counted as sounding.
        Step(10); // Fades end.
        return CueSoundDriver::Get().Manager().PhrasesOfChannel(channel);
    }
    // Gives the part of each key after its colon, so "sheet:cue" becomes "cue"; a key without a
    // colon stays whole, as npos + 1 is 0. The names are joined without a gap: equality with one
    // name therefore also says that nothing else sounds, and "" means silence.
    static std::string Heard(const char* channel) {
        std::string cues;
        for (const auto& phrase : Sounding(channel))
            cues += phrase->GetOrder().key.substr(phrase->GetOrder().key.find(':') + 1);
        return cues;
    }

    static void Enter(const char* field, const char* text) { Root().Find<InputField>(field)->SetText(text); }

    Journey journey{InitLoadEditor::scene};
};

TEST_F(DeveloperScenes, AnyScreenOpensOnANewDeviceButNoUnknownOne) {
    {
        // The error is expected within this block alone; the known scene after it must open
        // without one.
        const ExpectedError expected("no scene \"Nowhere\"");
        EXPECT_FALSE(InitLoadEditor::Initialize("Nowhere"));
    }
    journey.PrepareAccount();
    ASSERT_TRUE(InitLoadEditor::Initialize("NovelSelectScene"));
    ArriveAt("NovelSelectScene");
    Tap("BackButton");
    ArriveAt("MyPageScene");
}

TEST_F(DeveloperScenes, TheSoundTestPlaysMusicBattlesAndVoices) {
    Open("SoundTestScene");
    RunUntil(Gone("Voice/Loading"));
    EXPECT_FALSE(Reads("bgm_battle_normal"));
    TapLabel("bgm_");
    EXPECT_TRUE(Heard("bgm").starts_with("bgm_"));
    // Changing the loop setting stops the music that is playing.
    Tap("Bgm/Loop");
    EXPECT_EQ(Heard("bgm"), "");
    Tap("Bgm/Volume");
    EXPECT_TRUE(Reads("50 %"));
    EXPECT_EQ(AppSound::GetVolume(AppSound::Sound::bgm), 0.5f);

    TapLabel("Charge");
    // The phrases are kept, not their names: if Accel started the same music anew, the cue would
    // still read bgm_battle_normal, but the phrases would differ.
    const auto first = Sounding("bgm");
    TapLabel("Accel");
    EXPECT_EQ(Sounding("bgm"), first);
    EXPECT_EQ(Heard("bgm"), "bgm_battle_normal");
    TapLabel("Bullet Time");
    EXPECT_EQ(Heard("bgm"), "bgm_battle_bullettime");
    const std::pair<const char*, const char*> conditions[] = {{"Invincible", "bgm_battle_pinch"},
                                                              {"Boss", "bgm_battle_boss_pinch"},
                                                              {"Pvp", "bgm_battle_pvp"},
                                                              {"Legend", "bgm_battle_pvp_legend"}};
    // No toggle is tapped back, so each row is heard with the ones above it already tapped: Boss
    // after Invincible gives bgm_battle_boss_pinch. A toggle silences the music, and the next
    // action starts the cue that fits.
    for (const auto& [toggle, cue] : conditions) {
        Tap(toggle);
        EXPECT_EQ(Heard("bgm"), "");
        TapLabel("Shield");
        EXPECT_EQ(Heard("bgm"), cue);
    }

    for (const char* id : {"77", "1021"}) {
        Enter("CharacterId", id);
        Tap("Load");
    }
    // The second character takes the place of the first, so 77 is no longer named and the first
    // voice cue belongs to 1021.
    EXPECT_FALSE(Reads("CharacterID :77"));
    Tap("Voice/Loop");
    Tap(Root().Find("Voice/Cues/Content")->ChildAt(0));
    EXPECT_TRUE(Sounding("voice").at(0)->GetOrder().key.starts_with("1021main:"));
    Picture("debug_sound");

    Tap("Quit");
    ArriveAt("MyPageScene");
    // The scene had set the volume to 0.5; leaving it must give the full volume back to the rest
    // of the game.
    EXPECT_EQ(AppSound::GetVolume(AppSound::Sound::bgm), 1);
}

TEST_F(DeveloperScenes, TheSkeletonTestPlaysMotionsAndKeepsItsOverlays) {
    Open("SkeletonTestScene");
    Tap("damage");
    EXPECT_EQ(Find<Skeleton>().AnimationName(), "damage");
    // The damage motion plays once and falls back to waiting within a second, whereas the attack
    // below still runs after five because it loops.
    StepSeconds(1);
    EXPECT_EQ(Find<Skeleton>().AnimationName(), "wait");
    Tap("Attack");
    StepSeconds(5);
    EXPECT_TRUE(Find<Skeleton>().AnimationName() == "attack" && Find<Skeleton>().Loops());
    // The overlays are switched on before another entry is chosen, so they have to outlast that
    // change.
    for (const auto button : {"Aura", "Target", "Shadow"}) Tap(button);
    TapLabel("0021_test_move");
    EXPECT_TRUE(Shown("AccelAura") && Shown("TargetTemplate") && Shown("shadowTemplate"));
    Tap("Weapon2");
    EXPECT_EQ(Find<Skeleton>().SkinName(), "weapon_2");
    HitKey(Key{'a'});
    RunUntil(Shown("ShieldActive"), 3);
    Picture("debug_skeleton");
    Tap("WhiteFlush");
    // The flash shows as a red part above 0 in the dark tint. It is looked for step by step, since
    // it need not last.
    EXPECT_TRUE(StepUntil([] { return Find<Skeleton>().DarkTint().r > 0; }, 3));
}

TEST_F(DeveloperScenes, TheSortTestOrdersItsLines) {
    Open("TestScene");
    // The steps build on each other. The first Updown turns the opening order round and the second
    // turns it back, so the keys after them sort in the direction the scene opened with.
    const std::pair<const char*, const char*> steps[] = {{"Updown", "987654321"},     {"Updown", "123456789"},
                                                         {"ATTACK", "246813579"},     {"MultiATTACK", "824651793"},
                                                         {"MultiSPEED", "369714258"}, {"MultiHP", "845192673"}};
    for (const auto& [button, expected] : steps) {
        Tap(button);
        std::string ids;
        // The third character of a line's name is its id, which works because the ids have one
        // digit.
        for (const Node* line : Root().Find("Lines")->Children()) ids += line->Name()[2];
        EXPECT_EQ(ids, expected) << button;
    }
    Picture("debug_sort");
}

TEST_F(DeveloperScenes, TheDownloadTestFetchesNothingThatIsCachedInTheServersVersion) {
    Open("DownloadScene");
    RunUntil(Reads("リソースよめました"));
    // Open has warmed the device, so reading the resources must end without one request for an .ab
    // file.
    EXPECT_EQ(CountCalls(journey.Server(), ".ab"), 0);
    Picture("debug_download");
}

TEST_F(DeveloperScenes, TheDamageCheckerShowsNumbersAndTheirTotal) {
    Open("DamageTestScene");
    Tap("Option");
    TapLabel("Heal");
    EXPECT_TRUE(Reads("オプション:Heal") && Gone("OptionList"));
    Tap("Total");
    // The empty entry in the middle must neither show a number nor disturb the total: two numbers
    // remain, and 1200 + 34 = 1234.
    for (const char* damage : {"1200", "", "34"}) {
        Enter("NumValue", damage);
        Tap("Show");
    }
    EXPECT_EQ(Root().GetAllBelow<DamageNum>().size(), 2);
    EXPECT_EQ(Find<BulletTotalDamage>().Total(), 1234);
    Step(8);
    Picture("debug_damage");
    TapLabel("トータル終わり");
}

TEST_F(DeveloperScenes, TheTreasuresSparksFlyAndGo) {
    Open("TreasureBoxGetTestScene");
    Tap("Create");
    // The effect is still there after 0.7 seconds and has to be gone within two more.
    StepSeconds(0.7);
    EXPECT_TRUE(Shown("TreasureBoxGet"));
    Picture("debug_treasure");
    RunUntil(Gone("TreasureBoxGet"), 2);
}

TEST_F(DeveloperScenes, ParameterRowsStepWithinTheirBounds) {
    using Block = ParameterEditorBlock;
    Open("CreateDefenseMapScene");
    Node& panel = Build(R"(<Template name="Tuning" size="720 300"><VerticalLayout/></Template>)");
    // The four numbers are the value, the lower and upper bound and the step. 9 + 2 would be 11
    // and stops at 10, a second Plus stays there, and Minus gives 8. The share goes from 0.5 to
    // 0.8 and then stops at 1 instead of 1.1.
    Block& count = Block::Create(panel, "count", Block::Number<int>{9, 0, 10, 2});
    Block& share = Block::Create(panel, "share", Block::Number<float>{0.5f, 0, 1, 0.3f});
    Block& flag = Block::Create(panel, "flag", false);
    const std::tuple<Block&, const char*, const char*> steps[] = {
        {count, "Plus", "10"}, {count, "Plus", "10"},     {count, "Minus", "8"},   {share, "Plus", "0.8"},
        {share, "Plus", "1"},  {flag, "BoolBtn", "True"}, {flag, "Reset", "False"}};
    for (const auto& [row, button, shown] : steps) {
        Tap(*row.GetNode().Find(button));
        EXPECT_EQ(row.GetNode().Find<Text>("Value")->GetText(), shown);
    }
    // Reset brought the flag back to the value it was created with, while count ended at 8 and not
    // at its 9.
    EXPECT_TRUE(flag.IsDefault() && !count.IsDefault());
    Picture("debug_parameters");
}

TEST_F(DeveloperScenes, ABoardIsLaidOutInPlaceOfTheLast) {
    CreatePvpBaseSceneController::Create({}); // Its scene is not open yet.
    Open("CreatePvpBaseScene");
    EXPECT_GT(Root().GetAllBelow<CommonMapStage>().size(), 2) << "the player's own map comes first";
    Picture("debug_own_base");
    const auto sketch = FromJson<MapTest::QuestMapMaster>(R"({"StageList": [
        {"Id": 1, "StagePosition": {"x": 200, "y": 600}, "NextStageList": [{"Id": 2}]},
        {"Id": 2, "StagePosition": {"x": 700, "y": 300}}]})");
    CreatePvpBaseSceneController::Board board{.vignettes = {{0, Sprite::Named("common_etc_map_vignette")}},
                                              .stage = AppAssetManager::GetAsset<Template>("QuestMapStage"),
                                              .roadChip = AppAssetManager::GetAsset<Template>("RoadChip")};
    // Each entry of NextStageList becomes a road from its stage: stage 1 names 2, which makes
    // Route_1_2, and stage 2 names none.
    for (const auto& [id, place, next] : sketch.value().StageList) {
        board.map.stage_list.push_back({.stage_id = id, .position_x = int(place.x), .position_y = int(place.y)});
        for (const auto& road : next)
            board.map.stage_route_list.push_back({.start_map_stage_id = id, .end_map_stage_id = road.Id});
    }
    // Laid out twice, the board must still have two stages and not four, and none of the player's
    // own map may be left.
    for (int time = 0; time < 2; ++time) CreatePvpBaseSceneController::Create(board);

    const auto stages = Root().GetAllBelow<CommonMapStage>();
    ASSERT_EQ(stages.size(), 2);
    EXPECT_EQ(stages[0]->GetNode().Scale().x, 0.5f);
    EXPECT_TRUE(Shown("Route_1_2"));
    EXPECT_EQ(MapStageDebug::Create(*stages[1]).GetText(), "StageId : 2");
    Picture("debug_base");
    CreatePvpBaseSceneController::OnFinish();
    EXPECT_TRUE(Gone("Stage_1") && Gone("Route_1_2"));
}

} // namespace

} // namespace orvane::test
