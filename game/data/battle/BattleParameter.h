#pragma once

#include <string>
#include <string_view>

namespace orvane {

// The tuning table of the gear modes: speeds and waiting times, kept as texts.
class BattleParameter {
public:
    enum class EditParameterName {
        BulletTimeAnimeTimeScale,
        BulletTimeActionWaitScale,
        BulletTimeCutInSpeed,
        BulletTimeDamageDispSpeed,
        BulletTimeEnemyAnimeTimeScale,
        BulletTimeEnemyActionWaitScale,
        AccelModeAnimeTimeScale,
        AccelModeActionWaitScale,
        AccelModeCutInSpeed,
        AccelModeDamageDispSpeed,
        AccelModeEnemyAnimeTimeScale,
        AccelModeEnemyActionWaitScale,
        JustGuardRange,
    };

    // Fills the table with the defaults, once in a run.
    static void Initialize();

    // "0" for a key without a value.
    static std::string GetParameter(EditParameterName key);
    static float GetParameterFloat(EditParameterName key);

    // No caller yet.
    static void SetParameter(EditParameterName key, std::string text);
    // What a developer's editor calls it; empty for a key without a default.
    static std::string_view GetParameterName(EditParameterName key);
};

} // namespace orvane
