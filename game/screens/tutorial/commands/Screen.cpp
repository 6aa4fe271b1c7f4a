#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/World.h"
#include "engine/ui/Collider.h"
#include "engine/ui/TapArea.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/screens/tutorial/commands/Commands.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::commands {

namespace {

// Whether a finger would work it, if the tutorial's own objects were not in the way. A part that is no button is
// worked by gestures, which only a dialog keeps away.
bool IsOffered(const Node& part, Vec2 middle) {
    const Handle<TapArea> button = part.Get<TapArea>();
    if (!button) return LayerController::DialogCount() == 0;
    if (!button->IsInteractable()) return false;
    for (const Handle<Drawable>& hit : DrawablesAt(middle))
        if (!hit->GetNode().IsInside(LayerController::GetTutorialCanvas())) return hit->GetNode().IsInside(part);
    return false;
}

} // namespace

void SceneName(TutorialCommand& call) {
    const auto current = SceneSwitcher::GetCurrentState();
    call.SetResult(current ? current->Name() : "");
}

void IsFree(TutorialCommand& call) {
    call.SetResult(LayerController::IsSceneFadeInFinish() && !LayerController::IsWaiting() && !InputLock::IsLock() &&
                   LayerController::ErrorDialogCount() == 0);
}

void HasDialog(TutorialCommand& call) {
    call.SetResult(LayerController::DialogCount() > 0);
}

void Shows(TutorialCommand& call) {
    call.SetResult(bool(World::Current().FindActive(call.argument.ToString())));
}

// Gives the script its own table back, with the part's place written into it.
void Locate(TutorialCommand& call) {
    const Handle<Node> part = World::Current().FindActive(call.Word("part"));
    if (!part) return;
    const Handle<Collider> collider = part->Get<Collider>(); // It may be smaller than the picture.
    const Rect box = collider ? collider->Box() : part->LocalRect();
    const Rect area{LocalToCanvas(*part, box.min), LocalToCanvas(*part, box.max)};
    if (!IsOffered(*part, area.Center())) return;
    call.argument.AddObject("x", area.Center().x);
    call.argument.AddObject("y", area.Center().y);
    call.argument.AddObject("w", area.Width());
    call.argument.AddObject("h", area.Height());
    call.SetResult(call.argument);
}

} // namespace orvane::commands
