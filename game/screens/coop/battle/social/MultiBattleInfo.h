#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

namespace orvane {

// How many fight in the room and how many yells they have had, on the template "MultiBattleUI".
class MultiBattleInfo : public Component {
public:
    // Both may be called in every frame. A total that has not grown changes nothing.
    void SetMemberNum(int members, int maximum);
    void SetYellNum(int total);
    // Starts a burst of stamps, also when the total is the last one's.
    void YellStampView(int total);

    void OnCreate() override;

    struct Parts {
        Part<Text> members{"Text"};
        Part<Node> yell{"Yell"};
        Part<Text> yellNum{"YellNum"};
    };

private:
    Parts parts;
    std::pair<int, int> shownMembers;
    int shownYells = 0;
};

} // namespace orvane
