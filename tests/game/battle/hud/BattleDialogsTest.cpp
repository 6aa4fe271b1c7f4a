/*
 * Opens the battle dialogs, taps through them and checks both the choice they return and the
 * settings they save. A test starts Await on a dialog's task, taps buttons by name or label, and
 * runs frames until the choice lands in the fixture. Settings, map data and the dialog layers are
 * static state shared by the whole program, so tests set what they depend on before opening a
 * dialog.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/battle/hud/dialogs/BattleContinueDialog.h"
#include "game/battle/hud/dialogs/BattleMenuDialog.h"
#include "game/battle/hud/dialogs/BuffStatusDialog.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/layers/LayerController.h"
#include "game/waiting/battle/BattleAutoSettingDialog.h"
#include "tests/support/Content.h"
#include "tests/support/Journey.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Choice = BattleMenuDialog::Choice;

class BattleDialogs : public testing::Test, public Owner {
protected:
    BattleDialogs() {
        MountBuiltinArchives();
        MountArchive("ab/ui/common/battleui.ab");
        MountArchive(Archives::volumeDialog);
        OptionSetting::Initialize();
        LayerController::SceneFadeIn(true);
        // Waiting here means that the test bodies start with the scene cover already open.
        RunUntil({"the cover is open", LayerController::IsSceneFadeInFinish});
    }

    // The task is taken by value so that it lives in the coroutine's frame; callers pass a
    // temporary, and a reference to it would dangle across the wait.
    Routine Await(Task<Choice> choice) { chosen = co_await choice; }
    void RunUntilChosen() {
        RunUntil({"a choice was made", [this] { return chosen.has_value(); }});
    }

    // Empty until a choice is made. A test that opens several dialogs must reset it, or
    // RunUntilChosen would return at once with the old choice.
    std::optional<Choice> chosen;
};

TEST_F(BattleDialogs, AVolumeIsHeardAtOnceAndSavedWhenTheOptionsClose) {
    auto& dialog = CommonVolumeDialog::Create();
    Start(Await(dialog.Choose({Choice::Leave, Choice::Resume, Choice::Enhance})));
    StepSeconds(0.5);
    Picture("battle_options");
    // Retire was not among the choices passed to Choose, so its button is hidden.
    EXPECT_FALSE(Shown("RetireButton"));

    dialog.Front().Find<Slider>("SeSlider")->SetValue(0.53f);
    EXPECT_FLOAT_EQ(AppSound::GetVolume(AppSound::Sound::se), 0.53f);
    // The slider changes the sound at once, but the stored value, kept in hundredths, stays at 100
    // until closing writes 53.
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.se, 100);

    Tap("CloseButton");
    RunUntilChosen();
    EXPECT_EQ(chosen, Choice::Resume);
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.se, 53);
    EXPECT_EQ(LayerController::DialogCount(), 0);
}

TEST_F(BattleDialogs, LeavingIsAskedAboutAndACancelBringsThePageBack) {
    Start(Await(CommonVolumeDialog::Create().Choose({Choice::Leave, Choice::Resume})));
    Tap("LeaveButton");
    TapLabel("いいえ");
    Tap("LeaveButton");
    // The second question is still open here: answering no led back to the page, where the button
    // could be tapped again, and nothing has been chosen yet.
    EXPECT_FALSE(chosen);
    TapLabel("はい");
    RunUntilChosen();
    EXPECT_EQ(chosen, Choice::Leave);
    EXPECT_EQ(LayerController::DialogCount(), 0);
}

TEST_F(BattleDialogs, RetiringTellsWhatItCostsOnThisMap) {
    // The words say that the grade returns to its initial state, does not change, or goes down.
    // Map type 1 gets the first wording although its lower-grade flag is set; for type 2 the flag
    // decides.
    const std::tuple<int, bool, std::string> cases[] = {
        {1, true, "初期状態に戻ります"}, {2, false, "変動しません"}, {2, true, "減少します"}};
    for (const auto& [mapType, lowerGrade, words] : cases) {
        const auto map = MakeShared<api::Map>();
        map->map_type = mapType;
        map->pvp_detail = MakeShared<api::PvpDetail>(api::PvpDetail{.is_lower_grade = lowerGrade});
        MapShareData::SetMapData(map);

        // Without this the second and third cases would pass on the choice left by the one before.
        chosen.reset();
        Start(Await(CommonVolumeDialog::Create().Choose({Choice::Retire})));
        Tap("RetireButton");
        RunUntil(Reads(words));
        TapLabel("リタイアする");
        RunUntilChosen();
        EXPECT_EQ(chosen, Choice::Retire);
    }
}

TEST_F(BattleDialogs, AnAutoSettingIsSavedAtOnceAndLeavesTheOthers) {
    OptionSetting::SetBattleAutoSetting({.gearSpeedType = 2, .specialFrequencyType = 2});
    Start(Await(BattleAutoSettingDialog::Create().Choose({Choice::Resume, Choice::Option, Choice::Enhance})));
    TapLabel("溜まり次第");

    const auto saved = AppLocalSettings::GetGameOption().battleAutoSetting;
    // The tap is stored without closing the dialog, and the two values set to 2 above must survive
    // the write.
    EXPECT_EQ(saved.clockBreakTargetType, 1);
    EXPECT_EQ(saved.gearSpeedType, 2);
    EXPECT_EQ(saved.specialFrequencyType, 2);
    EXPECT_FALSE(Shown("Special"));
}

TEST_F(BattleDialogs, TheContinueOfferShowsTheTreasureAtStake) {
    const struct {
        std::vector<api::TreasureBox> boxes;
        std::string icon;
        // A box of type 2 with neither a count nor a high rarity shows nothing, and rarity 4 shows
        // gold without a count. In the last row the count reads 3 and not 4, so the type 1 box is
        // not added in.
        bool counted;
    } cases[] = {
        {{}, "", false},
        {{{.treasure_box_type = 2, .treasure_box_rarity = 2}}, "", false},
        {{{.treasure_box_type = 2, .treasure_box_rarity = 4}}, "cmnicn_treas_gold", false},
        {{{.treasure_box_type = 1, .number = 1}, {.treasure_box_type = 2, .number = 3}}, "cmnicn_treas_wood", true},
    };
    for (const auto& [boxes, icon, counted] : cases) {
        LayerController::HideAllDialog();
        const Handle<Image> image = BattleContinueDialog::Create(boxes).Front().Find<Image>("TreasureBoxIcon");
        EXPECT_EQ(image->IsActive() ? image->GetSprite()->Name() : "", icon);
        EXPECT_EQ(bool(Reads("× 3")), counted);
    }
}

TEST_F(BattleDialogs, ALongStripOfBuffsTurnsByWholePagesHoweverFastItIsTapped) {
    Node& node = Instantiate("BuffStrip", World::Current().Scene());
    std::vector<int> codes(12, 101);
    codes.push_back(999);
    node.Get<BuffDialogContent>()->Create(codes, 500);
    EXPECT_EQ(node.Find("Strip")->Children().back()->Get<Image>()->GetSprite()->Name(), "icn_battle_debuff006");
    EXPECT_FALSE(Shown("PrevButton"));

    Tap("NextButton");
    Tap("NextButton");
    StepSeconds(0.3);
    // A page is six signs of 45 units, so two turns move the strip by 540. Twelve codes fill two
    // pages and what follows them needs a third, which makes this the last page and hides the next
    // button.
    EXPECT_EQ(node.Find("Strip")->LocalPosition().x, -2 * 6 * 45);
    EXPECT_FALSE(Shown("NextButton"));
    EXPECT_TRUE(Shown("PrevButton"));
}

} // namespace
} // namespace orvane::test
