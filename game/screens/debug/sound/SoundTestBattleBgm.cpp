/*
 * Lets the gears of the battle be tried by hand and plays the music that belongs to them. The
 * first gear chosen creates `music` from the toggles, later ones change it, and `OnUpdate` keeps
 * it running frame by frame. `Stop` discards it.
 */
#include "engine/scene/ElementType.h"
#include "engine/ui/Toggle.h"
#include "game/battle/sound/BattleMusic.h"
#include "game/screens/debug/ChoiceList.h"
#include "game/screens/debug/OnTap.h"

namespace orvane {

namespace {

// The battle's music without a battle: toggles set the conditions, a list changes the gear.
class SoundTestBattleBgm : public Component {
    void OnCreate() override {
        using enum GearMode;
        // The kind of music is settled when it is created, so a changed condition takes effect by
        // stopping it and choosing a gear again.
        for (const char* condition : {"Pvp", "Boss", "Invincible", "Legend"})
            OnTap(*this, condition, [this] { Stop(); });
        OnTap(*this, "Stop", [this] { Stop(); });

        const std::pair<const char*, GearMode> gears[] = {
            {"Charge", Charge}, {"Accel", Accel}, {"Shield", Shield}, {"Bullet Time", BulletTime}};
        for (const auto& [name, gear] : gears)
            Part<ChoiceList>(GetNode(), "Gears")->Add(Markup(name), {this, [this, gear] { Shift(gear); }});
    }

    void OnUpdate() override {
        if (music) music->UpdateBgmControl();
    }

    bool IsOn(const char* toggle) const { return Part<Toggle>(GetNode(), toggle)->IsOn(); }

    BattleMusic::Kind Kind() const {
        using enum BattleMusic::Kind;
        // Legend is looked at only under Pvp, and Boss only without it.
        if (IsOn("Pvp")) return IsOn("Legend") ? PvpLegend : Pvp;
        return IsOn("Boss") ? Boss : Normal;
    }

    // Among the three gears the piece goes on; into and out of Bullet Time another begins.
    void Shift(GearMode gear) {
        // Keeps the gear being left for the test below: Accel to Shield is a mode change, Shield
        // to Bullet Time a cross-fade.
        const GearMode previous = std::exchange(currentMode, gear);
        if (!music) music.emplace(Kind());
        if (gear == GearMode::BulletTime || previous == GearMode::BulletTime)
            music->CrossFade(gear, previous, IsOn("Invincible"));
        else
            music->ChangeMode(gear, previous, IsOn("Invincible"));
    }

    void Stop() {
        if (music) music->Stop();
        music.reset();
        // After a stop the next gear thus takes the `CrossFade` branch, whichever it is.
        currentMode = GearMode::BulletTime;
    }

    std::optional<BattleMusic> music;
    GearMode currentMode = GearMode::Charge;
};

const auto soundTestBattleBgmElement = ElementType::Behaviour<SoundTestBattleBgm>("SoundTestBattleBgm");

} // namespace

} // namespace orvane
