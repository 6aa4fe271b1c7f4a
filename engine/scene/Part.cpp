#include "engine/scene/Part.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace orvane {

void PartBinding::ReportMissing(const Node* root, std::string_view path, const std::type_info& type) {
    Log::ErrorOnce(
        root ? fmt::format("{} has no part \"{}\" of the kind {}", root->Path(), path, TypeName(type))
             : fmt::format("the part \"{}\" of the kind {} is gone or was never bound", path, TypeName(type)));
}

Node& PartBinding::StandIn() {
    return World::Current().ScratchNode();
}

std::vector<PartsCheck>& PartsCheck::All() {
    // Made on the first call, because static initialisers of other source files fill it in no
    // fixed order.
    static std::vector<PartsCheck> checks;
    return checks;
}

} // namespace orvane
