#pragma once

#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

// The battles on one stage of the opened record, a page each: the viewer's side above the other, as the battle left
// them. A page is made when it is first turned to.
class PvpLogMapBattleLogDialog : public CommonDialogBase {
public:
    static PvpLogMapBattleLogDialog& Create(const api::PvpRecordStage& log);

    explicit PvpLogMapBattleLogDialog(api::PvpRecordStage log) : log(std::move(log)) {}

    struct Parts {
        Part<PagedStrip> pager{"FlickPanel"};
        Part<Node> pages{"Content"};
        Part<Text> count{"BattleCountText"};
        Part<Node> selfTitle{"SelfPartyTitle"};
        Part<Node> otherTitle{"OtherPartyTitle"};
    };

private:
    void Initialize() override;
    void MakePage(int index);
    void ShowResultOf(int index);

    api::PvpRecordStage log;
    Parts parts;
};

// Both players of the opened record, a tab each: who won, and their parties as the attack left them.
class PvpLogMapPartyLogDialog : public CommonDialogBase {
public:
    static PvpLogMapPartyLogDialog& Create();

private:
    void Initialize() override;
    void ShowSide(bool isSelf);

    Handle<Node> area;
};

} // namespace orvane
