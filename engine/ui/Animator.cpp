/*
 * Plays one named state at a time on the nodes that its tracks point to. Enter is the one way into
 * a state: it resets the time, works out where each track starts and shows the first pose;
 * OnUpdate then moves the time, poses the nodes, reports events and ends the state. Flags choose
 * states, either by changing or through rules that depend on the current state. Listeners and node
 * changes may enter another state in the middle of this, so running code compares `entries` to
 * notice it.
 */
#include "engine/ui/Animator.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"

namespace orvane {

namespace {

// All states of a part are read by its one animator.
const auto animatorElement = ElementType::Behaviour("State", [](Node& node, const Attributes&) -> Component* {
    const Handle<Animator> animator = node.Get<Animator>();
    return animator ? animator.Get() : &node.Attach<Animator>();
});

// Keeps a time that the steps add up to exactly from being missed by rounding.
constexpr double timeTolerance = 1e-5;
// Seconds. The events of every pass are reported, so the passes of one frame must be few.
constexpr float shortestLoop = 0.01f;

bool MoveTheSame(const auto& one, const auto& other) {
    return one.target == other.target && one.property == other.property;
}

} // namespace

// Sorts the tracks by delay, which OriginOf and Pose rely on to tell earlier from later; equal
// delays keep their written order. The length grows to cover everything: a state of 0.5 seconds
// with an event at 0.6 lasts 0.6.
void Animator::AddState(AnimationState state) {
    std::ranges::stable_sort(state.tracks, {}, &AnimationTrack::delay);
    std::ranges::stable_sort(state.events, {}, &AnimationEvent::time);
    for (const AnimationTrack& track : state.tracks) state.length = std::max(state.length, track.End());
    for (const AnimationEvent& event : state.events) state.length = std::max(state.length, event.time);
    if (state.loops && state.length > 0) state.length = std::max(state.length, shortestLoop);
    states.push_back({std::move(state)});
    // The first state to arrive on an active animator starts at once; later ones do not interrupt
    // it.
    if (IsActive() && !entered) Restart();
}

bool Animator::HasState(std::string_view name) const {
    return IndexOf(name).has_value();
}

std::optional<std::size_t> Animator::IndexOf(std::string_view name) const {
    for (std::size_t index = 0; index < states.size(); ++index)
        if (states[index].state.name == name) return index;
    return std::nullopt;
}

// Choosing the state

void Animator::Play(std::string_view name, float normalizedTime) {
    const std::optional<std::size_t> index = IndexOf(name);
    if (!index) return Log::ErrorOnce(fmt::format("{} has no state {}", Describe(), name));
    Enter(*index, normalizedTime);
    FollowFlags();
}

void Animator::JumpToEnd() {
    if (states.empty()) return;
    if (!entered) Restart();
    // Only the time moves, not `reportedUntil`. For a state that does not loop, the next update
    // thus still reports the events that were jumped over, and then the end.
    time = std::max<double>(time, Current().length);
    Pose();
}

void Animator::SetFlag(std::string_view name, bool value) {
    if (Flag(name) == value) return;
    if (value)
        flags.emplace(name);
    else
        flags.erase(flags.find(name));
    // Until a state is entered the flag is only remembered; Restart takes it into account.
    if (!entered) return;

    // Only states without sources answer to the change itself, and the first in order wins.
    // FollowFlags handles those with sources.
    const auto called = std::ranges::find_if(states, [&](const Entry& entry) {
        return entry.state.sources.empty() && entry.state.flag == name && entry.state.flagValue == value;
    });
    if (called != states.end()) Enter(called - states.begin());
    FollowFlags();
}

// Puts the moved values back first, so that Enter reads its origins from the untouched nodes.
// State 0 is the fallback, so there must be at least one state.
void Animator::Restart() {
    for (const Original& original : std::exchange(originals, {}))
        if (original.target) SetProperty(*original.target, original.property, original.value);
    const auto called = std::ranges::find_if(states, [&](const Entry& entry) {
        return entry.state.sources.empty() && entry.state.flagValue && Flag(entry.state.flag);
    });
    Enter(called != states.end() ? called - states.begin() : 0);
    FollowFlags();
}

void Animator::FollowFlags() {
    // Bounded, because rules may lead in a circle.
    for (std::size_t steps = 0; steps < states.size(); ++steps) {
        const auto called = std::ranges::find_if(states, [&](const Entry& entry) {
            const AnimationState& state = entry.state;
            return std::ranges::count(state.sources, Current().name) > 0 && Flag(state.flag) == state.flagValue;
        });
        if (called == states.end()) return;
        Enter(called - states.begin());
    }
}

void Animator::Enter(std::size_t index, float normalizedTime) {
    current = index;
    // Half of a state of 2 seconds starts at 1 second. Events before that moment count as reported
    // and do not fire.
    time = reportedUntil = normalizedTime * Current().length;
    entered = true;
    ended = false;
    ++entries;
    origins.clear();
    // In order, because OriginOf looks up the origins of earlier tracks. All are read before Pose
    // changes any node.
    for (std::size_t track = 0; track < Current().tracks.size(); ++track) origins.push_back(OriginOf(track));
    SetUpdating(true);
    Pose();
}

Vec4 Animator::OriginOf(std::size_t index) {
    const std::vector<AnimationTrack>& tracks = Current().tracks;
    const AnimationTrack& track = tracks[index];
    // Still yields an entry, so that `origins` and the tracks keep the same indices.
    if (!track.target) return {};
    const Vec4 found = GetProperty(*track.target, track.property);
    if (std::ranges::none_of(originals, [&](const Original& original) { return MoveTheSame(original, track); }))
        originals.push_back({track.target, track.property, found});

    if (track.from) return *track.from;
    // The nearest earlier track on the same value tells where this one begins. After a track from
    // 0 to 10, one to 30 starts at 10; had the first been there and back, it would start at 0.
    for (std::size_t earlier = index; earlier-- > 0;)
        if (MoveTheSame(tracks[earlier], track))
            return tracks[earlier].pingPong ? origins[earlier] : tracks[earlier].to;
    return found;
}

// Asking

std::string_view Animator::StateName() const {
    return states.empty() ? std::string_view() : Current().name;
}

bool Animator::IsLooping() const {
    return !states.empty() && Current().loops;
}

float Animator::NormalizedTime() const {
    if (states.empty()) return 0;
    // The time of a loop is not wrapped, so 3 seconds into a loop of 2 gives 1.5. A state without
    // length counts as finished.
    return Current().length > 0 ? static_cast<float>(time / Current().length) : 1;
}

Until Animator::Ended(std::string_view name) const {
    const std::optional<std::size_t> index = IndexOf(name.empty() ? StateName() : name);
    if (!index || (entered && ended && *index == current)) return Until([] { return true; });
    // Compares a count of endings, so an ending is noticed even if the next state was entered at
    // once. Without a name, leaving the state also ends the wait, as does the loss of the
    // animator.
    return Until([self = Handle(this), index = *index, before = states[*index].endings, any = name.empty()] {
        return !self || self->states[index].endings != before || (any && self->current != index);
    });
}

// Playing

void Animator::Read(const Attributes& attributes) {
    AddState(AnimationState::Read(attributes, GetNode()));
    if (!attributes.Bool("enabled", true)) SetEnabled(false);
}

void Animator::OnEnable() {
    if (!entered && !states.empty()) Restart();
}

void Animator::OnDisable() {
    // Enabling it again therefore goes through Restart instead of resuming.
    entered = false;
}

void Animator::OnUpdate() {
    // Takes itself off the updates when nothing is left to play; Enter puts it back.
    if (!entered || ended || (Current().loops && Current().length == 0)) return SetUpdating(false);
    time = std::max(time + Pace::DeltaTime(GetNode()) * speed, 0.0);
    // Ten steps of 0.1 add up to slightly less than 1 and would miss the end of a state of one
    // second without the tolerance.
    const bool atEnd = !Current().loops && time + timeTolerance >= Current().length;
    if (atEnd) time = Current().length;
    Pose();
    // If a listener has entered another state, that one must not be ended in place of this one.
    if (ReportEvents() && atEnd) EndState();
}

void Animator::Pose() {
    const AnimationState& state = Current();
    const double now = state.loops && state.length > 0 ? std::fmod(time, state.length) : time;
    const int entry = entries; // Showing a node runs other people's code, which may enter another state.
    for (std::size_t index = 0; entry == entries && index < state.tracks.size(); ++index) {
        const AnimationTrack& track = state.tracks[index];
        const auto hasBegun = [&](const AnimationTrack& each) { return now + timeTolerance >= each.delay; };
        const auto isRival = [&](const AnimationTrack& each) { return MoveTheSame(each, track); };
        // Of the tracks on one value, the last that has begun counts; before any has, the first.
        const auto later = std::find_if(state.tracks.begin() + index + 1, state.tracks.end(), isRival);
        // The tracks are sorted by delay, so looking at the next rival is enough. With delays 0
        // and 1, the first track sets the value until second 1 and the other from then on.
        if (!track.target || (later != state.tracks.end() && hasBegun(*later))) continue;
        if (!hasBegun(track) && std::any_of(state.tracks.begin(), state.tracks.begin() + index, isRival)) continue;

        Vec4 value = origins[index];
        // A finished track there and back rests at its origin, which `value` already holds.
        if (now + timeTolerance >= track.End()) {
            if (!track.pingPong) value = track.to;
        } else if (now > track.delay) {
            // Runs from 0 to 2 on a track there and back: with a time of 2, 3 seconds after the
            // delay give 1.5, which is progress 0.5 on the way back. The time cannot be 0 here, as
            // the track would already have ended.
            const auto passes = static_cast<float>((now - track.delay) / track.time);
            value = Eased(track.ease, value, track.to, passes > 1 ? 2 - passes : passes);
        }
        SetProperty(*track.target, track.property, value);
    }
}

// False when a listener has ended the state's play.
bool Animator::ReportEvents() {
    // Each window begins where the last one stopped and excludes its own end, so an event on the
    // border is reported once.
    const double since = std::exchange(reportedUntil, time + timeTolerance);
    const AnimationState& state = Current();
    const auto passAt = [&](double moment) { return state.loops ? static_cast<int>(moment / state.length) : 0; };
    std::vector<std::string> reached;
    // In a loop of 2 seconds, going from 1.5 to 4.5 touches passes 0 to 2. An event at 1 then
    // falls on 1, 3 and 5, and only 3 lies in the window.
    for (int pass = passAt(since); pass <= passAt(reportedUntil); ++pass) {
        for (const AnimationEvent& event : state.events) {
            const double moment = pass * double{state.length} + event.time;
            if (moment >= since && moment < reportedUntil) reached.push_back(event.name);
        }
    }
    const int entry = entries;
    const auto playsOn = [&] { return entry == entries && !IsDestroyed(); };
    // Fires from copied names, because a listener may add states and so move the events in memory.
    for (const std::string& name : reached)
        if (playsOn()) EventReached.Fire(name);
    return playsOn();
}

void Animator::EndState() {
    ended = true;
    // Counted before the listeners run, so a wait from Ended is already over when they are called.
    ++states[current].endings;
    const int entry = entries;
    StateEnded.Fire(std::string(Current().name));
    // A state that a listener has entered takes precedence over `next`, and an animator that was
    // switched off does not go on.
    if (entry == entries && IsActive() && !Current().next.empty()) Play(std::string(Current().next));
}

} // namespace orvane
