#pragma once

#include "engine/scene/Component.h"
#include "game/battle/sound/BattleMusic.h"

#include <set>

namespace orvane {

class BattleContainer;
class UnitBase;

// The sound director of one battle. It follows the rules with the music, gives the units their voices, and sounds the
// alert in the last seconds of the invincible time. When it goes, so do the music and the voices' sheets.
class BattleSoundManager : public Component {
public:
    BattleSoundManager(BattleContainer& battle, BattleMusic::Kind kind) : battle(battle), music(kind) {}

    BattleMusic& Music() { return music; }
    void ReplayBgm();
    static void PlaySe(std::string_view name);

    void AddCueSheet(const std::string& name, std::string_view bytes);
    void ReleaseSheet();

    void Speak(const UnitBase& unit, VoiceSituation situation) const;
    // One of the party's fighters, at random.
    void SpeakForParty(VoiceSituation situation) const;

    // No caller yet. A line that every voice sheet has under the same name.
    void PlayVoice(std::string_view sheet, VoiceSituation situation) const;

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void FollowClockBreak(ClockBreakStatus phase);
    void EndInvincibleTime();
    void UpdateAlert();

    BattleContainer& battle;
    BattleMusic music;
    std::set<std::string> sheets;
    AppSound::Playing alert;
    bool isAlertPaused = false;
};

} // namespace orvane
