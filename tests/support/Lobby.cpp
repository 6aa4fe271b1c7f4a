/*
 * Walks through the co-op lobby by taps, as host or as guest, until the waiting room is shown. The
 * shorter walks are the first part of the longer ones: Recruit and JoinFromList go on from the
 * party dialog that ChooseToHost and ChooseToJoin reach. The conditions are handed back
 * unevaluated, for the caller to wait on while the world steps.
 */
#include "tests/support/Lobby.h"

#include "engine/ui/Text.h"
#include "game/data/coop/RelayManager.h"

namespace orvane::test {

Start AtCoopTop(std::string name) {
    return {.scene = "MultiTopScene", .prepare = [name](sample::Player& player, sample::Possessions owned) {
                player.name = name;
                player.rank = 3;
                owned.Receive({.type = sample::RESOURCE_TYPE::GOODS, .id = 41, .number = 1});
            }};
}

void ChooseToHost(const std::vector<std::string>& switches) {
    // Both this and the tab below are tapped only when needed, so the walk can also begin with the
    // quest choice already open.
    if (Shown("RecruitmentButton")) Tap("RecruitmentButton");
    RunUntil(Shown("MultiSelect"));
    if (Gone("Quest1")) Tap("QuestTab/Normal");
    Tap("Quest1");
    // A switch that is off shows a button with "Off" after its name, so each one named here must
    // still be off.
    for (const std::string& name : switches) Tap(name + "Off");
    Tap("OkButton");
}

int Recruit(const std::vector<std::string>& switches) {
    ChooseToHost(switches);
    Tap("YesButton");
    RunUntil(Shown("MultiMeetUp"));
    // Read only once the waiting room is shown, when the room has been made.
    return RelayManager::Data().GetRoomId();
}

Condition IsListed(std::string what, std::function<bool()> isThere) {
    return {std::move(what), [isThere = std::move(isThere)] {
                const bool isListed = isThere();
                // Each failed check asks for the list again, and a later check sees the answer.
                // The condition therefore needs steps between its checks, as a wait gives them.
                if (!isListed) RelayManager::Room().AskForRoomList();
                return isListed;
            }};
}

void ChooseToJoin(int roomId) {
    if (Shown("EntryButton") && Gone("MultiJoinSelect")) Tap("EntryButton"); // It fades as the list comes.
    Tap(fmt::format("Room{}", roomId));
    RunUntil(Shown("MultiPartySelectDialog"));
}

void JoinFromList(int roomId) {
    ChooseToJoin(roomId);
    Tap("YesButton");
    RunUntil(Shown("MultiMeetUp"));
}

void SearchFor(std::string_view typed) {
    Tap("IdSearchButton");
    Tap("InputField");
    Type(typed);
    Tap("OkButton");
}

// Goes by place, not by the order of arrival: if places 1 and 3 are taken by A and B, the panels
// read "A,B". A panel without an active BaseNormal counts as empty, and an empty `names` holds
// while nobody is shown.
Condition Gathered(std::string names) {
    return {"the panels read " + names, [names] {
                std::string shown;
                for (int place = 1; place <= CoopRoom::MaxGathering; ++place) {
                    const auto panel = World::Current().FindActive(fmt::format("PlayerInfoContent{}", place));
                    if (panel && panel->Find("BaseNormal")->IsActive())
                        shown += (shown.empty() ? "" : ",") + panel->Find<Text>("NameText")->GetText();
                }
                return shown == names;
            }};
}

} // namespace orvane::test
