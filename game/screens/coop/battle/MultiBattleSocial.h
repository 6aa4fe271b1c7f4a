#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <deque>

namespace orvane {

// Shows the stamps that the members send during a battle, each for three seconds, above the party.
class MultiStampManager : public Component {
public:
    static constexpr int stampCount = 10; // A battle offers everybody the ids from 1 to this.

    // Those ids. Their master records become the battle's own, with nothing but a picture.
    static std::vector<int> OfferedStamps();
    static std::string SpriteOf(int stampId);

    void AddStamp(int stampId) { Start(Show(stampId)); }

private:
    Routine Show(int stampId);
};

// A burst of stamps from those who cheer outside the room: the more yells, the more stamps. It lies on an instance of
// "StampYellReceive", which it removes after a while.
class YellStampEffect : public Component {
public:
    static int StampCountFor(int yellTotal);

    explicit YellStampEffect(int yellTotal) : count(StampCountFor(yellTotal)) {}

    void OnCreate() override { Start(Burst()); }

private:
    Routine Burst();

    int count;
};

// The announcers' window in a co-op battle. It shows the room's lines one after the other, in the order of their
// arrival.
class MultiLog : public Component {
public:
    // `type` is a `BattleLog::Type`; a line that no announcer speaks is dropped. The words come from another client,
    // so tags in them do not count.
    void AddLog(std::string_view message, int type);

    void OnCreate() override;

    struct Parts {
        Part<Node> base{"Base"};
        Part<Text> log{"Log"};
        Part<Image> speaker{"Speaker"};
    };

private:
    struct LogData {
        Markup message;
        const char* speaker;
    };

    Routine ShowLines();

    Parts parts;
    std::deque<LogData> waiting;
};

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
