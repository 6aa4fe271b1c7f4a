#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <deque>

namespace orvane {

// The announcers' window in a co-op battle. It shows the room's lines one after the other, in the order of their
// arrival.
class MultiLog : public Component {
public:
    // `type` is a `BattleLog::Type`; a line that no announcer speaks is dropped. The words come from another client,
    // so tags in them do not count.
    void AddLog(std::string_view message, int type);

    void OnCreate() override;

    struct Parts {
        Part<Node> base{"Base"};
        Part<Text> log{"Log"};
        Part<Image> speaker{"Speaker"};
    };

private:
    struct LogData {
        Markup message;
        const char* speaker;
    };

    Routine ShowLines();

    Parts parts;
    std::deque<LogData> waiting;
};

} // namespace orvane
