/*
 * Plays the end of a won battle and then tells the rules that it is won. When the enemies have
 * fallen, a routine runs the steps in a fixed order: the fall or the boss's end, the treasure box,
 * the drops, and last the call to `Win`. Each step is awaited, so the rules do not go on before
 * the show is over. The treasure box is optional; without it those steps are left out. The same
 * treasure list fills the box at the start of the battle and gives the count to which drops are
 * added.
 */
#include "game/battle/field/VictoryShow.h"

#include "engine/base/Numbers.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Pace.h"
#include "game/battle/field/DropBoxView.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/data/quest/TreasureSummary.h"
#include "game/media/sound/AppSound.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/BattleRecords.h"

namespace orvane {
namespace {

using BoxType = CommonConstant::TREASURE_BOX_TYPE;

constexpr Vec2 dropPosition{-300, -120};

// The end of a boss, in seconds.
constexpr float whiteTime = 1.75f;
constexpr float blastTimes[] = {0.1f, 0.4f, 0.8f, 0.9f, 1.3f};
constexpr float paleTime = 0.75f;
constexpr float paleOpacity = 0.3f;

// The blasts follow so closely that none may end the one before.
void PlayBlast(std::string_view cue) {
    using enum AppSound::OverlapType;
    AppSound::Play({.sheet = AppSound::CueSheetNameCommonSe, .cue = cue, .group = "Battle", .overlap = OTHER});
}

} // namespace

void VictoryShow::OnCreate() {
    dropBox = canvas.GetBelow<DropBoxView>();
    if (dropBox) ShowHeldTreasure();
    battle.view.EnemiesFell.Connect(this, [this] { Start(Celebrate()); });
}

void VictoryShow::ShowHeldTreasure() {
    const api::TreasureBox held = SummariseTreasure(battle.stage->treasure_box_list);
    // With any other type of box the display is left as it is.
    if (held.treasure_box_type == BoxType::NORMAL) dropBox->InitializeNormal(held.number);
    if (held.treasure_box_type == BoxType::STEP) dropBox->InitializeRare(held.treasure_box_rarity);
}

// The enemies of a quest have left one by one. Defenders share their HP, and fall together now.
Routine VictoryShow::Celebrate() {
    RunningRoutine bossEnd;
    for (const EnemyUnit* enemy : battle.units.GetEnemyParty()) {
        UnitFigure& figure = units.FigureOf(*enemy);
        // A figure that is no longer shown gets the plain fall even on a boss stage. Should
        // several be shown, their ends start together and last equally long, so waiting for the
        // last one covers them all.
        if (battle.IsBossStage() && figure.IsShown())
            bossEnd = Start(BossDefeat(figure));
        else
            units.ShowFall(*enemy);
    }
    Jolt(battle.IsBossStage() ? 14 : 8);
    co_await bossEnd;
    if (dropBox) co_await dropBox->Appear();
    // Tested again, since the box may have gone while `Appear` was awaited.
    if (dropBox) co_await DropItem();
    co_await NextFrame(); // Never from inside the rules' own frame.
    battle.run.Win();
}

Routine VictoryShow::BossDefeat(Handle<UnitFigure> boss) {
    units.HideMarks(boss->Unit());
    // Taken once, so that the explosion comes where the light was, whatever the flinches do to the
    // figure.
    const Vec2 middle = boss->Middle();
    effects.AddEffect("bossdefeat_light", EffectLayer::Back, {middle.x, middle.y});

    const float* blast = blastTimes;
    // Counts the field's own time, which stands still while its pace is 0. White is full at 1.75
    // seconds; then the figure fades, and at 2.125, halfway through, its opacity is 0.65.
    for (float time = 0; time < whiteTime + paleTime; time += Pace::DeltaTime(field)) {
        boss->SetWhite(std::min(time / whiteTime, 1.f));
        boss->SetOpacity(Lerp(1.f, paleOpacity, std::max(time - whiteTime, 0.f) / paleTime));
        // One blast a frame at most: if a slow frame passes both 0.8 and 0.9, the second sounds in
        // the next frame.
        if (blast != std::end(blastTimes) && time > *blast) {
            ++blast;
            PlayBlast("se_2000_010_battle_at_w01_01_01_01_01");
            boss->Flinch(1);
        }
        co_await NextFrame();
    }

    effects.AddEffect("bossdefeat_explosion", EffectLayer::Front, {middle.x, middle.y});
    PlayBlast("se_2070_010_battle_at_w05_1_004");
    Jolt(14);
    Platform::Vibrate();
    co_await PacedSeconds(field, 0.4f);
    // The pale figure goes 0.4 seconds into the explosion, and the 1.5 seconds after that hold
    // back the treasure.
    boss->SetOpacity(0);
    co_await PacedSeconds(field, 1.5f);
}

Task<> VictoryShow::DropItem() {
    const api::DropTreasureBox& drops = battle.stage->drop_treasure_box;
    const auto dropped = battle.limitTime.IsInvincible() ? drops.invincible_list : drops.not_invincible_list;
    if (dropped.empty()) co_return;

    // The first entry decides the type for the whole list.
    if (dropped.front().treasure_box_type == BoxType::NORMAL) {
        std::int64_t total = SummariseTreasure(battle.stage->treasure_box_list).number;
        dropBox->InitializeNormal(ClampToInt(total));
        // Added up in 64 bits and clamped only for display. With 3 boxes held and drops of 1 and
        // 2, the box is set to 3 and then rises to 6.
        for (const api::TreasureBox& box : dropped) total += box.number;
        co_await dropBox->DropNormal(ClampToInt(total), dropPosition);
    } else if (dropped.front().treasure_box_type == BoxType::STEP) {
        // Set back to the rarity before the drop, so that the rise can be seen. Later entries of
        // the list are not looked at.
        dropBox->InitializeRare(dropped.front().treasure_box_rarity_before);
        co_await dropBox->DropRare(dropped.front().treasure_box_rarity, dropPosition);
    }
}

} // namespace orvane
