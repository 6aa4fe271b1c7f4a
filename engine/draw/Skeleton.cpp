/*
 * Plays animations on tracks and turns them into placed sprites. `OnUpdate` only moves the tracks'
 * clocks and fires signals; the figure itself is worked out by `Pose` when somebody first asks
 * after `posed` was cleared, and bones, bounds and drawing all read that result. Starting or
 * clearing a track first keeps the present pose in `blendFrom`, from which `Pose` then fades.
 * Listeners run in the middle of an update, so a track carries a change number by which `Advance`
 * notices that it was touched.
 */
#include "engine/draw/Skeleton.h"

#include "engine/base/FindOrNull.h"
#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/Painter.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"

namespace orvane {
namespace {

const auto skeletonElement = ElementType::Behaviour<Skeleton>("Skeleton");

// Seconds. Thirty steps of 1/30 s add up to a hair less than one, and must still reach what lies at one.
constexpr float tolerance = 1e-4f;
// Seconds. Every pass of a loop is reported, so a speed out of all measure would never let the frame end.
constexpr float longestStep = 10;

} // namespace

// Puts an empty figure in place at once, so that `data` is never null and the other methods need
// not check it.
Skeleton::Skeleton() : Drawable(UpdatePhase::Skeletons) {
    SetCatchesTouches(false);
    SetData(nullptr);
}

// The skin and the tracks point into the data, so they must change together with it. Blending has
// to stop as well, since `blendFrom` still counts the old figure's bones.
void Skeleton::SetData(std::shared_ptr<const SkeletonData> value) {
    data = value ? std::move(value) : std::make_shared<const SkeletonData>();
    skin = data->FindSkin("default");
    tracks.clear();
    SetToSetupPose();
}

std::string_view Skeleton::AnimationName() const {
    return tracks.empty() || !tracks.front().animation ? std::string_view() : tracks.front().animation->name;
}

// An animation that has ended stays on its track and still counts as the present one, so naming it
// again does not restart it.
void Skeleton::SetAnimationName(std::string_view name) {
    if (name.empty())
        ClearTrack(0);
    else if (name != AnimationName())
        Play(name, loops);
}

// `BeginBlend` comes before the change, as it needs the pose of the old tracks. Playing on track 2
// of a figure without tracks makes three, of which 0 and 1 stay empty.
void Skeleton::Play(std::string_view name, bool loop, int track) {
    const SkeletonAnimation* animation = data->FindAnimation(name);
    if (!animation) return ReportMissing("animation", name);
    BeginBlend();
    if (track >= TrackCount()) tracks.resize(track + 1);
    tracks.at(track) = {.animation = animation, .loop = loop, .change = ++changes};
    if (track == 0) loops = loop;
}

// The emptied track has change number 0, while started ones count from 1, so `Advance` notices
// this too. The place remains, so that higher tracks keep their index.
void Skeleton::ClearTrack(int track) {
    if (!IsPlaying(track)) return;
    BeginBlend();
    tracks[track] = {};
}

float Skeleton::TrackTime(int track) const {
    return IsPlaying(track) ? tracks[track].pass * tracks[track].animation->duration + tracks[track].time : 0;
}

// Five seconds into a loop of two give pass 2 and time 1; without a loop the time stops at 2.
void Skeleton::SetTrackTime(float seconds, int index) {
    if (!IsPlaying(index)) return;
    Track& track = tracks[index];
    const SkeletonAnimation& animation = *track.animation;
    seconds = std::max(seconds, 0.f);
    track.pass = track.loop ? int(seconds / animation.duration) : 0;
    track.time = std::clamp(seconds - track.pass * animation.duration, 0.f, animation.duration);
    track.nextEvent =
        std::ranges::upper_bound(animation.events, track.time, {}, &SkeletonEvent::time) - animation.events.begin();
    // Moving an ended track off its end wakes it. A running one that is set exactly to its end has
    // not ended yet: the next update still reports its completion.
    track.ended = track.ended && track.time == animation.duration;
    track.change = ++changes;
    posed = false;
}

std::string_view Skeleton::SkinName() const {
    return skin ? skin->name : std::string_view();
}

// The pose can stay, because `shown` holds picture numbers and these mean the same picture in
// every skin.
void Skeleton::SetSkin(std::string_view name) {
    if (const auto* found = data->FindSkin(name))
        skin = found;
    else
        ReportMissing("skin", name);
}

void Skeleton::SetToSetupPose() {
    blendLeft = 0;
    posed = false;
}

std::span<const Skeleton::Bone> Skeleton::Bones() const {
    Pose();
    return bones;
}

// The result lies in the cached `bones`, so the next posing overwrites it.
const Skeleton::Bone* Skeleton::FindBone(std::string_view name) const {
    const auto all = Bones();
    return FindOrNull(all, name, &Bone::name);
}

// Calls `visit` with each sprite that shows, from back to front, its bone's plane and its rectangle in that plane.
template <class Visit> void Skeleton::VisitPictures(Visit visit) const {
    Pose();
    for (std::size_t slot = 0; slot < shown.size(); ++slot) {
        if (shown[slot] < 0) continue;
        const auto& [sprite, corner] = skin->pictures[shown[slot]];
        if (!sprite) continue;
        const int bone = data->slots[slot].bone;
        // From the upper left corner, seen from the figure's origin, to the lower left one, seen
        // from the bone. Corner (10, 50), bone (10, 20) and a height of 40 give (0, -10).
        const Vec2 lowerLeft = corner - data->bones[bone].position - Vec2{0, sprite->Size().y};
        visit(*sprite, bones[bone].transform, Rect{lowerLeft, lowerLeft + sprite->Size()});
    }
}

Rect Skeleton::Bounds() const {
    // Starts from the first rectangle instead of an empty one at the pivot, which would stretch
    // the bounds to there.
    std::optional<Rect> all;
    VisitPictures([&](const Sprite&, const Transform& plane, const Rect& rect) {
        const Rect one = plane.Bounds(rect);
        const Rect before = all.value_or(one);
        all = {{std::min(before.min.x, one.min.x), std::min(before.min.y, one.min.y)},
               {std::max(before.max.x, one.max.x), std::max(before.max.y, one.max.y)}};
    });
    return all.value_or(Rect{});
}

// The order counts: `SetData` clears skin and tracks, so both are named after it, and a starting
// animation takes up `loops` and `mixTime`.
void Skeleton::Read(const Attributes& attributes) {
    Drawable::Read(attributes);
    if (const std::string name = attributes.String("data"); !name.empty()) {
        SetData(AssetLibrary::Find<SkeletonData>(name));
        if (!AssetLibrary::Has<SkeletonData>(name)) attributes.Report("data", "names no skeleton of an open archive");
    }
    loops = attributes.Bool("loop", loops);
    speed = attributes.Float("speed", speed);
    mixTime = attributes.Float("mix", mixTime);
    if (attributes.Has("skin")) SetSkin(attributes.String("skin"));
    SetAnimationName(attributes.String("animation"));
}

void Skeleton::OnUpdate() {
    const float seconds = std::min(Pace::DeltaTime(GetNode()) * speed, longestStep);
    // Written this way round it also stops on a speed that is not a number. Nothing runs
    // backwards.
    if (!(seconds > 0)) return;
    blendLeft = std::max(blendLeft - seconds, 0.f);
    // `Advance` holds a reference to an animation in it while listeners run.
    const auto kept = data; // A listener may replace it.
    for (int track = 0; track < TrackCount() && !IsDestroyed(); ++track)
        if (IsPlaying(track) && !tracks[track].ended) Advance(track, seconds);
    // Needed even when all tracks have ended, since the blend goes on, and a listener may have
    // asked for the pose meanwhile.
    posed = false;
}

void Skeleton::DrawCopy(Painter& painter, const Transform& place, Color color) const {
    VisitPictures([&](const Sprite& sprite, const Transform& plane, const Rect& rect) {
        painter.SetPlane(place * plane);
        painter.DrawSprite(sprite, rect, color);
    });
}

bool Skeleton::IsPlaying(int track) const {
    return track >= 0 && track < TrackCount() && tracks[track].animation;
}

// Once a listener has moved or replaced the track, the rest of the way belongs to a past that is no more.
void Skeleton::Advance(int index, float seconds) {
    const SkeletonAnimation& animation = *tracks[index].animation;
    // `SetData` empties the track list, hence the check of the index before the track is read.
    const auto interfered = [&, change = tracks[index].change] {
        return IsDestroyed() || index >= TrackCount() || tracks[index].change != change;
    };
    // The goal may lie past the end, and the rest is carried into the next pass. With a duration
    // of 1, time 0.9 and a step of 0.3, the goal is 1.2 and then 0.2. A pass ended early by the
    // tolerance would leave a rest below zero, so that becomes 0.
    for (float goal = tracks[index].time + seconds;; goal = std::max(goal - animation.duration, 0.f)) {
        tracks[index].time = std::min(goal, animation.duration);
        posed = false;
        while (tracks[index].nextEvent < animation.events.size() &&
               animation.events[tracks[index].nextEvent].time <= goal + tolerance) {
            // The index moves on before the listener runs, so an event that fired a little early
            // by the tolerance does not fire again.
            EventPassed.Fire(animation.events[tracks[index].nextEvent++]);
            if (interfered()) return;
        }
        if (goal + tolerance < animation.duration) return;

        // The track enters its new state before `Completed` fires, so listeners see the new pass.
        // Afterwards it is looked up by index again, because a listener's `Play` may have moved
        // the vector's contents.
        Track& track = tracks[index];
        track.ended = !track.loop;
        track.time = track.loop ? 0 : animation.duration;
        track.nextEvent = track.loop ? 0 : track.nextEvent;
        track.pass += track.loop;
        Completed.Fire(animation.name);
        if (interfered() || tracks[index].ended) return;
    }
}

// The kept pose includes a blend that is still under way, so a new one goes on from what shows. A
// rotation of 350 is kept as -10. Before the start there is nothing to fade from, and the first
// animation shows at once.
void Skeleton::BeginBlend() {
    if (HasStarted() && mixTime > 0) {
        Pose();
        blendFrom = pose;
        // A wheel that has spun takes the short way.
        for (BonePose& bone : blendFrom) bone.rotation = std::remainder(bone.rotation, 360.f);
    }
    blendTime = blendLeft = HasStarted() ? mixTime : 0;
    posed = false;
}

void Skeleton::Pose() const {
    if (std::exchange(posed, true)) return;
    pose.assign(data->bones.size(), {});
    shown.clear();
    for (const SkeletonData::Slot& slot : data->slots) shown.push_back(slot.picture);
    // In rising order: movements add up, but where two tracks change the same slot, the higher
    // one's picture wins.
    for (const Track& track : tracks)
        if (track.animation) track.animation->Apply(track.time, pose, shown);

    // With a mix time of 0.1 s and 0.025 s left, a quarter of the old pose and three quarters of
    // the new one count. Pictures are not blended; they change at once. A `blendLeft` above 0 also
    // means that `blendTime` is not 0.
    for (std::size_t index = 0; blendLeft > 0 && index < pose.size(); ++index) {
        BonePose blended;
        blended.Add(blendFrom[index], blendLeft / blendTime);
        blended.Add(pose[index], 1 - blendLeft / blendTime);
        pose[index] = blended;
    }
    PlaceBones();
}

// One pass is enough, as a parent always comes before its children.
void Skeleton::PlaceBones() const {
    bones.resize(pose.size());
    for (std::size_t index = 0; index < bones.size(); ++index) {
        const auto& [name, parent, position] = data->bones[index];
        const auto& [rotation, offset, scale] = pose[index];
        // Positions count from the figure's origin: a parent at (10, 20) and a child at (10, 50)
        // give (0, 30).
        const Vec2 fromParent = parent < 0 ? position : position - data->bones[parent].position;
        const Transform own = Transform::From(fromParent + offset, rotation, scale);
        bones[index] = {name, parent < 0 ? own : bones[parent].transform * own, scale};
    }
}

// Of a figure without data the cause has been logged already.
void Skeleton::ReportMissing(std::string_view kind, std::string_view name) const {
    if (!data->bones.empty()) Log::Error("{}: the skeleton has no {} \"{}\"", GetNode().Path(), kind, name);
}

} // namespace orvane
