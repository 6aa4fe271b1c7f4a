/*
 * Keeps a library of cues by key, a pool of audio sources and the list of phrases that use them.
 * Play() finds the cue, applies the overlap rules, takes a source and puts the phrase on the list.
 * From the first tracked phrase on, a node calls Update() in each frame, which moves sources and
 * phrases, drops those that are over and lowers the music under a cue that asks for it. Volumes
 * and mutes are kept by name, apart from the phrases, so they can be set before a sound exists.
 */
#include "game/framework/sound/SoundManager.h"

#include "engine/audio/AudioClip.h"
#include "engine/base/Clock.h"
#include "engine/base/FindOrNull.h"
#include "engine/scene/Node.h"

#include <algorithm>

namespace orvane {
namespace {

using OverlapType = SoundPhrase::OverlapType;

// For the music to make room, and to come back.
constexpr float hushSeconds = 0.1f;
// Both times are for the whole way between 1 and 0; a shorter way takes its share of them.
constexpr float returnSeconds = 1;

// Unlike operator[], this adds no entry for an unknown name.
template <class T> T ValueOr(const SoundManager::ByName<T>& values, std::string_view name, T fallback) {
    const auto found = values.find(name);
    return found == values.end() ? fallback : found->second;
}

} // namespace

// The manager's place in the frame. The manager itself outlives the tree, so that a screen which is being destroyed
// can still stop its sounds.
class SoundManager::Ticker : public Component {
public:
    explicit Ticker(SoundManager& manager) : Component(UpdatePhase::Sound), manager(manager) {}

    void OnUpdate() override {
        if (manager) manager->Update();
    }

private:
    Handle<SoundManager> manager;
};

SoundManager::~SoundManager() {
    // Callers may still hold these phrases. They are released here while the pool exists, since
    // members are destroyed only after this body.
    for (const auto& phrase : phrases) phrase->Release();
}

std::string SoundManager::LibraryKey(std::string_view cueSheetName, std::string_view cueName) {
    return std::string(cueSheetName).append(":").append(cueName);
}

void SoundManager::SetSound(std::string_view cueSheetName, std::string_view bytes) {
    // Checked before reading, so that the bytes of a known sheet are not parsed again.
    if (!HasSheet(cueSheetName)) SetSound(cueSheetName, CueSheet::Read(cueSheetName, bytes));
}

void SoundManager::SetSound(std::string_view cueSheetName, const CueSheet& sheet) {
    // The first sheet of a name wins, even an empty one. To replace it, call Remove() first.
    if (!sheets.emplace(cueSheetName).second) return;
    for (const auto& cue : sheet.cues)
        AddToLibrary({LibraryKey(cueSheetName, cue->name), std::string(cueSheetName), cue});
}

void SoundManager::SetSound(std::shared_ptr<const AudioClip> clip) {
    // Key and sheet name are both the clip's name, so Remove() finds a clip as it finds a sheet.
    if (clip && sheets.insert(clip->name).second) AddToLibrary({clip->name, clip->name, Cue::Of(clip)});
}

void SoundManager::AddToLibrary(SoundData data) {
    const auto entry = MakeShared<const SoundData>(std::move(data));
    library.Set(entry->key, entry);
}

void SoundManager::Remove(std::string_view name) {
    // The entries are collected first, so the library does not change while it is searched.
    // Phrases are not touched, but once its key is gone, Play() refuses to start a phrase again.
    const auto entries = library.Where([&](const SoundData& data) { return data.cueSheetName == name; });
    for (const auto& entry : entries) library.Erase(entry->key);
    sheets.erase(std::string(name));
}

void SoundManager::Remove(std::span<const std::string> names) {
    for (const std::string& name : names) Remove(name);
}

void SoundManager::AllRemove() {
    library.Clear();
    sheets.clear();
}

Shared<SoundPhrase> SoundManager::Play(SoundPhrase::Order order) {
    // Made shared before it is known whether it may sound, because Track() calls
    // shared_from_this(). A refused phrase is dropped here.
    auto phrase = std::make_shared<SoundPhrase>(*this, std::move(order));
    return Play(*phrase) ? phrase : nullptr;
}

// Starts a new phrase or one that is paused. A paused phrase skips the overlap rules: it still has
// its source, so it would meet itself among the sounds of its cue and be refused or stopped. If
// the cue rule refuses, the channel rule is not run, and nothing on the channel is stopped.
bool SoundManager::Play(SoundPhrase& phrase) {
    const SoundPhrase::Order& order = phrase.order;
    const auto data = library.Find(order.key);
    if (!data) return false;
    // The rules come first: what they stop makes room in a full pool.
    if (!phrase.IsSourcePaused() && !(ApplyCueRule(order) && ApplyChannelRule(order))) return false;
    // A phrase that still has a source keeps it. Otherwise a full pool means that the sound is
    // refused.
    AudioSource* source = phrase.source ? phrase.source : FindFreeSource();
    if (!source) return false;

    // One mute of the three is enough. It is set before StartOn(), so that the sound does not
    // begin with an old value.
    phrase.silent =
        phrase.mute || ValueOr(mutedChannels, order.channel, false) || ValueOr(mutedGroups, order.group, false);
    // Set before the start, so that ShareOf() already gives this phrase its full share and not the
    // lowered one.
    if (data->cue->hush < 1) soloist = &phrase;
    phrase.StartOn(*source, data->cue);
    Track(phrase);
    return true;
}

bool SoundManager::ApplyCueRule(const SoundPhrase::Order& order) {
    const Phrases same = Select(&SoundPhrase::Order::key, order.key);
    switch (order.overlap) {
    case OverlapType::AFTER:
        for (const auto& phrase : same) phrase->Stop();
        return true;
    case OverlapType::OTHER:
        // Both may sound, but not when the same cue started less than `minimumInterval` ago.
        return std::ranges::none_of(
            same, [](const auto& phrase) { return Clock::Time() - phrase->startedAt < minimumInterval; });
    // EARLIER: one phrase of this cue that has a source, even a paused one, refuses the new sound.
    default: return same.empty();
    }
}

bool SoundManager::ApplyChannelRule(const SoundPhrase::Order& order) {
    switch (order.channelOverlap) {
    // Only this exact channel is stopped, not its sub-channels.
    case OverlapType::AFTER: StopChannel(order.channel); return true;
    case OverlapType::OTHER: return true;
    default: return PhrasesOfChannel(order.channel).empty();
    }
}

AudioSource* SoundManager::FindFreeSource() {
    return FindOrNull(sources, AudioSource::Status::Stop, &AudioSource::GetStatus);
}

void SoundManager::Track(SoundPhrase& phrase) {
    auto shared = phrase.shared_from_this();
    // A phrase that is started again may still be listed. A second entry would update it twice a
    // frame.
    if (std::ranges::find(phrases, shared) == phrases.end()) phrases.push_back(std::move(shared));
    // The flag is not set back here, so the node is made once. It has to survive scene changes, or
    // Update() would no longer be called.
    if (std::exchange(ticking, true)) return;
    Node& node = Node::Create("SoundManager");
    node.KeepAcrossScenes();
    node.Add<Ticker>(*this);
}

void SoundManager::Update() {
    // Sources move first, so that the status read below is that of this frame.
    for (AudioSource& source : sources) source.Update();
    for (const auto& phrase : phrases) {
        // A phrase that its own fade stops below is STOP for one frame, like any other that is stopped.
        const bool isOver = !phrase->source || phrase->source->GetStatus() == AudioSource::Status::PlayEnd;
        phrase->Update();
        if (isOver) phrase->Release();
    }
    // Erased after the loop, which must not lose its place. A handle that a caller keeps stays
    // valid, as only the manager's share is dropped.
    std::erase_if(phrases, [](const auto& phrase) { return phrase->state == SoundPhrase::PhraseState::END; });
    MoveMusicShare();
}

// Music is what plays on "bgm" or has a `hush` below 1. With a jingle of hush 0.3 as soloist, the
// jingle stays at 1 while the "bgm" phrase goes down to 0.3.
float SoundManager::ShareOf(const SoundPhrase& phrase) const {
    const bool isMusic = phrase.order.channel == "bgm" || phrase.hush < 1;
    return isMusic && &phrase != soloist ? musicShare : 1;
}

void SoundManager::MoveMusicShare() {
    // Chosen anew right after ended phrases are erased, so the pointer does not outlive its
    // phrase. If several qualify, the last in the list wins.
    soloist = nullptr;
    for (const auto& phrase : phrases)
        if (phrase->source && !phrase->IsSourcePaused() && phrase->hush < 1) soloist = phrase.get();
    const float goal = soloist ? soloist->hush : 1;
    // At rest with no soloist, no mix has to change.
    if (goal == musicShare && !soloist) return;

    const auto seconds = static_cast<float>(Clock::RealDeltaTime());
    // The bounds stop the share at the goal. With goal 0.4 and frames of 0.02 s it falls by 0.2 a
    // frame, 1 to 0.8 to 0.6 to 0.4, and later climbs back by 0.02 a frame, in about 30 frames.
    musicShare = goal < musicShare ? std::max(musicShare - seconds / hushSeconds, goal)
                                   : std::min(musicShare + seconds / returnSeconds, goal);
    for (const auto& phrase : phrases) phrase->ApplyMix();
}

// `field` chooses whether key, channel or group is compared. Only phrases with a source are taken,
// which is why the pause methods may dereference it unchecked. The result is a list of its own, so
// callers can stop phrases while they walk it.
SoundManager::Phrases SoundManager::Select(std::string SoundPhrase::Order::* field, std::string_view name) const {
    Phrases selected;
    for (const auto& phrase : phrases)
        if (phrase->source && phrase->order.*field == name) selected.push_back(phrase);
    return selected;
}

void SoundManager::PauseChannel(std::string_view channel) {
    for (const auto& phrase : PhrasesOfChannel(channel)) phrase->source->Pause();
}

void SoundManager::PauseGroup(std::string_view group) {
    for (const auto& phrase : PhrasesOfGroup(group)) phrase->source->Pause();
}

void SoundManager::PauseAll() {
    for (AudioSource& source : sources) source.Pause();
}

void SoundManager::StopChannel(std::string_view channel) {
    for (const auto& phrase : PhrasesOfChannel(channel)) phrase->EndLease();
}

void SoundManager::StopGroup(std::string_view group) {
    for (const auto& phrase : PhrasesOfGroup(group)) phrase->EndLease();
}

void SoundManager::RemoveChannel(std::string_view channel) {
    for (const auto& phrase : PhrasesOfChannel(channel)) phrase->Stop();
    // Forgetting the mute lets a later channel of this name start audible. The volume entry stays.
    mutedChannels.erase(std::string(channel));
}

void SoundManager::SetMasterVolume(float volume) {
    masterVolume = volume;
    for (const auto& phrase : phrases) phrase->ApplyMix();
}

float SoundManager::GetChannelVolumes(std::string_view channel) const {
    return ValueOr(channelVolumes, channel, 1.0f);
}

void SoundManager::SetChannelVolumes(const std::string& channel, float volume) {
    // Kept even if nothing plays there, for sounds still to come.
    channelVolumes[channel] = volume;
    for (const auto& phrase : PhrasesOfChannel(channel)) phrase->ApplyMix();
}

float SoundManager::GetFileVolumes(std::string_view cueName) const {
    return ValueOr(fileVolumes, cueName, 1.0f);
}

void SoundManager::SetFileVolumes(const ByName<float>& volumes) {
    for (const auto& [cueName, volume] : volumes) SetFileVolume(cueName, volume);
}

float SoundManager::GetTotalVolume(const SoundPhrase& phrase, float playVolume) const {
    // The factors multiply: master 0.5, file 0.8, channel 0.5 and play volume 1 give 0.2. The file
    // volume goes by `cueName`, not by the library key. The music share is not part of this
    // product.
    return masterVolume * GetFileVolumes(phrase.cueName) * GetChannelVolumes(phrase.order.channel) * playVolume;
}

void SoundManager::SetMuteForChannel(const std::string& channel, bool mute) {
    // Play() reads this entry, so sounds started later on the channel are silent too.
    mutedChannels[channel] = mute;
    for (const auto& phrase : PhrasesOfChannel(channel)) phrase->SetSilent(mute);
}

void SoundManager::SetMuteForGroup(const std::string& group, bool mute) {
    mutedGroups[group] = mute;
    for (const auto& phrase : PhrasesOfGroup(group)) phrase->SetSilent(mute);
}

} // namespace orvane
