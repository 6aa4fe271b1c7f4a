#pragma once

// The lines that the announcers speak in a co-op battle. Whoever has something to tell words it, and sends it to all.

#include <fmt/format.h>

#include <cstdint>
#include <string>

namespace orvane::BattleLog {

// Nobody sends the first four, and no announcer speaks them.
enum Type { StartBuff, GoodBuff, PinchBuff, DeadBuff, Entry, TopContribution, TopDamage, ChangeAction };

inline constexpr char changeActionText[] = "<color=#33FF33FF>仲間が増えて敵の行動が弱体化したな！</color>";

inline std::string EntryText(std::string_view name) {
    return fmt::format("{}が\n参戦したよ！", name);
}

inline std::string TopContributionText(std::string_view name) {
    return fmt::format("{}が\n一番活躍してるね！", name);
}

inline std::string TopDamageText(std::string_view name, std::int64_t damage) {
    return fmt::format("{}が\n今までに{}ダメージを与えたぞ！", name,
                       damage < 100'000'000 ? std::to_string(damage) : "1億以上");
}

} // namespace orvane::BattleLog
