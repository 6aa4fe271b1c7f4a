#pragma once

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

} // namespace orvane
