/*
 * Shows the social side of a co-op battle: stamps, announcers' lines, and the numbers of members
 * and yells. Each stamp or burst runs in a coroutine of its own, so several can be on screen
 * together, whereas MultiLog has a single loop that takes lines from a queue. MultiBattleInfo
 * remembers what it showed last and touches its texts only on a change.
 */
#include "game/screens/coop/battle/MultiBattleSocial.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/server/room/RoomFighter.h"

namespace orvane {
namespace {

constexpr double stampSeconds = 3;
constexpr Vec2 stampMiddle{330, 217};
// Around the middle at 330 this spreads the stamps over x from 50 to 610.
constexpr int stampSpread = 280;
constexpr double burstSeconds = 15;
constexpr int burstPlaces = 10;

struct Level {
    int leastYells;
    int stamps;
};
// Must run from the highest threshold down, since StampCountFor takes the first one reached: 60
// yells miss 100, reach 50 and give 7 stamps. No count may exceed burstPlaces, because Burst uses
// up one place per stamp.
constexpr Level levels[] = {{100, 10}, {50, 7}, {20, 5}, {5, 3}, {1, 1}};

constexpr double lineSeconds = 3;
constexpr std::size_t mostWaiting = 32; // A room's own lines never come near it.

// Null marks a type that no announcer speaks; AddLog drops such a line.
const char* SpeakerOf(int type) {
    switch (type) {
    case BattleLog::Entry: return "announcer_entry";
    case BattleLog::TopContribution: return "announcer_best";
    case BattleLog::TopDamage: return "announcer_damage";
    case BattleLog::ChangeAction: return "announcer_action";
    default: return nullptr;
    }
}

const auto multiLogCheck = PartsCheck::Of<MultiLog::Parts>(Archives::multiLog, "MultiLog");
const auto multiBattleInfoCheck = PartsCheck::Of<MultiBattleInfo::Parts>(Archives::multiLog, "MultiBattleUI");

} // namespace

std::vector<int> MultiStampManager::OfferedStamps() {
    std::vector<int> ids;
    for (int id = 1; id <= stampCount; ++id) {
        MasterContainer::SetStampMaster({.stamp_id = id, .resource_path = SpriteOf(id)});
        ids.push_back(id);
    }
    return ids;
}

std::string MultiStampManager::SpriteOf(int stampId) {
    return fmt::format("stamp_img_{:03}", stampId);
}

Routine MultiStampManager::Show(int stampId) {
    const Handle<Node> stamp = Instantiate("Stamp", GetNode());
    Part<Image>(*stamp, "Picture")->SetSprite(SpriteOf(stampId));
    stamp->SetLocalPosition(stampMiddle + Vec2{static_cast<float>(Random::Range(-stampSpread, stampSpread)), 0});
    co_await Seconds(stampSeconds);
    stamp->Destroy();
}

int YellStampEffect::StampCountFor(int yellTotal) {
    for (const Level& level : levels)
        if (yellTotal >= level.leastYells) return level.stamps;
    return 0;
}

Routine YellStampEffect::Burst() {
    std::vector<Part<Image>> free;
    for (int place = 0; place < burstPlaces; ++place) free.emplace_back(GetNode(), fmt::format("stamp{}", place));
    for (int shown = 0; shown < count; ++shown) {
        const int stampId = Random::Range(1, MultiStampManager::stampCount); // The last one says good-bye.
        // The upper end is excluded, so ten free places give an index from 0 to 9.
        const auto image = free.begin() + Random::Range(0, static_cast<int>(free.size()));
        (*image)->SetSprite(MultiStampManager::SpriteOf(stampId));
        image->SetActive(true);
        PlayNamed(image->GetNode(), "");
        // Removing the place keeps two stamps from sharing it. This comes last, because erasing
        // makes the iterator invalid.
        free.erase(image);
    }
    co_await Seconds(burstSeconds);
    GetNode().Destroy();
}

void MultiLog::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.base.SetActive(false);
    Start(ShowLines());
}

void MultiLog::AddLog(std::string_view message, int type) {
    const char* const speaker = SpeakerOf(type);
    // When the queue is full the new line is dropped and those already waiting are kept.
    if (!speaker || waiting.size() >= mostWaiting) return;
    // For a changed action the fixed text with its own markup is shown, and the message that came
    // along is ignored.
    const bool isFixed = type == BattleLog::ChangeAction;
    waiting.push_back({isFixed ? Markup(BattleLog::changeActionText) : Markup::Plain(message), speaker});
}

Routine MultiLog::ShowLines() {
    for (;;) {
        co_await Until([this] { return !waiting.empty(); });
        parts.base.SetActive(true);
        parts.log->SetText(waiting.front().message);
        parts.speaker->SetSprite(waiting.front().speaker);
        // Removed before the pause, so the line on show does not count as waiting. A full queue of
        // 32 takes at least 96 seconds to show.
        waiting.pop_front();
        PlayNamed(*parts.base, "");
        co_await Seconds(lineSeconds);
        co_await NextFrame();
    }
}

void MultiBattleInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.yell.SetActive(false);
    // Differs from the pair of zeros that shownMembers starts with, so the text is set at once.
    SetMemberNum(1, 8);
}

void MultiBattleInfo::SetMemberNum(int members, int maximum) {
    const std::pair counts{std::max(members, 1), maximum};
    // Stores the new pair and compares the old one in a single step.
    if (std::exchange(shownMembers, counts) == counts) return;
    parts.members->SetText(fmt::format("現在、{}/{}人で戦闘中！", counts.first, counts.second));
}

void MultiBattleInfo::SetYellNum(int total) {
    // The total only climbs: after 12, a 9 or another 12 is ignored. As it starts at 0, the yell
    // part stays hidden until the first yell.
    if (total <= shownYells) return;
    shownYells = total;
    parts.yell.SetActive(true);
    parts.yellNum->SetText(fmt::format("×{}", total));
    PlayNamed(*parts.yell, "");
}

void MultiBattleInfo::YellStampView(int total) {
    Instantiate("StampYellReceive", GetNode()).Add<YellStampEffect>(total);
}

} // namespace orvane
