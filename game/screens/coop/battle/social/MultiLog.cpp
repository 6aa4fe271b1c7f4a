/*
 * Lines up messages with their speakers and shows them one after the other for three seconds each.
 * AddLog fills the queue, and a routine started in OnCreate, which has no end of its own, empties
 * it, so a caller does not wait for the display.
 */
#include "game/screens/coop/battle/social/MultiLog.h"

#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/server/room/RoomFighter.h"

namespace orvane {
namespace {

const auto multiLogCheck = PartsCheck::Of<MultiLog::Parts>(Archives::multiLog, "MultiLog");

constexpr double dispTime = 3;
constexpr std::size_t mostWaiting = 32; // A room's own lines never come near it.

const char* SpeakerOf(int type) {
    switch (type) {
    case BattleLog::Entry: return "announcer_entry";
    case BattleLog::TopContribution: return "announcer_best";
    case BattleLog::TopDamage: return "announcer_damage";
    case BattleLog::ChangeAction: return "announcer_action";
    default: return nullptr;
    }
}

} // namespace

void MultiLog::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.base.SetActive(false);
    Start(ShowLines());
}

void MultiLog::AddLog(std::string_view message, int type) {
    const char* const speaker = SpeakerOf(type);
    // An unknown type is dropped, and with 32 lines waiting the new one is lost, not the oldest.
    if (!speaker || waiting.size() >= mostWaiting) return;
    const bool isFixed = type == BattleLog::ChangeAction;
    // For a changed action the sender's text is ignored; other messages stay plain, so markup in
    // them has no effect.
    waiting.push_back({isFixed ? Markup(BattleLog::changeActionText) : Markup::Plain(message), speaker});
}

Routine MultiLog::ShowLines() {
    for (;;) {
        co_await Until([this] { return !waiting.empty(); });
        parts.base.SetActive(true);
        parts.log->SetText(waiting.front().message);
        parts.speaker->SetSprite(waiting.front().speaker);
        // Only now, since text and speaker are read from the front.
        waiting.pop_front();
        PlayNamed(*parts.base, "");
        co_await Seconds(dispTime);
        co_await NextFrame();
    }
}

} // namespace orvane
