#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/media/assets/Archives.h"

#include <optional>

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

// The picture of the area in which the player's quest lies. Without one, the template's own picture stays.
class MyPageBgController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
};

// The frame of the area's map. All it does is its entry, which sets its outer ring turning.
class MyPageMapController : public MyPagePart {};

// Lets the clouds drift over the area's picture: the image on its node repeats, and is shifted a little every frame.
class MyPageCloudController : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Handle<Image> image;
    Vec2 shownSize; // In shares of the picture.
};

// The player's favourite character, who breathes, and speaks when tapped.
class MyPageCharacterController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;

    // Answers a tap: beams and speaks.
    void Greet();
    // One of the home lines that the player has unlocked.
    void PlayRandomVoice();
    // Starts the breathing.
    void StartScale() { SetUpdating(true); }

    void OnUpdate() override;

private:
    Part<Image> picture;
    std::string archive; // Of the main pictures.
    std::optional<std::int64_t> userCharacterId;
    float breathDegrees = 0; // One breath goes from 0 to 180.
};

// The plate with the favourite character's name, level, stars, attribute and kind of weapon.
class MyPageStatusController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
};

// The panel that names the player's current quest and its place, and leads to the quest list.
class MyPageQuestController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
};

// The button to the event quests, shown while one is open.
class MyPageEventController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
    void StartTweenIn() override;

private:
    bool isEventOpen = false;
};

} // namespace orvane
