#pragma once

#include "game/server/records/AccountRecords.h"
#include "game/server/records/MultiRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Every member's damage and contribution: the player's own on top, the others below it in the server's order.
class MultiResultDetailDialogController : public CommonDialogBase {
public:
    using Members = std::vector<api::MultiResultMember>;

    static MultiResultDetailDialogController& Open(Members members);
    explicit MultiResultDetailDialogController(Members members) : members(std::move(members)) {}

    struct RowParts {
        Part<Node> ownBase{"MyBaseImage"};
        Part<Node> othersBase{"OthersBaseImage"};
        Part<Node> icon{"CharaIconPosition"};
        Part<Text> level{"LevelText"};
        Part<Text> name{"PlayerText"};
        Part<Text> rank{"RankText"};
        Part<Text> damage{"DamageText"};
        Part<Text> contribution{"CarryText"};
        Part<Button> detail{"DetailButton"};
    };

private:
    void Initialize() override;
    void AddRow(const api::MultiResultMember& member);

    Members members;
};

// Offers to follow the battle's members whom the player does not follow yet, each on a row of their own.
class MultiResultFollowApplyDialog : public CommonDialogBase {
public:
    struct Candidate {
        api::MultiResultMember member;
        api::PlayerInformation profile;
    };

    static MultiResultFollowApplyDialog& Open(std::vector<Candidate> candidates);
    explicit MultiResultFollowApplyDialog(std::vector<Candidate> candidates) : candidates(std::move(candidates)) {}

    struct RowParts {
        Part<Node> icon{"HelperImage"};
        Part<Text> name{"HelperText"};
        Part<Text> level{"LevelText"};
        Part<Text> rank{"RankText"};
        Part<Text> skill{"SkillText"};
        Part<Node> mark{"Mark"};
        Part<Node> follower{"Follower"};
        Part<Button> follow{"FollowButton"};
        Part<Button> detail{"DetailButton"};
    };

private:
    void Initialize() override;
    void FillRow(std::size_t index);
    void ShowCondition(std::size_t index, int followCondition);
    Routine Follow(std::size_t index);

    std::vector<Candidate> candidates;
    std::vector<RowParts> rows;
};

} // namespace orvane
