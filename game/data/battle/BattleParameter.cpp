#include "game/data/battle/BattleParameter.h"

#include "engine/base/Services.h"

#include <map>

namespace orvane {

namespace {

using enum BattleParameter::EditParameterName;

constexpr std::pair<BattleParameter::EditParameterName, const char*> defaultParameters[] = {
    {BulletTimeAnimeTimeScale, "2.5"},
    {BulletTimeActionWaitScale, "4.0"},
    {BulletTimeCutInSpeed, "1.0"},
    {BulletTimeDamageDispSpeed, "1.0"},
    {BulletTimeEnemyAnimeTimeScale, "0.01"},
    {BulletTimeEnemyActionWaitScale, "0.5"},
    {AccelModeAnimeTimeScale, "1.5"},
    {AccelModeActionWaitScale, "2.5"},
    {AccelModeCutInSpeed, "1.0"},
    {AccelModeDamageDispSpeed, "1.0"},
    {AccelModeEnemyAnimeTimeScale, "1.0"},
    {AccelModeEnemyActionWaitScale, "1.0"},
};

struct TuningTable {
    std::map<BattleParameter::EditParameterName, std::string> values;
};

} // namespace

void BattleParameter::Initialize() {
    for (const auto& [key, text] : defaultParameters) Service<TuningTable>().values.try_emplace(key, text);
}

void BattleParameter::SetParameter(EditParameterName key, std::string text) {
    Service<TuningTable>().values[key] = std::move(text);
}

std::string BattleParameter::GetParameter(EditParameterName key) {
    const auto& values = Service<TuningTable>().values;
    const auto value = values.find(key);
    return value == values.end() ? "0" : value->second;
}

} // namespace orvane
