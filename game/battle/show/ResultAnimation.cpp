/*
 * Plays the shows at the end of a battle from templates placed on a canvas. Both kinds of show
 * share `end`, on which Ended waits: a banner ties it to the report of its one animation, while
 * the quest's show resolves it at the end of its routine. That routine plays the title, then the
 * board, then each newly won star in turn, and a tap sets a flag that it reads between and during
 * the pieces.
 */
#include "game/battle/show/ResultAnimation.h"

#include "engine/draw/Layer.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "game/framework/input/Gesture.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/view/CompleteEvents.h"

#include <fmt/format.h>

namespace orvane {
namespace {

constexpr std::size_t starCount = 3;

// It keeps its first picture.
void Hold(Node& piece) {
    if (const auto animator = piece.Get<Animator>()) animator->SetEnabled(false);
}

} // namespace

ResultAnimation& ResultAnimation::Play(Node& canvas, Banner banner) {
    // Game over and time over share one template; its "TimeUp" piece tells them apart.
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
    // It holds a handle to the component, so a show that is removed early also ends the wait.
    return Until([self = Handle(this)] { return !self || self->end.IsResolved(); });
}

Node& ResultAnimation::Place(std::string_view templateName, Node& canvas) {
    Node& node = Instantiate(templateName, canvas);
    node.Add<Layer>().SetOrder(1);
    return node;
}

// The callback and the caller hold the same pending result. A part without the event component is
// resolved here, as nothing would ever report for it.
Pending<bool> ResultAnimation::EndOf(Node& part) {
    const Pending<bool> reported;
    if (const auto event = part.Get<AnimationCompleteEvent>())
        event->SetAnimationFinishFunction({this, [reported] { reported.Resolve(true); }});
    else
        reported.Resolve(true);
    return reported;
}

ResultAnimationQuestClear& ResultAnimationQuestClear::Play(Node& canvas, Missions missions) {
    auto& show = Place("MissionClearAnim", canvas).Add<ResultAnimationQuestClear>();
    Gesture& gesture = show.GetNode().Add<Gesture>();
    gesture.yieldsToWidgets = false;
    gesture.AddEventListener(nullptr, GestureEvent::OnClick, {&show, [&show](const auto&) { show.isSkipping = true; }});
    show.Start(show.Run(std::move(missions)));
    return show;
}

Routine ResultAnimationQuestClear::Run(Missions missions) {
    using enum MissionClearSituation;
    // The board must stand still while the title plays; PlayPiece switches its animator on again
    // later.
    Hold(GetNode());
    co_await PlayPiece(AddPiece("QuestClearAnim", "QuestClearAnimPosition"), false, false);
    // Stars won in earlier runs do not call for the board: {Cleared, None, Cleared} ends right
    // after the title.
    if (std::ranges::count(missions, Clear) == 0) co_return end.Resolve(true);

    // Counted before the resize, whose padding is None and would make a quest with only two
    // missions look incomplete.
    const bool isComplete = std::ranges::count(missions, None) == 0;
    missions.resize(starCount, None);
    std::array<Handle<Node>, starCount> stars;
    for (std::size_t index = 0; index < starCount; ++index) {
        stars[index] = AddPiece("IconAnim", fmt::format("StarPosition_{}", index + 1));
        Hold(*stars[index]);
        if (const auto animator = stars[index]->Get<Animator>())
            animator->EventReached.Connect(this, [](const std::string& event) {
                if (event == "Landed") AppSound::PlaySe(AppSound::se_ui_star, "Battle");
            });
        // Stars from earlier runs are lit from the start; a new one shows its light only through
        // its own animation.
        Part<Node>(*stars[index], "IconOn").SetActive(missions[index] == Cleared);
    }
    co_await PlayPiece(GetNode(), false, !isSkipping);

    if (isComplete) AddPiece("FireWorksParticle", "FireWorksPosition");
    for (std::size_t index = 0; index < starCount; ++index) {
        // With {Cleared, Clear, None} only the second star plays here.
        if (missions[index] != Clear) continue;
        const Handle<Node> charge = AddPiece("ChargeParticle", fmt::format("StarPosition_{}", index + 1));
        co_await PlayPiece(stars[index], isSkipping, true);
        // The star has jumped to its end, so its charging particles would come too late.
        if (isSkipping) charge->SetActive(false);
    }
    if (isComplete) co_await PlayPiece(AddPiece("CompleteAnim", "CompleteAnimPosition"), isSkipping, false);
    end.Resolve(true);
}

Node& ResultAnimationQuestClear::AddPiece(std::string_view templateName, std::string place) {
    return Instantiate(templateName, *Part<Node>(GetNode(), std::move(place)));
}

Task<> ResultAnimationQuestClear::PlayPiece(Handle<Node> piece, bool skipsAtOnce, bool skipsOnTap) {
    const Handle<Animator> animator = piece->Get<Animator>();
    // A piece that has no animator or is not active is passed over without a wait.
    if (!animator || !animator->GetNode().IsActiveInTree()) co_return;
    animator->SetEnabled(true);

    const Pending<bool> played = EndOf(*piece);
    // The lambda refers to this coroutine's own variables, which live on while it is suspended.
    if (!skipsAtOnce) co_await Until([&] { return played.IsResolved() || (skipsOnTap && isSkipping); });
    animator->JumpToEnd();
}

} // namespace orvane
