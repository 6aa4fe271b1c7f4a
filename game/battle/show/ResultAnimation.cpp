#include "game/battle/show/ResultAnimation.h"

#include "engine/draw/Layer.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/view/AnimationCompleteEvent.h"

namespace orvane {

ResultAnimation& ResultAnimation::Play(Node& canvas, Banner banner) {
    const bool isOver = banner == Banner::GameOver || banner == Banner::TimeOver;
    Node& node = Place(isOver                  ? "CanvasAnimGameOver"
                       : banner == Banner::Win ? "CanvasAnimWin"
                                               : "CanvasAnimLose",
                       canvas);
    if (isOver) Part<Node>(node, "All/TimeUp", Presence::Optional).SetActive(banner == Banner::TimeOver);

    if (banner == Banner::GameOver) AppSound::PlaySe(AppSound::se_map_haiboku, "Battle");

    auto& animation = node.Add<ResultAnimation>();
    animation.end = animation.EndOf(node);
    return animation;
}

Until ResultAnimation::Ended() const {
    return Until([self = Handle(this)] { return !self || self->end.IsResolved(); });
}

Node& ResultAnimation::Place(std::string_view templateName, Node& canvas) {
    Node& node = Instantiate(templateName, canvas);
    node.Add<Layer>().SetOrder(1);
    return node;
}

Pending<bool> ResultAnimation::EndOf(Node& part) {
    const Pending<bool> reported;
    if (const auto event = part.Get<AnimationCompleteEvent>())
        event->SetAnimationFinishFunction({this, [reported] { reported.Resolve(true); }});
    else
        reported.Resolve(true);
    return reported;
}

} // namespace orvane
