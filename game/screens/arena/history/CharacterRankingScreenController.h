#pragma once

#include "game/screens/arena/history/PvpMvpUIController.h"
#include "game/server/records/PvpRecords.h"

namespace orvane {

// The five best characters of one category, the first three with a large picture. Places that nobody took show the
// next rank's medal.
class CharacterRankingScreenController : public Component {
public:
    // They are ranked, and there is at least one.
    void SetDisplayData(PvpMvpDisplayType type, const std::vector<api::MvpCharacter>& entries);
};

} // namespace orvane
