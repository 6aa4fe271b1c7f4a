#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/ScrollArea.h"
#include "game/server/records/PvpRecords.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

// The two lists of the history behind their tabs, the attacks first. The other players' icons must be loaded.
class PvpLogHistoryController : public Component {
public:
    using Records = std::vector<api::PvpRecord>;

    // With the record's id, and whether it is of an attack.
    Signal<const std::string&, bool> Opened;

    PvpLogHistoryController(Records offense, Records defense)
        : offenseList(std::move(offense)), defenseList(std::move(defense)) {}

    void OnCreate() override;

    struct Parts {
        Part<CommonTabGroupController> tabs{"Tabs"};
        Part<ScrollArea> list{"Bg/Scroll View"};
        Part<Node> content{"Content"};
        Part<Node> noneLog{"NoneLog"};
    };

private:
    void MakeContent(bool isOffense);

    Records offenseList;
    Records defenseList;
    Parts parts;
};

} // namespace orvane
