#pragma once

#include "game/screens/quest/helper/HelperCard.h"
#include "game/server/records/PartyRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The last question before a quest starts: it shows the chosen helper.
class RentalUnitConfirmDialog : public CommonDialogBase {
public:
    explicit RentalUnitConfirmDialog(api::HelperUserCharacter helper) : helper(std::move(helper)) {}

private:
    void Initialize() override {
        SetText("最終確認");
        BindParts<HelperCard>(Front()).Show(helper);
        const Part<Button> ok(Front(), "OkButton");
        ok->SetLabelText("クエスト開始");
        SetAnswerButton(*ok, DialogAnswer::Ok);
    }

    api::HelperUserCharacter helper;
};

} // namespace orvane
