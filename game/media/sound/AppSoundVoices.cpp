// The part of `AppSound` that knows the characters.

#include "game/media/sound/AppSound.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/BattleVoices.h"
#include "game/server/AppTime.h"

namespace orvane {
namespace {

using Lines = MasterRows<api::CacheMasterCharacterVoice>;

Lines LinesValidNow(int characterId, AppSound::Situation situation) {
    return MasterContainer::GetCharacterVoiceMasters(characterId, situation, AppTime::GetNowLocalTime());
}

// Each speaker has a sub-channel of its own, so that its new line stops its last one and nobody else's.
std::string SpeakersChannel(int characterId, AppSound::VoiceTarget target) {
    // Follows the enum's order. For a helper with id 12 the name is "voice:helper:12"; the same
    // character as an enemy gets "voice:enemy:12", so the two do not cut each other off.
    constexpr std::array targets{"player", "enemy", "playerSupport", "enemySupport", "helper"};
    std::string name = fmt::format("voice:{}:{}", targets.at(std::to_underlying(target)), characterId);
    kernel::Sound::Channel("voice")->AddSubChannel(name);
    return name;
}

void WarnOfMissingLines() {
    Log::Warn("PlayVoice() - ボイスマスタがうまく取得できなかったため、再生せずに抜けます。");
}

AppSound::Playing SayOneOf(const Lines& lines, int characterId, AppSound::VoiceTarget target, std::string_view group,
                           float volume) {
    // Goes before the draw, which needs at least one line to choose from. The callers rely on this
    // and pass empty lists.
    if (lines.empty()) return nullptr;
    // The index must stay below the size, so this counts on Range leaving out its upper bound:
    // three lines give 0, 1 or 2.
    const auto& line = lines[Random::Range(0, static_cast<int>(lines.size()))];
    // CharacterVoice::Load derives the name it registers in the same way, and the two must agree.
    // The order holds only a view of this string, so it has to outlive the call.
    const std::string sheet =
        UserContainer::GetCharacterVoiceCueSheetName(UserContainer::GetCharacterKeyVoice(characterId));
    return AppSound::Play({.sheet = sheet,
                           .cue = line->voice_name,
                           .channel = AppSound::Sound::voice,
                           .subChannel = SpeakersChannel(characterId, target),
                           .group = group,
                           .channelOverlap = AppSound::OverlapType::AFTER,
                           .volume = volume});
}

} // namespace

AppSound::Playing AppSound::PlayVoice(int characterId, VoiceTarget target, Situation situation, std::string_view group,
                                      bool isInitialFlag, float volume) {
    Lines lines = LinesValidNow(characterId, situation);
    // Warns only when there is no line for the situation now; a list that the filter below empties
    // stays silent.
    if (lines.empty()) WarnOfMissingLines();
    if (isInitialFlag) std::erase_if(lines, [](const auto& line) { return line->initial_flag != 1; });
    return SayOneOf(lines, characterId, target, group, volume);
}

AppSound::Playing AppSound::PlayVoiceUserCharacter(std::int64_t userCharacterId, VoiceTarget target,
                                                   Situation situation, std::string_view group, float volume) {
    const Shared<CharacterData> character = UserContainer::GetCharacter(userCharacterId);
    if (!character) return nullptr;
    const auto ownedVoices = UserContainer::GetCharacterVoices(userCharacterId);
    if (!ownedVoices) {
        Log::Warn("PlayVoice() - ユーザボイスリストがうまく取得できなかったため、再生せずに抜けます。");
        return nullptr;
    }
    // Tells a character without any voice rows, which gets a warning, from one that merely has no
    // line to say now, which gets a debug message below.
    if (!MasterContainer::HasCharacterVoiceMasters(character->CharacterId())) {
        WarnOfMissingLines();
        return nullptr;
    }

    const Lines valid = LinesValidNow(character->CharacterId(), situation);
    Lines lines;
    // Keeps what is both valid now and owned: valid 5, 8, 9 and owned 3, 5, 8 leave 5 and 8.
    for (const auto& owned : *ownedVoices)
        for (const auto& line : valid)
            if (line->character_voice_id == owned->character_voice_id) lines.push_back(line);
    if (lines.empty()) Log::Debug("AppSound::PlayVoiceUserCharacter() - 再生するボイスがないため抜けます。");
    return SayOneOf(lines, character->CharacterId(), target, group, volume);
}

AppSound::Playing AppSound::PlayVoiceOverlap(int characterId, VoiceTarget target, Situation situation,
                                             std::string_view group, bool isInitialFlag, float volume) {
    // Say calls the lambda before it returns, if at all, so capturing by reference is enough.
    return Service<BattleVoices>().Say({characterId, target, situation}, [&] {
        return PlayVoice(characterId, target, situation, group, isInitialFlag, volume);
    });
}

// The unnamed flag has no effect here: the unlocked lines decide what may be said.
AppSound::Playing AppSound::PlayVoiceOverlapUserCharacter(std::int64_t userCharacterId, VoiceTarget target,
                                                          Situation situation, std::string_view group, bool,
                                                          float volume) {
    const Shared<CharacterData> character = UserContainer::GetCharacter(userCharacterId);
    if (!character) return nullptr;
    // Passes the character's id rather than the user character's, so that both overlap methods
    // name a speaker alike.
    return Service<BattleVoices>().Say({character->CharacterId(), target, situation}, [&] {
        return PlayVoiceUserCharacter(userCharacterId, target, situation, group, volume);
    });
}

} // namespace orvane
