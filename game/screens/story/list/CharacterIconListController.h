#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Node.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

// An icon for each character who has a story, or the words that there is none: `<CharacterIconListController/>`.
class CharacterIconListController : public Component {
public:
    Signal<std::int64_t> Chosen; // With the character's id.

    // Their icon archives must be loaded.
    void Show(const std::vector<api::CharacterNovel>& stories);
};

} // namespace orvane
