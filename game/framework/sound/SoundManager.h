#pragma once

#include "engine/audio/CueSheet.h"
#include "engine/base/OrderedMap.h"
#include "game/framework/sound/SoundPhrase.h"

#include <array>
#include <set>

namespace orvane {

// Decides what sounds. It keeps a library of cues and a pool of sixteen sources, applies the replay rules at every
// start, and once a frame runs the fades and frees the sources whose sound is over.
// A sound is as loud as master x file x channel x its own volume. Music also makes room for the cues that hush it.
class SoundManager : public Owner {
public:
    enum class Kind {
        Cues,  // Pitch is in semitones. `Play` on a paused phrase starts it anew.
        Clips, // Pitch is a speed. `Play` and `Resume` are alike. No start time, play time or sub-channels.
    };
    struct SoundData {
        std::string key;
        std::string cueSheetName; // A clip is a sheet of its own.
        std::shared_ptr<const Cue> cue;
    };
    using Library = OrderedMap<const SoundData, std::string>; // In the order of registering.
    template <class T> using ByName = std::map<std::string, T, std::less<>>;
    using Phrases = std::vector<std::shared_ptr<SoundPhrase>>;

    static constexpr int sourceCount = 16;
    // Seconds of game time before a cue may sound beside itself.
    static constexpr double minimumInterval = 0.05;

    explicit SoundManager(Kind kind) : kind(kind) {}
    ~SoundManager() override;
    Kind GetKind() const { return kind; }

    // The library. A name that is there keeps what it has; removing stops nothing.
    static std::string LibraryKey(std::string_view cueSheetName, std::string_view cueName);
    void SetSound(std::string_view cueSheetName, std::string_view bytes);
    void SetSound(std::string_view cueSheetName, const CueSheet& sheet);
    void SetSound(std::shared_ptr<const AudioClip> clip); // Its key is its name.
    void Remove(std::string_view name);
    void Remove(std::span<const std::string> names); // No caller yet.
    void AllRemove();
    bool HasSheet(std::string_view name) const { return sheets.contains(name); }
    const Library& GetSoundLibs() const { return library; }

    // Absent when the key is unknown, a rule refuses it or no source is free.
    Shared<SoundPhrase> Play(SoundPhrase::Order order);
    // Starts a phrase (again). A paused one keeps its source and passes no rule.
    bool Play(SoundPhrase& phrase);

    // The phrases that sound or are paused, oldest first.
    Phrases PhrasesOfChannel(std::string_view channel) const { return Select(&SoundPhrase::Order::channel, channel); }
    Phrases PhrasesOfGroup(std::string_view group) const { return Select(&SoundPhrase::Order::group, group); }

    // These act on the sources; the phrases keep their states until a frame releases them.
    void PauseChannel(std::string_view channel);
    void PauseGroup(std::string_view group);
    void StopChannel(std::string_view channel);
    void StopGroup(std::string_view group);
    // Stops its phrases and forgets that it was muted; its volume stays.
    void RemoveChannel(std::string_view channel);
    std::vector<std::string>& SubChannelNames(const std::string& channel) { return subChannels[channel]; }

    float GetChannelVolumes(std::string_view channel) const;
    void SetChannelVolumes(const std::string& channel, float volume);
    // By the cue's own name. Sounds that play do not follow at once.
    float GetFileVolumes(std::string_view cueName) const;
    void SetFileVolume(const std::string& cueName, float volume) { fileVolumes[cueName] = volume; }
    float GetTotalVolume(const SoundPhrase& phrase, float playVolume) const;
    // The most that the cues which hush the music leave of this one's own volume now.
    float ShareOf(const SoundPhrase& phrase) const;

    void SetMuteForChannel(const std::string& channel, bool mute);
    void SetMuteForGroup(const std::string& group, bool mute);

    // No caller yet.
    void LoadSound(std::string_view) {} // Nothing is left to load: what is in the library can sound.
    float MasterVolume() const { return masterVolume; }
    void SetMasterVolume(float volume);
    void SetFileVolumes(const ByName<float>& volumes);
    void PauseAll();
    void SetMute() {} // Mutes nothing: only a channel, a group or a phrase can be muted.

private:
    class Ticker;

    Phrases Select(std::string SoundPhrase::Order::* field, std::string_view name) const;
    void AddToLibrary(SoundData data);
    bool ApplyCueRule(const SoundPhrase::Order& order);
    bool ApplyChannelRule(const SoundPhrase::Order& order);
    AudioSource* FindFreeSource();
    void Track(SoundPhrase& phrase);
    void Update();
    void MoveMusicShare();

    Kind kind;
    Library library;
    std::set<std::string, std::less<>> sheets;

    std::array<AudioSource, sourceCount> sources;
    Phrases phrases; // Also those that have lost their source and are not released yet.
    bool ticking = false;

    float masterVolume = 1;
    float musicShare = 1;
    const SoundPhrase* soloist = nullptr; // The newest that hushes. Only compared: it may be gone.
    ByName<float> channelVolumes;
    ByName<float> fileVolumes;
    ByName<bool> mutedChannels;
    ByName<bool> mutedGroups;
    ByName<std::vector<std::string>> subChannels;
};

} // namespace orvane
