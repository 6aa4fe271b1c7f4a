/*
 * Checks which battle piece plays, how the control value glides when the gear changes, and how one
 * piece replaces another. The fixture starts the game framework and registers the battle cue
 * sheets, after which BattleMusic drives the shared sound manager. The tests read the result back
 * through MusicIs, the phrases of the bgm channel and ControlValue.
 */
#include "game/battle/sound/BattleMusic.h"

#include "engine/data/TextAsset.h"
#include "game/framework/Boot.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "tests/support/Battles.h"
#include "tests/support/Content.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using enum GearMode;

class BattleMusicTest : public testing::Test {
protected:
    BattleMusicTest() {
        Boot::KickStart();
        const auto archive = MountArchive(AppSound::cueSheetPathCommonBgm);
        for (const std::string& name : archive->Names())
            if (name.starts_with("bgm_battle"))
                if (const auto sheet = archive->Get<TextAsset>(name)) AppSound::AddSound(name, sheet->text);
    }

    static SoundManager::Phrases Sounding() { return CueSoundDriver::Get().Manager().PhrasesOfChannel("bgm"); }
};

TEST_F(BattleMusicTest, ThePieceSuitsTheBattleAndTheInvincibleTime) {
    using enum BattleMusic::Kind;
    // Normal and Boss have one piece for the invincible time and a pinch piece for afterwards.
    const std::tuple<BattleMusic::Kind, bool, std::string> cases[] = {
        {Normal, true, "normal"},    {Normal, false, "pinch"}, {Boss, true, "boss_normal"},
        {Boss, false, "boss_pinch"}, {Pvp, false, "pvp"},      {PvpLegend, true, "pvp_legend"}};
    for (const auto& [kind, isInvincible, piece] : cases) {
        BattleMusic(kind).FirstPlayBgm(isInvincible);
        Step(2);
        EXPECT_TRUE(MusicIs("bgm_battle_" + piece)) << piece;
    }
}

TEST_F(BattleMusicTest, AChangeOfGearBlendsToItsNeighbourOnTheRingWithoutANewPiece) {
    BattleMusic music(BattleMusic::Kind::Normal);
    music.FirstPlayBgm(true);
    const auto first = Sounding();

    // Charge sits at 0.1 and Accel at 0.2, while Shield closes the ring and has two positions: 0.3
    // next to Accel and 0 next to Charge. Each blend thus covers a single short stretch. From
    // BulletTime to Accel the value stays at 0.2.
    const std::tuple<GearMode, GearMode, float, float> cases[] = {
        {Charge, Accel, 0.1f, 0.2f},    {Accel, Shield, 0.2f, 0.3f}, {Shield, Accel, 0.3f, 0.2f},
        {Accel, Charge, 0.2f, 0.1f},    {Charge, Shield, 0.1f, 0},   {Shield, Charge, 0, 0.1f},
        {BulletTime, Accel, 0.2f, 0.2f}};
    for (const auto& [from, to, start, end] : cases) {
        music.ChangeMode(to, from, true);
        EXPECT_FLOAT_EQ(music.ControlValue(), start);
        // A blend takes 18 steps at most: after 6 it is halfway, so 0.1 to 0.2 reads 0.15, and
        // after 12 more it has arrived.
        Step(6);
        EXPECT_NEAR(music.ControlValue(), (start + end) / 2, 0.001f);
        Step(12);
        EXPECT_FLOAT_EQ(music.ControlValue(), end);
    }
    // The phrases are still those of the first play, so the gear changes restarted nothing.
    EXPECT_EQ(Sounding(), first);
}

TEST_F(BattleMusicTest, AReplacedPieceFadesWhileTheNextComesIn) {
    BattleMusic music(BattleMusic::Kind::Pvp);
    music.FirstPlayBgm(true);
    // The first round fades to the very piece that is playing, and even then two phrases overlap.
    for (const auto& [mode, piece] : {std::pair{Charge, "bgm_battle_pvp"}, {BulletTime, "bgm_battle_bullettime"}}) {
        StepSeconds(1);
        music.CrossFade(mode, Charge, false);
        Step(2);
        EXPECT_EQ(Sounding().size(), 2);
        StepSeconds(0.3);
        EXPECT_TRUE(MusicIs(piece));
    }
}

} // namespace
} // namespace orvane::test
