#pragma once

// The dialogs behind the title's three option buttons.

#include "engine/ui/InputField.h"
#include "game/ui/dialog/CommonDialogs.h"

#include <optional>

namespace orvane {

// Leads to the news, the official site, the inquiry form and the terms of use, and stays open beneath them.
class TitleSupportDialog final : public StandardDialogBase {
private:
    void SetContent() override;
};

// The receiving side of the data hand-over. The server first checks the id and the password; once the player has
// confirmed, it binds this device to that account, and the next login enters it.
class TitleMigrationDialog final : public StandardDialogBase {
public:
    struct Parts {
        Part<Node> inputScreen{"Inheriting"};
        Part<InputField> code{"Inheriting/Input_UserID"};
        Part<InputField> password{"Inheriting/Input_Password"};
        Part<Text> warning{"Inheriting/WarningText"};
        Part<Button> cancelInput{"Inheriting/NoButton"};
        Part<Button> check{"Inheriting/YesButton"};

        Part<Node> confirmScreen{"Confirmation"};
        Part<Text> oldUserId{"Confirmation/Input_OldUserID"};
        Part<Text> checkedCode{"Confirmation/Input_MigrationID"};
        Part<Button> cancelConfirm{"Confirmation/NoButton"};
        Part<Button> inherit{"Confirmation/YesButton"};
    };

private:
    struct Credentials {
        bool operator==(const Credentials&) const = default;

        std::string code;
        std::string password;
    };
    enum class Purpose { Verify, Inherit };

    void SetContent() override;
    void ShowScreen(const Part<Node>& screen);
    void Warn(const Markup& text);

    Routine Check();
    Routine Inherit();
    // The account's user id. After a refusal or a failure there is none, and the input screen shows the warning.
    Task<std::optional<std::int64_t>> Enforce(Purpose purpose);

    Parts parts;
    Credentials entered; // As they were at the check: the fields stay editable while it runs.
    Credentials lastRefused;
};

// Deletes the downloaded archives. The account and the settings stay.
class TitleCacheClearDialog final : public StandardDialogBase {
public:
    // No caller yet. Without asking first.
    void ExecuteCacheClear() { Start(ClearProc()); }

private:
    void SetContent() override;
    Routine ConfirmAndClear();
    Routine ClearProc();
};

} // namespace orvane
