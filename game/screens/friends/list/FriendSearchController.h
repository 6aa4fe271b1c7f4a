#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/screens/friends/list/FriendTabController.h"
#include "game/ui/Button.h"

namespace orvane {

class FriendSearchResultController;

// The panel that finds a player by their public id, and hands out the player's own. It shows its form or its result.
class FriendSearchController : public FriendBaseController {
public:
    Task<> Create() override;

    void OnCreate() override;

    struct Parts {
        Part<Node> form{"SearchInfo"};
        Part<Node> result{"SearchResult"};
        Part<Text> instruction{"SearchInfo/SearchLabel"};
        Part<InputField> input{"IdInputField"};
        Part<Button> search{"SearchButton"};
        Part<Text> matchFail{"MatchFailLabel"};
        Part<Text> ownKeyLabel{"MyUserIDLabel"};
        Part<Text> ownKey{"MyUserIDText"};
        Part<Button> copy{"CopyButton"};
    };

private:
    void ShowEmptyForm();
    void OnClickSearch();
    Routine Search(std::string key);

    Parts parts;
    Handle<FriendSearchResultController> result;
};

} // namespace orvane
