#pragma once

#include "engine/scene/Part.h"
#include "game/media/assets/Archives.h"

namespace orvane {

class MyPageSceneController;

// One piece of the home screen. The home controller attaches it to its part of the template, lets it fill itself
// under the closed cover, and brings it in once the cover has opened.
class MyPagePart : public Component {
public:
    static constexpr char templateName[] = "Mypage";
    static constexpr char entryTween[] = "In";

    template <class Parts> static PartsCheck Check(std::string part = {}) {
        return PartsCheck::Of<Parts>(Archives::myPage, templateName, std::move(part));
    }

    virtual void Initialize(MyPageSceneController&) {}
    // Plays the entry tweens at and below its part, unless that is hidden.
    virtual void StartTweenIn();
};

} // namespace orvane
