#pragma once

#include "game/screens/friends/list/FriendContent.h"

namespace orvane {

// The player whom a search has found, with the buttons to follow them and to make them a favourite.
class FriendSearchResultController : public Component {
public:
    Signal<> BackPressed;

    void Show(const Shared<FriendContentData>& found);

    void OnCreate() override;

    struct Parts {
        Part<Node> rowPlace{"ContentPanel"};
        Part<Button> back{"BackButton"};
        Part<Button> follow{"FollowAddButton"};
        Part<Button> unfollow{"FollowRemoveButton"};
        Part<Button> addFavorite{"FavoriteAddButton"};
        Part<Button> removeFavorite{"FavoriteRemoveButton"};
    };

private:
    // A request, and how things stand when it has succeeded.
    struct Change {
        Task<bool> (*request)(std::int64_t playerId);
        bool isFollowed = false;
        bool isFavorite = false;
    };

    void Bind(Button& button, std::string_view label, Change change);
    Routine Run(Change change);
    void ShowButtons();

    Parts parts;
    Handle<FriendContent> row;
};

} // namespace orvane
