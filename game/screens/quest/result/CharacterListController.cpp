#include "game/screens/quest/result/CharacterListController.h"

#include "game/data/user/UserContainer.h"
#include "game/screens/quest/result/CharaIconController.h"
#include "game/ui/DataSort.h"

namespace orvane {

void CharacterListController::Initialize(std::vector<api::LevelUpCharacter> members) {
    using Member = api::LevelUpCharacter;
    std::erase_if(members, [](const Member& member) { return !UserContainer::GetCharacter(member.user_character_id); });
    gainedExp = members.empty() ? 0 : members.front().get_exp;
    const auto levelsGained = [](const Member& member) { return std::int64_t{member.level} - member.old_level; };
    DataSort::Sort(members, DataSort::Descending(levelsGained));

    for (int index = 0; index < partyMaxNum; ++index) {
        const Part<Node> slot(GetNode(), fmt::format("CharaIcon{}", index + 1));
        if (!slot) continue;
        const bool isUsed = index < std::ssize(members);
        slot.SetActive(isUsed);
        if (index % listIconHorizontalNum == 0) slot->Parent()->SetActive(isUsed);
        if (isUsed) icons.emplace_back(slot->Add<CharaIconController>(members[index]));
    }
}

void CharacterListController::PlayExpPlus() {
    for (const auto& icon : icons) icon->SetPlusExpAnimation(gainedExp);
}

void CharacterListController::SkipPlayAddExp() {
    for (const auto& icon : icons) icon->SkipAnimation();
}

bool CharacterListController::CheckEndPlayAnimation() const {
    return std::ranges::all_of(icons, [](const auto& icon) { return icon->HasEnded(); });
}

} // namespace orvane
