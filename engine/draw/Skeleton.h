#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/SkeletonData.h"

#include <span>

namespace orvane {

// A figure of pictures on bones, standing on its node's pivot. It plays animations on tracks: track 0 is the main
// one, and higher ones add their movement to it. Its listeners may change anything, even destroy it.
class Skeleton : public Drawable {
public:
    struct Bone {
        std::string_view name;
        Transform transform; // Around the node's pivot.
        Vec2 scale;          // Its own, without its parents'.
    };

    Skeleton();

    // Without data it is an empty figure. Setting it clears all tracks and the skin.
    const SkeletonData& Data() const { return *data; }
    void SetData(std::shared_ptr<const SkeletonData> value);

    // The main track. Naming the running animation changes nothing; an empty name clears the track, so that the same
    // animation can begin again. The loop flag counts for animations that begin after it was set.
    std::string_view AnimationName() const;
    void SetAnimationName(std::string_view name);
    bool HasAnimation(std::string_view name) const { return data->FindAnimation(name); }
    bool Loops() const { return loops; }
    void SetLoop(bool value) { loops = value; }

    // Begins an animation anew. An unknown one is logged and changes nothing.
    void Play(std::string_view name, bool loop, int track = 0);
    void ClearTrack(int track);
    int TrackCount() const { return static_cast<int>(tracks.size()); }
    // Seconds since the track's animation began, over all its passes. Setting it fires no event that it skips, nor
    // one that lies exactly at the new time.
    float TrackTime(int track = 0) const;
    void SetTrackTime(float seconds, int track = 0);

    float Speed() const { return speed; }
    void SetSpeed(float factor) { speed = factor; } // 0 pauses.
    // How long a new animation takes to blend in.
    void SetMixTime(float seconds) { mixTime = seconds; }

    std::string_view SkinName() const;
    void SetSkin(std::string_view name);
    // Drops what is left of earlier animations: the setup pose and the running tracks are all that shows.
    void SetToSetupPose();

    std::span<const Bone> Bones() const;
    const Bone* FindBone(std::string_view name) const;
    Rect Bounds() const; // Of its pictures as they stand, around the node's pivot.

    // Each event that a track passes, in order.
    Signal<const SkeletonEvent&> EventPassed;
    // The end of each pass, also of a loop, with the animation's name.
    Signal<std::string_view> Completed;

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;
    bool Contains(Vec2 point) const override { return Bounds().Contains(point); }
    void Draw(Painter& painter) override { DrawCopy(painter, {}, GetColor()); }
    // In another place, which is given in the painter's node.
    void DrawCopy(Painter& painter, const Transform& place, Color color) const;

private:
    struct Track {
        const SkeletonAnimation* animation = nullptr;
        bool loop = false;
        float time = 0; // Within the pass.
        int pass = 0;
        std::size_t nextEvent = 0;
        bool ended = false;
        std::uint32_t change = 0; // Tells whether a listener has interfered.
    };

    bool IsPlaying(int track) const;
    void Advance(int index, float seconds);
    void BeginBlend();
    void Pose() const;
    void PlaceBones() const;
    void ReportMissing(std::string_view kind, std::string_view name) const;
    template <class Visit> void VisitPictures(Visit visit) const;

    std::shared_ptr<const SkeletonData> data;
    const SkeletonData::Skin* skin = nullptr;
    std::vector<Track> tracks;
    std::uint32_t changes = 0;
    bool loops = true;
    float speed = 1;
    float mixTime = 0.1f;
    float blendTime = 0;
    float blendLeft = 0;
    std::vector<BonePose> blendFrom;

    // Worked out when somebody asks.
    mutable bool posed = false;
    mutable std::vector<BonePose> pose;
    mutable std::vector<Bone> bones;
    mutable std::vector<int> shown; // A picture for each slot.
};

} // namespace orvane
