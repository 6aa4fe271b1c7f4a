/*
 * Turns the events of a battle into music, voices and alerts. OnCreate connects the view's events:
 * spoken situations go to Speak, gear changes and clock breaks to the music, and the end of the
 * invincible time to both a new piece and a sound. OnUpdate does what needs a look at the clock
 * every frame, the blend of the music and the alert near the end of the invincible time. The cue
 * sheets added here are kept by name and go with the component.
 */
#include "game/battle/sound/BattleSoundManager.h"

#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"

#include <fmt/format.h>

namespace orvane {

namespace {

using Overlap = AppSound::OverlapType;
using Target = AppSound::VoiceTarget;

constexpr float alertSeconds = 10;

// What is said in a situation: by the voice master, and as a common cue with so many variants from `firstVariant` on.
struct Line {
    AppSound::Situation situation;
    std::string_view cue;
    int firstVariant = 1;
    int variants = 1;
};

// The gear matters only for Special, where the situation and the variant change together: Charge
// gives GEAR_3_SP_ATTACK and variant 3. BattleStart leaves the switch and gets the line at the
// end.
Line LineOf(VoiceSituation situation, GearMode mode) {
    using enum AppSound::Situation;
    switch (situation) {
    case VoiceSituation::BattleStart: break;
    case VoiceSituation::InvincibleEnd: return {END_INVINCIBLE, "invincible_end", 1, 2};
    case VoiceSituation::NormalAttack: return {NORMAL_ATTACK, "attack", 1, 2};
    case VoiceSituation::Special:
        if (mode == GearMode::BulletTime) return {GEAR_2_SP_ATTACK, "special_attack", 2};
        if (mode == GearMode::Charge) return {GEAR_3_SP_ATTACK, "special_attack", 3};
        return {GEAR_1_SP_ATTACK, "special_attack", 1};
    case VoiceSituation::Support: return {SUPPORT_ACTION, "supportaction"};
    case VoiceSituation::EnemySign: return {ENEMY_SP_ATTACK, "enemy_sign"};
    case VoiceSituation::Win: return {BATTLE_WIN, "win", 1, 2};
    case VoiceSituation::Damage: return {DAMAGE, "damage", 1, 2};
    case VoiceSituation::Dead: return {KNOCK_OUT, "down"};
    case VoiceSituation::Finish: return {FINISH, "finish"};
    }
    return {BATTLE_START, "start", 1, 2};
}

// Speak handles the player's own fighters before it asks here, so `helper` is left for the others
// on the party's side.
Target TargetOf(const UnitBase& unit) {
    if (unit.IsSupport()) return unit.IsEnemy() ? Target::enemySupport : Target::playerSupport;
    return unit.IsEnemy() ? Target::enemy : Target::helper;
}

} // namespace

void BattleSoundManager::OnCreate() {
    BattleView& view = battle.view;
    view.Spoke.Connect(this, [this](const UnitBase& unit, VoiceSituation situation) { Speak(unit, situation); });
    // The event names the old gear first, while the music takes the new one first. Bullet Time at
    // either end needs another piece; the other gears are layers of the same one.
    view.GearModeChanged.Connect(this, [this](GearMode from, GearMode to) {
        if (from == GearMode::BulletTime || to == GearMode::BulletTime)
            music.CrossFade(to, from, battle.limitTime.IsInvincible());
        else
            music.ChangeMode(to, from, battle.limitTime.IsInvincible());
    });
    view.InvincibleTimeEnded.Connect(this, [this] { EndInvincibleTime(); });
    view.ClockBreakPhaseBegan.Connect(this, [this](ClockBreakStatus phase) { FollowClockBreak(phase); });
}

void BattleSoundManager::OnUpdate() {
    music.UpdateBgmControl();
    UpdateAlert();
}

void BattleSoundManager::OnDestroy() {
    // The alert loops, so it would not end by itself.
    if (alert) alert->Stop();
    music.Stop();
    ReleaseSheet();
}

void BattleSoundManager::ReplayBgm() {
    // Asked anew each time, because the invincible time may have run out while something else was
    // sounding.
    music.ReplayBgm(battle.limitTime.IsInvincible());
}

void BattleSoundManager::PlaySe(std::string_view name) {
    AppSound::PlaySe(name, "Se");
}

void BattleSoundManager::AddCueSheet(const std::string& name, std::string_view bytes) {
    // A name that is already in the set is not added again, so each sheet is loaded once and its
    // later bytes are ignored.
    if (sheets.insert(name).second) AppSound::AddSound(name, bytes);
}

void BattleSoundManager::ReleaseSheet() {
    // The set is emptied as it is read, so a second call removes nothing.
    for (const std::string& name : std::exchange(sheets, {})) AppSound::RemoveSound(name);
}

// Only the player's own fighters say the lines that the player has unlocked.
void BattleSoundManager::Speak(const UnitBase& unit, VoiceSituation situation) const {
    // The speaker decides how the voice is looked up: the player's own fighters by user character,
    // others by character, and a character id of 0 stays silent outside a warning.
    const CharacterData& character = unit.Character();
    const AppSound::Situation line = LineOf(situation, battle.gear.GetMode()).situation;
    // A warning sounds in the enemies' place, so that the party's next cry does not cut it off.
    if (situation == VoiceSituation::EnemySign)
        AppSound::PlayVoiceOverlap(character.CharacterId(), Target::enemy, line, "voice", true);
    else if (unit.IsOwn() && !unit.IsSupport())
        AppSound::PlayVoiceOverlapUserCharacter(character.UserCharacterId(), Target::player, line, "voice", false);
    else if (character.CharacterId() != 0)
        AppSound::PlayVoiceOverlap(character.CharacterId(), TargetOf(unit), line, "voice", true);
}

void BattleSoundManager::SpeakForParty(VoiceSituation situation) const {
    // With no unit to pick, nobody speaks.
    if (const UnitBase* unit = battle.units.GetRandomUnit(BattleSide::Player)) Speak(*unit, situation);
}

// Unlike Speak, this builds the cue's name itself and plays it from the given sheet: the second
// variant of a normal attack is "voice_chr_battle_attack_02".
void BattleSoundManager::PlayVoice(std::string_view sheet, VoiceSituation situation) const {
    const Line line = LineOf(situation, battle.gear.GetMode());
    const int variant = line.firstVariant + Random::Range(0, line.variants);
    AppSound::Play({.sheet = sheet,
                    .cue = fmt::format("voice_chr_battle_{}_{:02}", line.cue, variant),
                    .channel = AppSound::Sound::voice,
                    .group = "voice"});
}

void BattleSoundManager::FollowClockBreak(ClockBreakStatus phase) {
    // The jingle replaces the music at the start, and the music returns at the finish; the phases
    // between leave it alone.
    if (phase == ClockBreakStatus::StartEffect) music.Play(AppSound::bgm_clockbreak_start);
    if (phase == ClockBreakStatus::Finish) ReplayBgm();
}

void BattleSoundManager::EndInvincibleTime() {
    // The gear is the same at both ends, so only the piece changes and its layers do not blend.
    music.CrossFade(battle.gear.GetMode(), battle.gear.GetMode(), false);
    PlaySe(AppSound::se_map_alert2);
}

// Compares the time left with the alert's state every frame. At 9.9 seconds the loop starts; at
// exactly 10, or when more time is bought, it is off.
void BattleSoundManager::UpdateAlert() {
    const LimitTime& time = battle.limitTime;
    if (!time.IsInvincible() || time.InvincibleTime() >= alertSeconds) {
        // Emptying the handle lets the loop start afresh the next time, and the flag below must be
        // reset with it, or the new loop would be taken for a paused one.
        if (alert) std::exchange(alert, nullptr)->Stop();
        isAlertPaused = false;
    } else if (!alert && !time.IsPaused()) {
        alert = AppSound::Play({.sheet = AppSound::CueSheetNameCommonSe,
                                .cue = AppSound::se_map_alert1,
                                .group = "system",
                                .loops = true,
                                .overlap = Overlap::EARLIER});
    } else if (alert && isAlertPaused != time.IsPaused()) {
        // The flag remembers what the loop was last told, so Pause and Resume are called only when
        // the clock's state changes. A clock that is already paused does not start the loop at
        // all.
        isAlertPaused = time.IsPaused();
        isAlertPaused ? alert->Pause() : alert->Resume();
    }
}

} // namespace orvane
