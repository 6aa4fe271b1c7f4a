#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/ScrollArea.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/PvpRecords.h"
#include "game/ui/Button.h"

namespace orvane {

// The opponents on offer, a row for each defence map. It lies on an instance of "Matching".
class PvpMatchingList : public Component {
public:
    static constexpr double reloadInterval = 10; // Seconds for which the reload button rests.

    Signal<const api::PvpMatching&> Chosen;

    // Asks the server, also while the list is hidden. After a refusal the rows stay as they were.
    Task<bool> Fetch();

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Button> reload{"Reload"};
        Part<ScrollArea> area{"ScrollArea"};
        Part<Node> rows{"Content"};
        Part<Node> nobody{"Nobody"};
    };

private:
    Routine Reload();
    void AddRow(const api::PvpMatching& opponent);

    Parts parts;
    LoadedAssets icons;
    std::optional<double> reloadTime; // While the button rests.
};

} // namespace orvane
