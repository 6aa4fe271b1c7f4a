#pragma once

#include "engine/ui/InputField.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/waiting/quartz/QuartzPurchaseInfo.h"

namespace orvane {

// Asks for the month of birth before the first purchase, and shows it back with the monthly limits. Its other form
// says why a purchase is refused. However it ends, the list of products comes back.
class QuartzPurchaseAgeDialog : public CommonDialogBase {
public:
    static QuartzPurchaseAgeDialog& Open(Shared<QuartzPurchaseInfo> info);
    static void OpenLimitWarning(Shared<QuartzPurchaseInfo> info);
    static void OpenError(Shared<QuartzPurchaseInfo> info, const std::string& message);

    explicit QuartzPurchaseAgeDialog(Shared<QuartzPurchaseInfo> info) : info(std::move(info)) {}

    struct Parts {
        Part<Node> inputPanel{"InputPanel"};
        Part<InputField> year{"InputPanel/BirthDate/YearInputField"};
        Part<InputField> month{"InputPanel/BirthDate/MonthInputField"};
        Part<Node> inputError{"InputPanel/ErrorText/Text"};
        Part<Node> confirmPanel{"ConfirmPanel"};
        Part<Text> confirmText{"ConfirmPanel/DescriptionText/Text"};
        Part<Text> confirmLimits{"ConfirmPanel/LimitationText/Text"};
        Part<Node> warningPanel{"ErrorPanel"};
        Part<Text> warningText{"ErrorPanel/DescriptionText/Text"};
        Part<Text> warningLimits{"ErrorPanel/LimitationText/Text"};
        Part<Button> ok{"OkButton"};
        Part<Button> cancel{"CancelButton"};
    };

private:
    enum class DialogType { InputBirth, Confirm, Warning };

    void Initialize() override;
    void OnFadeOutFinish() override;
    void SetDialogType(DialogType type);
    void Warn(const Caption& title, const Caption& text);
    void OnButtonOk();
    void OnButtonCancel();
    void ReadInput();

    Shared<QuartzPurchaseInfo> info;
    Parts parts;
    DialogType dialogType = DialogType::InputBirth;
    BirthDate entered;
};

} // namespace orvane
