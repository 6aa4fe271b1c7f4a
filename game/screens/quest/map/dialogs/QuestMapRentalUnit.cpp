#include "game/screens/quest/map/dialogs/QuestMapRentalUnit.h"

#include "game/data/master/MasterContainer.h"
#include "game/screens/quest/map/QuestMapArchives.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyUnit.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/PartyRecords.h"

namespace orvane {

namespace {

using CommonConstant::FOLLOW_STATUS;

struct HelperParts {
    Part<Node> icon{"HelperImage"};
    Part<Text> level{"LevelText"};
    Part<Text> owner{"HelperText"};
    Part<Text> rank{"RankText"};
    Part<Text> skill{"SkillText"};
    Part<Node> follow{"Follow"};
    Part<Node> follower{"Follower"};
};

const auto check = PartsCheck::Of<HelperParts>(QuestMapArchives::ui, "QuestMapRentalUnit");

} // namespace

void QuestMapRentalUnit::Initialize(const api::HelperUserCharacter& helper) {
    const auto parts = BindParts<HelperParts>(GetNode());
    const auto skill = MasterContainer::GetLeaderSkillMaster(helper.leader_skill_id);
    parts.level->SetText(std::to_string(helper.level));
    parts.owner->SetText(helper.user_name);
    parts.rank->SetText(std::to_string(helper.rank));
    parts.skill->SetText(skill ? skill->name : "なし");

    const bool isMutual = helper.follow_condition == FOLLOW_STATUS::MUTUALLY;
    parts.follow.SetActive(isMutual || helper.follow_condition == FOLLOW_STATUS::FOLLOW);
    parts.follower.SetActive(isMutual || helper.follow_condition == FOLLOW_STATUS::FOLLOWER);
    QuestMapPartyUnit::ShowCharacter(CommonIconFrameCharacter::Create(*parts.icon), helper.character_id,
                                     CommonIconFrameCharacter::Role::None);
}

} // namespace orvane
