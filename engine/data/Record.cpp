/*
 * Cuts the field names out of a compiler's signature text, which must list the members in the
 * order of the fields.
 */
#include "engine/data/Record.h"

namespace orvane::reflection {

std::vector<Field> NameFields(std::span<const Field> fields, std::string_view signature) {
    constexpr std::string_view lead = ".value.";
    std::vector<Field> named(fields.begin(), fields.end());
    for (Field& field : named) {
        // Moves past the mark, so each round finds the next name; `.value.class_}` yields `class`.
        signature.remove_prefix(signature.find(lead) + lead.size());
        field.name = signature.substr(0, signature.find_first_of(")}"));
        if (const auto base = field.name.rfind(':'); base != std::string_view::npos) field.name.remove_prefix(base + 1);
        if (field.name.ends_with('_')) field.name.remove_suffix(1);
    }
    return named;
}

} // namespace orvane::reflection
