#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/server/CommonConstant.h"

namespace orvane {

class CharacterData;

// The voice of the one character that a screen is about. It holds that character's cue sheet, and gives it up for the
// next one's or at its own end.
class CharacterVoice : public Component {
public:
    // Fetches the lines ahead, so that they come without a delay.
    void Prepare(const CharacterData& character);
    // One of the lines that the player has unlocked, as soon as they are there.
    void Say(const CharacterData& character, CommonConstant::CHARACTER_VOICE_SITUATION situation);

    void OnDestroy() override { Release(); }

private:
    Task<> Load(int characterId);
    Routine LoadAndSay(int characterId, std::int64_t userCharacterId,
                       CommonConstant::CHARACTER_VOICE_SITUATION situation);
    void Release();

    LoadedAssets archive;
    std::string cueSheet;
};

} // namespace orvane
