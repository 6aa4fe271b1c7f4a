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
    void Show(const api::PlayerInformation& player) const;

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
