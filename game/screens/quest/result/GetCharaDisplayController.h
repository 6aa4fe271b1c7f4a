#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/server/records/CommonRecords.h"

namespace orvane {

// Presents a character or a guardian that was won, with its figures. It lies on an instance of "GetCharaImageDisplay";
// the screen hides the header meanwhile.
class GetCharaDisplayController : public Component {
public:
    // The one reward that is presented: the first character, or else the first guardian. Null when there is neither.
    static const api::RewardArray* FindUnit(const std::vector<api::RewardArray>& rewards);

    // The unit's archive must be loaded.
    void StartDisplay(const api::RewardArray& unit, Callback<> onNext);
};

} // namespace orvane
