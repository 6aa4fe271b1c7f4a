#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct PlayerInformation;
}

// The head of another player's detail: the medal, the name and the comment. It is bound to the part "HeaderInfo".
struct PlayerDetailViewHeader {
    void Show(const api::PlayerInformation& player) const;

    Part<Image> medal{"CoatImage"};
    Part<Node> own{"MyInfo"};
    Part<Node> other{"OtherInfo"};
    Part<Text> name{"OtherInfo/UserNameText"};
    Part<Text> comment{"OtherInfo/CommentText"};
};

} // namespace orvane
