#pragma once

#include "game/framework/tween/Tween.h"

namespace orvane {

// The pictures of one group's banner, which take turns without end: one rests while the next waits and slides in over
// it. On each, if it has the part "SkeletonModel", stands its character.
//
//     <BannerController from="880 0" to="0 0" delay="4" time="0.5" ease="EaseOutCubic">
//       <Info object="First" character="1011"/>
//     </BannerController>
class BannerController : public Component {
public:
    // The characters' archives must be loaded. A single picture stays as the template shows it.
    void Initialize();
    // From the first picture again.
    void ReStart();

    // Of the resting picture.
    int GetCurrentCharacterId() const { return banners.empty() ? 0 : banners[resting].characterId; }

    void Read(const Attributes& attributes) override;

private:
    struct Info {
        int characterId;
        Handle<Node> object;
    };

    std::size_t Sliding() const { return (resting + 1) % banners.size(); }
    void MoveStart();
    void MoveEnd();

    std::vector<Info> banners;
    Tween::Param param;
    Vec2 from;
    Vec2 to;
    std::size_t resting = 0;
    Handle<TweenTransformPosition> slide;
};

} // namespace orvane
