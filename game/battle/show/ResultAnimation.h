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

} // namespace orvane
