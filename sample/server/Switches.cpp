/*
 * Turns an operator's JSON into Switches and refuses whatever would otherwise be dropped in
 * silence. The record is converted back to JSON and compared with what was given, then single
 * values are checked against their ranges.
 */
#include "sample/server/Switches.h"

#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"
#include "game/server/CommonConstant.h"

#include <fmt/format.h>

#include <regex>

namespace orvane::sample {
namespace {

using CommonConstant::MAINTENANCE_TYPE;

// A member that the record has not taken over as it stands there.
std::optional<std::string> FindLost(const JsonValue& given, const JsonValue& taken) {
    // Objects are compared member by member, other values by their JSON text. For
    // {"maintenance":{"typ":1}} the inner call returns "typ" and the outer one makes it
    // "maintenance.typ".
    for (const auto& [name, value] : given.Members()) {
        if (const auto lost = FindLost(value, taken[name])) return fmt::format("{}.{}", name, *lost);
        if (!value.Is<JsonValue::Object>() && ToJson(value) != ToJson(taken[name])) return name;
    }
    return std::nullopt;
}

} // namespace

std::expected<Switches, std::string> Switches::Read(std::string_view json) {
    const auto given = FromJson<JsonValue>(json);
    if (!given) return std::unexpected(given.error());
    if (!given->Is<JsonValue::Object>()) return std::unexpected("no JSON object");
    const auto switches = ConvertRecord<Switches>(*given);
    if (const auto lost = FindLost(*given, ConvertRecord<JsonValue>(switches)))
        return std::unexpected(fmt::format("\"{}\" is unknown, or has a value of the wrong kind", *lost));

    const JsonValue& maintenance = (*given)["maintenance"];
    const int type = switches.maintenance.type;
    // Maintenance may be left out as a whole, but once it is there its type must be written out,
    // even if it is 0.
    if (!maintenance.IsNull() && (maintenance["type"].IsNull() || type < 0 || type > MAINTENANCE_TYPE::REGULAR))
        return std::unexpected("\"maintenance.type\" must be 0 (none), 1 (an emergency) or 2");
    // The whole text must match, and the outer group is optional: "1.1.0" and an empty text pass,
    // "1.1" does not.
    if (!std::regex_match(switches.newVersion, std::regex(R"((\d{1,6}\.\d{1,6}\.\d{1,6})?)")))
        return std::unexpected("\"newVersion\" must be like 1.1.0");
    return switches;
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::Switches);
