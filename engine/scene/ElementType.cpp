/*
 * Keeps one table from tag to ElementType, which the constructor fills and Find reads.
 */
#include "engine/scene/ElementType.h"

#include <map>
#include <stdexcept>

namespace orvane {

namespace {

// Filled before `main` and constant from then on.
std::map<std::string, ElementType, std::less<>>& KnownTypes() {
    // Built on first use, because constants in different source files are initialised in no fixed
    // order.
    static std::map<std::string, ElementType, std::less<>> types;
    return types;
}

} // namespace

ElementType::ElementType(std::string_view tag, bool makesNode, Factory factory)
    : makesNode(makesNode), factory(factory) {
    // The table keeps a copy, and a map never moves its entries, so pointers from Find stay valid.
    if (!KnownTypes().emplace(tag, *this).second)
        throw std::logic_error("two components claim the tag <" + std::string(tag) + ">");
}

const ElementType* ElementType::Find(std::string_view tag) {
    const auto found = KnownTypes().find(tag);
    return found != KnownTypes().end() ? &found->second : nullptr;
}

} // namespace orvane
