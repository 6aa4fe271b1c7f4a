#pragma once

#include "engine/ui/InputField.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Lets the player type a new name and sends it. It stays open, with the reason, until a name is accepted.
//
//     assets = co_await AppAssetManager::Load(Archives::playerInfo);
//     auto& dialog = NameChangeModalController::CreateModal({this, [](const std::string& name) {...}}, oldName);
//     dialog.ChangeEnableButton({.ok = true});       // For a new player, who must give a name.
//     dialog.Show();
class NameChangeModalController : public CommonDialogBase {
public:
    // Gets the name as the server has accepted it, before the dialog closes with `DialogAnswer::Ok`.
    using NameChanged = Callback<const std::string&>;

    // "Change" does nothing while the name is the old one; "OK" sends that too.
    struct ShownButtons {
        bool cancel = false;
        bool change = false;
        bool ok = false;
        bool close = false;
    };

    // It is on no layer yet, and has all buttons but OK.
    static NameChangeModalController& CreateModal(NameChanged nameChanged, std::string currentName);
    // Why a name is not worth sending; the rest is for the server to judge.
    static std::optional<Markup> GetNameError(std::string_view name);

    explicit NameChangeModalController(std::string currentName) : sourceName(std::move(currentName)) {}

    void ChangeEnableButton(ShownButtons shown);
    void SetNameChangedFunction(NameChanged function) { nameChanged = std::move(function); }

    struct Parts {
        Part<Text> currentName{"YourNameFieldText"};
        Part<InputField> input{"InputField"};
        Part<Text> error{"ErrorMessage"};
        Part<Button> cancel{"CancelButton"};
        Part<Button> change{"ChangeButton"};
        Part<Button> ok{"OkButton"};
    };

private:
    void Initialize() override;
    void OnNameChanged(const std::string& text);
    void OnButtonChange();
    void Submit();
    Routine RequestUpdateName(std::string name);

    Parts parts;
    std::string sourceName;
    bool isNameChanged = false;
    NameChanged nameChanged;
};

} // namespace orvane
