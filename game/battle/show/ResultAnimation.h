#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Node.h"

namespace orvane {

// A show at the end of a battle, over all else on the canvas. It stays when it has played out, until `Remove`.
//
//     co_await ResultAnimation::Play(canvas, ResultAnimation::Banner::Lose).Ended();
class ResultAnimation : public Component {
public:
    enum class Banner { Win, Lose, GameOver, TimeOver };

    // A banner whose template is missing has ended at once.
    static ResultAnimation& Play(Node& canvas, Banner banner);

    Until Ended() const;
    void Remove() { GetNode().Destroy(); }

protected:
    static Node& Place(std::string_view templateName, Node& canvas);
    // True from the moment in which the animation of that part has reported its end, and for a part without one.
    Pending<bool> EndOf(Node& part);

    Pending<bool> end;
};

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
