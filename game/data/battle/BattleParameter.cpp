/*
 * Keeps the speed and waiting factors as texts in one run-wide table and turns them into numbers
 * on request. `Initialize` has to run before the first read, or each key that was not set reads as
 * "0". Labels come straight from the defaults and need no such call.
 */
#include "game/data/battle/BattleParameter.h"

#include "engine/base/Parsing.h"
#include "engine/base/Services.h"

#include <map>

namespace orvane {

namespace {

using enum BattleParameter::EditParameterName;

struct DefaultParameter {
    BattleParameter::EditParameterName key;
    std::string_view text;
    std::string_view label;
};

// `JustGuardRange` has no row here, so it reads as "0" until `SetParameter` gives it a value, and
// its label is empty.
constexpr DefaultParameter defaultParameters[] = {
    {BulletTimeAnimeTimeScale, "2.5", "バレットタイムのモーション再生速度倍率"},
    {BulletTimeActionWaitScale, "4.0", "バレットタイム待機時間倍率"},
    {BulletTimeCutInSpeed, "1.0", "バレットタイムカットイン速度倍率"},
    {BulletTimeDamageDispSpeed, "1.0", "バレットタイムダメージ表示速度倍率"},
    {BulletTimeEnemyAnimeTimeScale, "0.01", "バレットタイム敵モーション再生速度倍率"},
    {BulletTimeEnemyActionWaitScale, "0.5", "バレットタイム敵待機時間倍率"},
    {AccelModeAnimeTimeScale, "1.5", "アクセルモードのモーション再生速度倍率"},
    {AccelModeActionWaitScale, "2.5", "アクセルモード待機時間倍率"},
    {AccelModeCutInSpeed, "1.0", "アクセルモードカットイン速度倍率"},
    {AccelModeDamageDispSpeed, "1.0", "アクセルモードダメージ表示速度倍率"},
    {AccelModeEnemyAnimeTimeScale, "1.0", "アクセルモード敵モーション再生速度倍率"},
    {AccelModeEnemyActionWaitScale, "1.0", "アクセルモード敵待機時間倍率"},
};

struct TuningTable {
    std::map<BattleParameter::EditParameterName, std::string> values;
};

} // namespace

void BattleParameter::Initialize() {
    // `try_emplace` leaves a key that already has a value alone, so running this again does not
    // undo `SetParameter`.
    for (const auto& [key, text, label] : defaultParameters) Service<TuningTable>().values.try_emplace(key, text);
}

void BattleParameter::SetParameter(EditParameterName key, std::string text) {
    Service<TuningTable>().values[key] = std::move(text);
}

std::string BattleParameter::GetParameter(EditParameterName key) {
    const auto& values = Service<TuningTable>().values;
    const auto value = values.find(key);
    return value == values.end() ? "0" : value->second;
}

float BattleParameter::GetParameterFloat(EditParameterName key) {
    // A text that does not parse counts as 0, like a missing key.
    return ParseNumber<float>(GetParameter(key)).value_or(0);
}

std::string_view BattleParameter::GetParameterName(EditParameterName key) {
    const auto found = std::ranges::find(defaultParameters, key, &DefaultParameter::key);
    return found == std::end(defaultParameters) ? std::string_view() : found->label;
}

} // namespace orvane
