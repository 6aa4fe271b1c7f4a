/*
 * Turns a State element and its children into the plain data that an animator plays. The element's
 * attributes give the name, the timing and the rule for entering; each Tween child adds a track
 * and each Event child a moment to report. Nothing is sorted or lengthened here.
 */
#include "engine/ui/AnimationState.h"

#include "engine/base/Parsing.h"
#include "engine/scene/Attributes.h"

namespace orvane {

namespace {

AnimationTrack ReadTrack(const Attributes& attributes, Node& node) {
    using enum AnimatedProperty;
    AnimationTrack track;
    track.target = attributes.Has("target") ? attributes.Part("target") : node;
    // Must be known before "from" and "to" are read, because it decides how their numbers are
    // understood. "image" and "text" both move the Color.
    track.property = attributes.Choice("kind",
                                       {{"rect", Position},
                                        {"position", LocalPosition},
                                        {"scale", Scale},
                                        {"rotate", Rotation},
                                        {"size", Size},
                                        {"alpha", Opacity},
                                        {"image", Color},
                                        {"text", Color},
                                        {"fill", Fill},
                                        {"active", Active}},
                                       Scale);
    // Left empty when absent, without a report: the animator then works out the starting value
    // when it enters the state.
    if (attributes.Has("from")) track.from = ReadProperty(attributes, "from", track.property);
    track.to = ReadProperty(attributes, "to", track.property);
    track.delay = attributes.Float("delay");
    track.time = attributes.Float("time");
    track.ease = ReadEase(attributes);
    track.pingPong = attributes.Choice("loop", {{"pingpong", true}}, false);
    return track;
}

std::vector<std::string> SplitNames(std::string_view list) {
    const auto names = SplitWords(list, ", ");
    return {names.begin(), names.end()};
}

} // namespace

// On a state, "from" lists the states that it may be entered from; on a tween it is a starting
// value.
AnimationState AnimationState::Read(const Attributes& attributes, Node& node) {
    AnimationState state{.name = attributes.String("name"),
                         .length = attributes.Float("time"),
                         .loops = attributes.Bool("loop"),
                         .next = attributes.String("next"),
                         .flag = attributes.String("when"),
                         .sources = SplitNames(attributes.String("from"))};
    // With "!open" the flag is "open" and the wanted value false, so the rule holds while that
    // flag is not set.
    if (state.flag.starts_with('!')) {
        state.flag.erase(0, 1);
        state.flagValue = false;
    }
    for (const Attributes& child : attributes.Children()) {
        if (child.Tag() == "Tween")
            state.tracks.push_back(ReadTrack(child, node));
        else if (child.Tag() == "Event")
            state.events.push_back({child.String("name"), child.Float("at")});
        else
            child.Report("", "does not belong in a state");
    }
    return state;
}

} // namespace orvane
