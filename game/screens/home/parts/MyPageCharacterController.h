#pragma once

#include "engine/ui/Image.h"
#include "game/screens/home/parts/MyPagePart.h"

#include <optional>

namespace orvane {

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

} // namespace orvane
