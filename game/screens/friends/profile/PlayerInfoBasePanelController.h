#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/screens/friends/CommonPlayerInfo.h"
#include "game/ui/Button.h"

namespace orvane {

// The player's own profile: the favourite character beside the view that other players get, with buttons to edit it.
// The editors send their changes themselves and bring back only what the server has accepted.
class PlayerInfoBasePanelController : public Component {
public:
    // The ids of a comment's three words.
    using CommentInfo = std::array<int, 3>;

    // The profile's archive, those of the player detail and the favourite's must be loaded.
    static PlayerInfoBasePanelController& Create(Node& parent, Shared<PlayerRecord> profile);

    explicit PlayerInfoBasePanelController(Shared<PlayerRecord> profile) : profile(std::move(profile)) {}

    const PlayerRecord& Profile() const { return *profile; }

    void ApplyUserName(const std::string& name);

    // The comment is edited in a copy, which outlives the changes between its editor and the word picker.
    CommentInfo& GetCommentInfo() { return commentInfo; }
    bool IsCommentChanged() const { return commentInfo != AcceptedComment(); }
    void ResetCommentIDs() { commentInfo = AcceptedComment(); }
    void ApplyCommentIDs();
    // Each takes the place of the front dialog.
    void OpenCommentChangeModal();
    void OpenCommentSelectModal(int position);

    // Ends when the old picture has gone out and the new one begins to come in.
    Task<> ApplyFavoriteCharacter(int characterId);
    void StartInFavoriteCharacter();

    void OnCreate() override;

    struct Parts {
        Part<Image> favorite{"FavoriteCard/Favorite"};
        Part<Button> changeFavorite{"ChangeFavoriteButton"};
        Part<Text> userKey{"UserID"};
        Part<Node> mainArea{"PlayerInfo/MainArea"};
    };

    struct DetailParts {
        Part<Image> medal{"HeaderInfo/CoatImage"};
        Part<Node> ownHeader{"HeaderInfo/MyInfo"};
        Part<Node> otherHeader{"HeaderInfo/OtherInfo"};
        Part<Text> name{"HeaderInfo/MyInfo/UserNameText"};
        Part<Text> comment{"HeaderInfo/MyInfo/CommentText"};
        Part<Node> standing{"UserInfo"};
        Part<Node> ownButtons{"UserInfo/MyFollowInfo"};
        Part<Node> followButtons{"UserInfo/OtherFollowInfo"};
        Part<Node> favoriteButton{"UserInfo/Favorite"};
        Part<Button> editName{"MyFollowInfo/NameEdit"};
        Part<Button> editComment{"MyFollowInfo/CommentEdit"};
        Part<Node> party{"PartyInfo"};
    };

private:
    void ShowOwnParts();
    void ShowStanding();
    void SetFavoriteCharacterImage();
    void BindEditor(Button& button, void (PlayerInfoBasePanelController::*open)());
    void OpenNameChangeModal();
    void OpenFavoriteSelectModal();
    CommentInfo AcceptedComment() const;

    Shared<PlayerRecord> profile;
    CommentInfo commentInfo{};
    Parts parts;
    DetailParts detail;
};

} // namespace orvane
