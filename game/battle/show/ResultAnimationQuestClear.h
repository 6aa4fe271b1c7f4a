#pragma once

#include "game/battle/show/ResultAnimation.h"

#include <array>

namespace orvane {

// The show after a quest's last stage: QUEST CLEAR, and if a mission was cleared just now, the board on which its star
// lights up, with fireworks when all are lit. A tap anywhere hurries the board.
class ResultAnimationQuestClear : public ResultAnimation {
public:
    // A mission's `clear_flag`.
    enum class MissionClearSituation { None, Clear, Cleared };
    using Missions = std::vector<MissionClearSituation>;

    static ResultAnimationQuestClear& Play(Node& canvas, Missions missions);

private:
    Routine Run(Missions missions);
    Node& AddPiece(std::string_view templateName, std::string place);
    Task<> PlayPiece(Handle<Node> piece, bool skipsAtOnce, bool skipsOnTap);

    bool isSkipping = false;
};

} // namespace orvane
