#pragma once

#include "engine/base/Routine.h"
#include "game/framework/sound/Sound.h"
#include "game/media/sound/SoundNames.h"
#include "game/server/CommonConstant.h"

#include <string>

namespace orvane {

// Music, effects and voices, as screens ask for them. Whatever cannot sound (an unknown cue, a refusal by a replay
// rule, sixteen busy sources) gives an absent handle and no message.
//
//     AppSound::PlayBgm(AppSound::bgm_title, "Title");
//     AppSound::PlaySe(AppSound::se_ui_kettei, "Mypage");
class AppSound : public SoundNames {
public:
    enum class Sound { bgm, voice, se }; // The channels.
    enum class VoiceTarget { player, enemy, playerSupport, enemySupport, helper };
    enum class VoiceGroup { player, enemy };
    using OverlapType = kernel::Sound::OverlapType;
    using Situation = CommonConstant::CHARACTER_VOICE_SITUATION;
    using Playing = Shared<kernel::SoundHandle>;

    // One sound. What is left out is that of most effects.
    struct Order {
        std::string_view sheet;
        std::string_view cue; // Or an effect's short name.
        Sound channel = Sound::se;
        std::string_view subChannel; // Of that channel, if it is to sound there.
        std::string_view group;
        bool loops = false;
        OverlapType overlap = OverlapType::AFTER;        // With the same sound.
        OverlapType channelOverlap = OverlapType::OTHER; // With others on its channel.
        std::int64_t startTime = 0;                      // Milliseconds into the sound.
        float volume = 1;
    };

    static constexpr int MAX_PLAYING_PLAYER_VOICE_OVERLAP_NUM = 2;
    static constexpr int MAX_PLAYING_ENEMY_VOICE_OVERLAP_NUM = 1;

    // Takes the channels' volumes from the player's options.
    static void Initialize();
    // Loads the common music and effects and registers their sheets.
    static Task<> LoadResource();
    // Registers the sheets of the two built-in archives, which must be loaded.
    static void SetResourceBuiltin(std::string_view bgmBundleName, std::string_view seBundleName);

    // A name that is registered already keeps its first sheet. Sounds of a removed sheet play on.
    static void AddSound(std::string_view cueSheetName, std::string_view bytes);
    static void RemoveSound(std::string_view cueSheetName);

    static void SetVolume(Sound channel, float value);
    static float GetVolume(Sound channel);
    static void Stop(Sound channel);
    static void StopAll();

    // When a rule other than OTHER refuses a sound that already plays, its running handle comes back; a paused one
    // starts again.
    static Playing Play(const Order& order);
    // The usual music: it loops, goes on when asked for again (EARLIER) and stops other music (AFTER).
    static Playing PlayBgm(std::string_view name, std::string_view group);
    // The usual effect: it restarts (AFTER) and sounds beside others (OTHER). It comes from the common sheet, or, until
    // the first load has brought that, from the built-in one, which has the cues of buttons and dialogs.
    static Playing PlaySe(std::string_view soundName, std::string_view group);

    // A random line among those valid now; it stops what the same speaker was saying. The character's voice sheet
    // must have been added. `isInitialFlag` allows only the lines that every owner has from the start.
    static Playing PlayVoice(int characterId, VoiceTarget target, Situation situation, std::string_view group,
                             bool isInitialFlag, float volume = 1);
    // The same among the lines that the player has unlocked.
    static Playing PlayVoiceUserCharacter(std::int64_t userCharacterId, VoiceTarget target, Situation situation,
                                          std::string_view group, float volume = 1);
    // The same two for battles, where only a few voices may sound at once.
    static Playing PlayVoiceOverlap(int characterId, VoiceTarget target, Situation situation, std::string_view group,
                                    bool isInitialFlag, float volume = 1);
    static Playing PlayVoiceOverlapUserCharacter(std::int64_t userCharacterId, VoiceTarget target, Situation situation,
                                                 std::string_view group, bool isInitialFlag, float volume = 1);

    // No caller yet. Logs an error for what is missing.
    static bool CheckPlaySoundInCueSheet(std::string_view cueSheetName, std::string_view soundName);
};

} // namespace orvane
