#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Template.h"

namespace orvane {

// Templates that the first load fetches and that then serve the whole run, whatever becomes of their archives.
class KeptTemplate {
public:
    // Loads the archive as a catalog of that name and keeps one of its templates.
    static Task<> Load(std::string catalog, std::string archive, std::string name);
    // The kept one, or else that of an open archive. Null when there is neither.
    static std::shared_ptr<const Template> Find(std::string_view name);
};

} // namespace orvane
