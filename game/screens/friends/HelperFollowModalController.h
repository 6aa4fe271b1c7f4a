#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

namespace api {
struct UserFriend;
}

// After a quest, offers to follow the player who lent the helper. Unlike other dialogs it does not remove itself:
// however it ends, it calls the end action once, and the caller removes it there.
//
//     auto& dialog = HelperFollowModalController::Create("HelperFollowModal");
//     dialog.Show();
//     dialog.SetEndAction({this, [this] { LayerController::HideDialogFront(); GoOn(); }});
//     dialog.SetDisplayData(helper);
class HelperFollowModalController : public CommonDialogBase {
public:
    // It is on no layer yet.
    static HelperFollowModalController& Create(const DialogContent& content);

    void SetEndAction(Callback<> action) { endFollow = std::move(action); }
    // The icon frames' archive must be loaded.
    void SetDisplayData(const api::UserFriend& helper);

    // No caller yet.
    static void ShowHelperFollowModalDialog(Node& dialog);

    struct Parts {
        Part<Text> title{"ModalTitle"};
        Part<Text> text{"ModalText"};
        Part<Button> yes{"YesButton"};
        Part<Button> no{"NoButton"};
        Part<Button> ok{"OkButton"};
        Part<Text> yesText{"YesText"};
        Part<Text> noText{"NoText"};
        Part<Text> okText{"OkText"};
        Part<Node> iconPosition{"CharaIconPosition"};
        Part<Text> userName{"UserName"};
        Part<Text> rankTitle{"Rank"};
        Part<Text> rank{"RankValue"};
        Part<Text> level{"LvValue"};
        Part<Text> skillTitle{"LeadSkillTitle"};
        Part<Text> skill{"SkillText"};
    };

private:
    void Initialize() override;
    void ShowButtons(bool isAsking);
    Routine Follow();
    void OnFollowFailed();
    void Dismiss();
    void End();

    Parts parts;
    Callback<> endFollow;
    std::int64_t followUserId = 0;
    RunningRoutine following;
};

} // namespace orvane
