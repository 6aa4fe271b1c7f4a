/*
 * Asks the host to confirm the start and gives back true for OK and false for any other answer.
 * Ask opens the dialog, binds its parts, fills in the ticket and then waits for the answer.
 */
#include "game/screens/coop/meetup/MultiBattleStartCheckDialog.h"

#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/RoomLook.h"
#include "game/ui/Button.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {
namespace {

constexpr char templateName[] = "MultiStartCheckDialog";

struct CheckParts {
    Part<Node> ticket{"TicketInfo"};
    Part<Text> owned{"HaveTicketText"};
    Part<Text> spent{"SpendTicketText"};
    Part<Button> ok{"OkButton"};
    Part<Button> cancel{"CancelButton"};
};
const auto multiBattleStartCheckDialogCheck = PartsCheck::Of<CheckParts>(Archives::multiTop, templateName);

} // namespace

Task<bool> MultiBattleStartCheckDialog::Ask(std::vector<api::MultiBattleGoods> lostGoods) {
    CommonDialogBase& dialog = OpenDialog(templateName, DialogSizeType::MEDIUM);
    const auto parts = BindParts<CheckParts>(dialog.Front());
    dialog.SetText("マルチバトル開始");
    dialog.SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    dialog.SetAnswerButton(*parts.cancel, DialogAnswer::No);
    // Only the first of the goods is shown. With an empty list the ticket panel is hidden, and
    // front() must not be called.
    parts.ticket.SetActive(!lostGoods.empty());
    if (!lostGoods.empty()) {
        parts.owned->SetText(std::to_string(OwnedGoods(lostGoods.front().goods_id)));
        parts.spent->SetText(std::to_string(lostGoods.front().goods_number));
    }
    // co_await binds tighter than ==, so it is the answer that is compared, not the task.
    co_return co_await dialog.Answer() == DialogAnswer::Ok;
}

} // namespace orvane
