/*
 * Picks the best contributors of a co-op battle, recognises the player's own record by user id,
 * and draws a member's character icon for the result views.
 */
#include "game/screens/coop/result/ResultMembers.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

std::vector<api::MultiResultMember> MostValuableOf(std::span<const api::MultiResultMember> members) {
    std::vector<api::MultiResultMember> best;
    int bestPoints = 0;
    for (const api::MultiResultMember& member : members) {
        if (member.capture_point < bestPoints) continue;
        // The exchange raises the mark and returns the old one, so a strictly higher score drops
        // the earlier members. Points 3, 5, 5, 2 leave both fives: 3 is cleared, the second 5
        // ties, and 2 is skipped.
        if (std::exchange(bestPoints, member.capture_point) < member.capture_point) best.clear();
        best.push_back(member);
    }
    return best;
}

bool IsThePlayer(const api::MultiResultMember& member) {
    return member.user_id == GlobalMemoryData::Player().userId;
}

void ShowMemberIcon(Node& place, const api::MultiResultMember& member) {
    if (const auto master = MasterContainer::GetCharacterMaster(member.character_id))
        CharacterIconFrame::Create(place).Initialize(CharacterData(master));
}

} // namespace orvane
