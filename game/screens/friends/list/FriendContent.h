#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/framework/list/ScrollView.h"
#include "game/server/records/ProgressRecords.h"
#include "game/ui/Button.h"

namespace orvane {

class CommonIconFrameCharacter;

// What a row shows of another player.
struct FriendContentData {
    // With their icons. `idOfOther` is the member that names the other player; the second one is the viewer's.
    static Task<std::vector<Shared<FriendContentData>>> Load(std::vector<api::UserFriend> players,
                                                             std::int64_t api::UserFriend::* idOfOther);

    std::int64_t playerId = 0;
    api::UserFriend player;
    std::string lastLogin; // As "3時間前", at the moment of loading.
    SpritePtr faceIcon;
};

// The row of another player, in a list or as the result of a search. A tap opens that player's detail. Without data it
// is a placeholder.
class FriendContent : public ScrollCell<Shared<FriendContentData>> {
public:
    static FriendContent& Create(Node& parent);

    // After `UpdateInfo`, which the player detail calls when it closes.
    Signal<> RelationChanged;

    void UpdateContent(const Shared<FriendContentData>& item) override;
    // Writes into the data as well, so that it holds when the row is used again.
    void UpdateInfo(int followCondition, int favoriteFlag);
    const Shared<FriendContentData>& ContentData() const { return data; }

    void Initialize(Node&) override {}
    void OnCreate() override;

    struct Parts {
        Part<Button> button{"FriendContentButton"};
        Part<Node> icon{"IconPanel"};
        Part<Text> level{"LevelText"};
        Part<Text> name{"NameText"};
        Part<Text> rank{"RankText"};
        Part<Text> comment{"CommentText"};
        Part<Text> lastLogin{"LastLoginText"};
        Part<Node> followMark{"FollowMark"};
        Part<Node> followerMark{"FollowerMark"};
        Part<Node> favoriteMark{"FavoriteMark"};
        Part<Node> loadWait{"LoadWait"};
    };

private:
    void ShowMarks();
    void ShowDetail();

    Parts parts;
    Handle<CommonIconFrameCharacter> frame;
    Shared<FriendContentData> data;
};

} // namespace orvane
