/*
 * Fills the widgets that describe a helper, and the two marks for who follows whom. The same code
 * serves a row of the helper list and the confirmation dialog, so both layouts need nodes with the
 * names that the card binds. Nothing is remembered between calls: each one writes the card anew
 * from the record and the master data.
 */
#include "game/screens/quest/helper/HelperCard.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/PartyRecords.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {

static const auto helperCardChecks = {
    PartsCheck::Of<HelperCard>(Archives::rentalUnit, "RentalUnitSelect", "QuestHelper"),
    PartsCheck::Of<HelperCard>(Archives::rentalUnit, "RentalUnitConfirmDialog")};

void HelperCard::Show(const api::HelperUserCharacter& helper) const {
    auto& frame = CommonIconFrameCharacter::Create(*icon);
    // A character that the master data does not know gets an empty frame, and the rest of the card
    // is still filled.
    if (const auto master = MasterContainer::GetCharacterMaster(helper.character_id)) {
        const std::string archive = UserContainer::GetCharacterKeyIcon(helper.character_id);
        frame.SetDefault(*master, AppAssetManager::GetAsset<Sprite>(archive, SpriteConstant::CharIcon::Square));
    } else {
        frame.SetEmpty();
    }

    const auto leaderSkill = MasterContainer::GetLeaderSkillMaster(helper.leader_skill_id);
    skill->SetText(leaderSkill ? leaderSkill->name : "なし");
    level->SetText(std::to_string(helper.level));
    owner->SetText(helper.user_name);
    rank->SetText(std::to_string(helper.rank));
}

void HelperFollowMarks::Show(int followCondition) const {
    using CommonConstant::FOLLOW_STATUS;
    // The range is tested before the bits: -1 has all its bits set and would otherwise light both
    // marks.
    if (followCondition < FOLLOW_STATUS::NONE || followCondition > FOLLOW_STATUS::MUTUALLY) return;
    // The status is a set of bits, so a value that carries both lights both marks.
    follow.SetActive((followCondition & FOLLOW_STATUS::FOLLOW) != 0);
    follower.SetActive((followCondition & FOLLOW_STATUS::FOLLOWER) != 0);
}

} // namespace orvane
