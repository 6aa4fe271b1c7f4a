/*
 * Builds, changes and removes what a script shows on the tutorial's layer: the talking panel,
 * pictures, hints, masks and fades. New objects go on the layer, and their node becomes the result
 * of the call. The script keeps that node and passes it back, under `obj` to reuse or change the
 * object, or as the whole argument to hide it. Commands with an animation set their result before
 * they await its end.
 */
#include "engine/ui/Image.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/tutorial/TutorialPanels.h"
#include "game/screens/tutorial/commands/Commands.h"
#include "game/screens/tutorial/commands/TutorialCommand.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::commands {

namespace {

// Directions for `TutorialPanel`, which looks at the sign: negative is the left portrait, positive
// the right.
constexpr int left = -1;
constexpr int right = 1;
constexpr Vec2 maskSideSize{2000, 2000};

// Puts it on the layer and hands it to the script.
Node& Present(TutorialCommand& call, Node& object) {
    LayerController::ShowTutorial(object);
    call.SetResult(Handle(object));
    return object;
}

// At `x` and `y` from the anchor.
Node& Place(TutorialCommand& call, Node& object) {
    // Both anchors are the same point, so the object does not stretch with its parent and the
    // position is an offset from that point.
    object.SetAnchors(AnchorOf(call), AnchorOf(call));
    object.SetPosition(OffsetOf(call));
    object.SetRotation(call.Number("r"));
    return Present(call, object);
}

Vec2 ScaleOf(const TutorialCommand& call) {
    return {call.Number("sx", 1), call.Number("sy", 1)};
}

// True when the last area that it shows was there already.
bool Fill(TutorialPanel& panel, const TutorialCommand& call) {
    // The talk area is looked at last and overrides the picture's answer. With a picture that was
    // visible and a talk area that was not, a call that fills both gives false.
    bool wasVisible = false;
    if (const std::string picture = call.Word("descriptionImage"); !picture.empty()) {
        // Has to be read before the area is shown, or it would be true for every picture.
        wasVisible = panel.IsDescriptionVisible();
        panel.SetDescriptionImage(Sprite::Named(picture));
        panel.ShowDescriptionArea();
    } else {
        panel.HideDescriptionArea();
    }
    // Both keys are needed: a name without a text hides the talk area.
    if (call.Has("talkName") && call.Has("talkText")) {
        wasVisible = panel.IsTalkAreaVisible();
        panel.SetTalkName(call.Word("talkName"));
        panel.SetTalkMainText(Markup(call.Word("talkText")));
        panel.ShowTalkArea();
    } else {
        panel.HideTalkArea();
    }
    // A call that names neither portrait shows the right one and hides the left, whatever the
    // panel showed before.
    call.Flag("leftCharaVisible", false) ? panel.ShowCharacter(left) : panel.HideCharacter(left);
    call.Flag("rightCharaVisible", true) ? panel.ShowCharacter(right) : panel.HideCharacter(right);
    panel.SetCharacterImageForCharaId(left, call.Integer("leftTalkCharaImageCharaId", 1),
                                      call.Integer("leftCharaFaceType"));
    panel.SetCharacterImageForCharaId(right, call.Integer("rightTalkCharaImageCharaId", 2),
                                      call.Integer("rightCharaFaceType"));
    // Unlike the areas and portraits, the mask stays as it was when the call does not mention it.
    if (call.Has("maskVisible")) panel.SetMaskVisible(call.Flag("maskVisible", true));
    return wasVisible;
}

// Null for a value that is no node, and for a node without a panel, so callers have a single case
// to test.
Handle<TutorialPanel> PanelIn(const kernel::ScriptValue& value) {
    const Handle<Node> object = value.ToObject<Node>();
    return object ? object->Get<TutorialPanel>() : nullptr;
}

// Without an `obj` this makes a cover that fills its parent; with one it recolours that object, so
// that a later fade can go on with the same cover.
Task<> Fade(TutorialCommand& call, float fromAlpha, float toAlpha) {
    Handle<Node> object = call.argument["obj"].ToObject<Node>();
    if (!object) {
        object = Node::Create("FadeIn");
        object->SetPlacement(Placement::Filling());
        LayerController::ShowTutorial(*object);
    }
    call.SetResult(object);
    // The call's `a` replaces only the start: `FadeIn` with `a` 0.5 runs from 0.5 to 0.
    const Color from{call.Number("r"), call.Number("g"), call.Number("b"), call.Number("a", fromAlpha)};
    Image& image = object->GetOrAdd<Image>();
    image.SetColor(from);

    const float seconds = call.Number("time", -1);
    // A call without `time` gets -1: it sets the colour and ends at once, which leaves a still
    // cover.
    if (seconds < 0) co_return;
    const Tween::Param timing{.delayTime = 0, .easeType = Ease::EaseInOutQuad, .tweenTime = seconds};
    // The colour is the same at both ends, so only the alpha moves.
    co_await Tween::CreateImageColorFromTo(image, from, {from.r, from.g, from.b, toAlpha}, timing).Ended();
}

} // namespace

// The talking panel

Task<> ShowTutorialUi(TutorialCommand& call) {
    TutorialPanel& panel = TutorialPanel::Create();
    // Filled before it is presented, so that the panel does not reach the layer with its
    // template's contents.
    Fill(panel, call);
    Present(call, panel.GetNode());
    co_await panel.Show();
}

Task<> ShowTalkTutorialUi(TutorialCommand& call) {
    Handle<TutorialPanel> panel = PanelIn(call.argument["obj"]);
    if (!panel) {
        panel = TutorialPanel::Create();
        // Here the panel goes on the layer before `Fill`, whose answer matters this time and
        // depends on what is active in the tree.
        LayerController::ShowTutorial(panel->GetNode());
    }
    call.SetResult(Handle(panel->GetNode()));
    // The opening tweens play only if the last area filled was visible before; otherwise the new
    // contents are shown without them.
    if (Fill(*panel, call)) co_await panel->Show();
}

Task<> HideTutorialUi(TutorialCommand& call) {
    const Handle<TutorialPanel> panel = PanelIn(call.argument);
    if (!panel) co_return call.Complain("HideTutorialUi needs a panel");
    // The closing tweens must end first, since `HideObject` takes the panel off the layer. It
    // reads the same argument again, so a panel that has gone meanwhile does no harm.
    co_await panel->Hide();
    HideObject(call);
}

// Pictures and hints. Touches pass through them, or a flick that begins on one would not reach the gear.

void ShowImage(TutorialCommand& call) {
    const SpritePtr sprite = AppAssetManager::GetAsset<Sprite>(call.Word("image", "Dummy"));
    // A picture that is not found places nothing and gives the script no result.
    if (!sprite) return;
    Node& object = Place(call, Node::Create("ScenarioImage"));
    Image& image = object.Add<WorldSprite>();
    image.SetSprite(sprite);
    image.SetAlpha(call.Number("a", 1));
    // The size comes from the sprite, so this has to follow `SetSprite`.
    image.SetNativeSize();
    // Replaces the anchored position from `Place` by a local one, so `x` and `y` mean the same
    // here as in `UpdateObject`.
    object.SetLocalPosition(OffsetOf(call));
}

void ShowObject(TutorialCommand& call) {
    if (call.Has("templateName"))
        Place(call, InstantiateForTutorial(call.Word("templateName"))).SetScale(ScaleOf(call));
}

void UpdateObject(TutorialCommand& call) {
    const Handle<Node> object = call.argument["obj"].ToObject<Node>();
    if (!object) return;
    const Vec2 place = object->LocalPosition();
    // An axis that the call leaves out keeps its value: with only `x` 50, an object at (10, 20)
    // moves to (50, 20).
    object->SetLocalPosition({call.Number("x", place.x), call.Number("y", place.y)});
    if (call.Has("r")) object->SetRotation(call.Number("r"));
    // A scale that the call leaves out becomes 1, unlike the place and the rotation, which are
    // kept.
    object->SetScale(ScaleOf(call));
    if (const Handle<Image> image = object->Get<Image>(); image && call.Has("a")) image->SetAlpha(call.Number("a"));
    call.SetResult(object);
}

void HideObject(TutorialCommand& call) {
    if (const Handle<Node> object = call.argument.ToObject<Node>()) LayerController::HideTutorial(*object);
}

void ShowFinger(TutorialCommand& call) {
    Place(call, InstantiateForTutorial("TutorialTap"));
}

void ShowFlick(TutorialCommand& call) {
    using Horizontal = TutorialFlickHorizontalPanel;
    using Vertical = TutorialFlickVerticalPanel;
    // The hints go through `Present` and not `Place`, so `x`, `y` and `r` have no effect on them.
    const std::string way = call.Word("direct");
    if (way == "left" || way == "right")
        Present(call,
                Horizontal::Create(way == "left" ? Horizontal::Direct::Left : Horizontal::Direct::Right).GetNode());
    else if (way == "up" || way == "down")
        Present(call, Vertical::Create(way == "up" ? Vertical::Direct::Up : Vertical::Direct::Down).GetNode());
    else
        call.Complain("ShowFlick needs a direction");
}

// Masks and fades

// Four invisible sides lie round the hole like the sails of a windmill.
void ShowMask(TutorialCommand& call) {
    // Each side starts at one corner of the hole and runs past the next. For a hole of 100 by 100
    // the first covers x 0 to 2000 and y 100 to 2100, and the second x 100 to 2100 and y -1900 to
    // 100. The four meet without overlapping and leave only the hole free.
    constexpr std::pair<Vec2, Vec2> cornersAndPivots[] = {
        {{0, 1}, {0, 0}}, {{1, 1}, {0, 1}}, {{1, 0}, {1, 1}}, {{0, 0}, {1, 0}}};
    Node& hole = Place(call, Node::Create("ShowMask"));
    hole.SetSize(SizeOf(call));
    for (const auto& [corner, pivot] : cornersAndPivots) {
        // The count is taken before the child is added, so the names run from col_0 to col_3.
        Node& side = hole.AddChild(fmt::format("col_{}", hole.ChildCount()));
        side.SetPlacement({.anchorMin = corner, .anchorMax = corner, .pivot = pivot, .sizeDelta = maskSideSize});
        // A bare `Drawable` shows nothing but catches touches. The hole itself gets none, so a
        // touch inside it reaches what lies below.
        side.Add<Drawable>();
    }
}

Task<> FadeIn(TutorialCommand& call) {
    return Fade(call, 1, 0);
}

Task<> FadeOut(TutorialCommand& call) {
    return Fade(call, 0, 1);
}

} // namespace orvane::commands
