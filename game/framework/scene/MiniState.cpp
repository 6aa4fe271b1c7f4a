/*
 * Keeps state classes by name and resolves the names that transitions give. The lookup happens in
 * the transition's constructor, so a class must be declared before a transition that names it is
 * built.
 */
#include "game/framework/scene/MiniState.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"

namespace orvane {
namespace {

struct DeclaredClasses {
    std::map<std::string, MiniStateClass, std::less<>> byName;
};

} // namespace

std::string MiniStateClass::NameOf(const std::type_info& type) {
    const std::string name = TypeName(type);
    // In `orvane::Title` the last colon is at index 7, so `Title` remains.
    const auto lastColon = name.rfind(':');
    return lastColon == name.npos ? name : name.substr(lastColon + 1);
}

void MiniStateClass::Declare(MiniStateClass stateClass) {
    // A later class of the same name replaces the earlier one.
    Service<DeclaredClasses>().byName[stateClass.name] = stateClass;
}

std::optional<MiniStateClass> MiniStateClass::Find(std::string_view name) {
    const auto& classes = Service<DeclaredClasses>().byName;
    const auto found = classes.find(name);
    return found == classes.end() ? std::nullopt : std::optional(found->second);
}

MiniStateMap::MiniStateMap(std::string eventName, MiniStateClass next)
    : eventName(std::move(eventName)), next(std::move(next)) {}

MiniStateMap::MiniStateMap(std::string eventName, std::string_view className) : eventName(std::move(eventName)) {
    if (auto found = MiniStateClass::Find(className))
        next = std::move(*found);
    else
        Log::Error("指定されたクラス({})が定義されていません", className);
}

} // namespace orvane
