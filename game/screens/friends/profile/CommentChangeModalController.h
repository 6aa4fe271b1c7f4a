#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class PlayerInfoBasePanelController;

// Shows the three words of the comment that is being edited, and sends it. A tap on a word exchanges this dialog for
// the word picker, so the edits lie with the panel.
class CommentChangeModalController : public CommonDialogBase {
public:
    // It is on no layer yet.
    static CommentChangeModalController& CreateModal(PlayerInfoBasePanelController& panel);

    explicit CommentChangeModalController(Handle<PlayerInfoBasePanelController> panel) : panel(std::move(panel)) {}

private:
    void Initialize() override;
    void OnButtonChange();
    Routine RequestUpdateComment();

    Handle<PlayerInfoBasePanelController> panel;
};

} // namespace orvane
