/*
 * Runs the quest clear show as one routine on a board placed over the canvas. Play adds the tap
 * listener and starts the routine, which goes from the title to the board, the new stars and the
 * closing piece, and then resolves `end` for whoever waits on Ended. Each step waits in PlayPiece,
 * and `isSkipping`, set by a tap and never cleared, shortens the later ones.
 */
#include "game/battle/show/ResultAnimationQuestClear.h"

#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "game/framework/input/Gesture.h"
#include "game/media/sound/AppSound.h"

#include <fmt/format.h>

namespace orvane {

namespace {

constexpr std::size_t starCount = 3;

// It keeps its first picture.
void Hold(Node& piece) {
    if (const auto animator = piece.Get<Animator>()) animator->SetEnabled(false);
}

} // namespace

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
    Hold(GetNode());
    co_await PlayPiece(AddPiece("QuestClearAnim", "QuestClearAnimPosition"), false, false);
    // Every way out must resolve `end`, or the wait in Ended would last until the show is removed.
    if (std::ranges::count(missions, Clear) == 0) co_return end.Resolve(true);

    // All missions must be won, now or before: {Clear, Cleared, Cleared} is complete, {Clear,
    // None, Cleared} is not.
    const bool isComplete = std::ranges::count(missions, None) == 0;
    // Brings the list to the board's three places, so the loops below can index it without a
    // check.
    missions.resize(starCount, None);
    std::array<Handle<Node>, starCount> stars;
    for (std::size_t index = 0; index < starCount; ++index) {
        stars[index] = AddPiece("IconAnim", fmt::format("StarPosition_{}", index + 1));
        // The stars wait on their first picture until their turn comes in the second loop.
        Hold(*stars[index]);
        if (const auto animator = stars[index]->Get<Animator>())
            animator->EventReached.Connect(this, [](const std::string& event) {
                if (event == "Landed") AppSound::PlaySe(AppSound::se_ui_star, "Battle");
            });
        Part<Node>(*stars[index], "IconOn").SetActive(missions[index] == Cleared);
    }
    // The last argument is read once, at the call: a tap during the board skips the rest of it,
    // but after a tap during the title the board plays in full.
    co_await PlayPiece(GetNode(), false, !isSkipping);

    if (isComplete) AddPiece("FireWorksParticle", "FireWorksPosition");
    for (std::size_t index = 0; index < starCount; ++index) {
        if (missions[index] != Clear) continue;
        const Handle<Node> charge = AddPiece("ChargeParticle", fmt::format("StarPosition_{}", index + 1));
        // After a tap the remaining stars do not wait at all, and the one that is playing is cut
        // short.
        co_await PlayPiece(stars[index], isSkipping, true);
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
    if (!animator || !animator->GetNode().IsActiveInTree()) co_return;
    animator->SetEnabled(true);

    const Pending<bool> played = EndOf(*piece);
    if (!skipsAtOnce) co_await Until([&] { return played.IsResolved() || (skipsOnTap && isSkipping); });
    // Also reached after a normal end, so a skipped piece and a played one are left in the same
    // final picture.
    animator->JumpToEnd();
}

} // namespace orvane
