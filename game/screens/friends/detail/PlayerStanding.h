#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct PlayerInformation;
}

// The figures of a profile, whoever's it is: followers, comment, the record and grade in the arena, rank and
// experience. It is bound to the part "UserInfo".
struct PlayerStanding {
    // The separator stands between the words of the comment. One's own profile has none.
    void Show(const api::PlayerInformation& player, std::string_view separator = " ") const;

    Part<Text> followerLabel{"FollowerLabel"};
    Part<Text> followers{"FollowerText"};
    Part<Text> comment{"CommentText"};
    Part<Text> winsLabel{"PvpWinLabel"};
    Part<Text> wins{"PvpWinText"};
    Part<Text> winRateLabel{"PvpWinRateLabel"};
    Part<Text> winRate{"PvpWinRateText"};
    Part<Text> ranking{"RankingText"};
    Part<Image> gradeBack{"GradeIcon"};
    Part<Image> gradeIcon{"GradeIconImage"};
    Part<Image> gradeName{"GradeNameImage"};
    Part<Text> rank{"RankText"};
    Part<Slider> expBar{"Slider"};
    Part<Text> expPercent{"ExpText"};
};

} // namespace orvane
