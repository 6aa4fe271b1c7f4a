#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "game/screens/friends/CommonPlayerInfo.h"
#include "game/ui/Button.h"

namespace orvane {

// Another player's standing, and the buttons to follow that player and to make a followed one a favourite. It writes
// what they change into the record.
class PlayerDetailViewUser : public Component {
public:
    explicit PlayerDetailViewUser(Shared<PlayerRecord> player) : player(std::move(player)) {}

    void OnCreate() override;

    struct Parts {
        Part<Node> own{"MyFollowInfo"};
        Part<Node> other{"OtherFollowInfo"};
        Part<Button> follow{"OtherFollowInfo/FollowAddButton"};
        Part<Button> unfollow{"OtherFollowInfo/FollowRemoveButton"};
        Part<Node> impossible{"OtherFollowInfo/FollowImpossible"};
        Part<Button> favorite{"Favorite"};
        Part<Node> favoriteAddFace{"FavoriteAddButton"};
        Part<Node> favoriteRemoveFace{"FavoriteRemoveButton"};
    };

private:
    using Change = Task<> (PlayerDetailViewUser::*)();

    void Bind(Button& button, Change change);
    Routine Run(Change change);
    Task<> Follow();
    Task<> Unfollow();
    Task<> ToggleFavorite();
    void CountFollower(int change);
    void Show() const;

    Shared<PlayerRecord> player;
    Parts parts;
};

} // namespace orvane
