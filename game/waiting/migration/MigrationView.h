#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

#include <optional>

namespace orvane {

// What a player takes to the new device.
struct MigrationTicket {
    std::string code;
    std::string password;
};

// The two pages on which a player sets a password and gets the hand-over id. The scene and the dialogs share them;
// each connects the buttons in its own way.
class MigrationView final : public Component {
public:
    struct Parts {
        Part<Text> message{"Message"};
        Part<Image> character{"BackGroundCharacter", Presence::Optional}; // The dialogs have none.

        Part<Node> entryPage{"SetUp"};
        Part<Text> userId{"UserIdText"};
        Part<Text> code{"MigrationIdText"};
        Part<InputField> password{"MigrationPassword"};
        Part<Node> error{"ErrorText"};
        Part<Button> set{"SetButton"};
        Part<Button> cancel{"CancelButton"};
        Part<Button> explanation{"ExplanationButton"};

        Part<Node> resultPage{"Check"};
        Part<Text> resultUserId{"UserIdCheckText"};
        Part<Text> resultCode{"MigrationIdCheckText"};
        Part<Text> resultPassword{"MigrationPasswordCheckText"};
        Part<Button> close{"CloseButton"};
        Part<Button> copy{"CopyButton"};
    };

    static void OpenHelp();

    void ShowEntryPage(std::string_view userId);
    void ShowResultPage(std::string_view userId, const MigrationTicket& ticket);
    // Sends the password in the field. A refusal shows the error text and gives nothing.
    Task<std::optional<MigrationTicket>> Issue();

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    Parts parts;
};

} // namespace orvane
