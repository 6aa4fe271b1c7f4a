/*
 * Plays the cues of sheets loaded from archives and lets callers steer sounds by group, channel or
 * cue name. A resource's Setup() reads its sheet, Register() hands that sheet to the driver's
 * SoundManager, and Play() then finds the cues there, so the calls belong in that order. Group(),
 * Channel() and File() return small objects that hold a name and a handle to the manager. Volumes,
 * mutes and sub-channel lists stay in the manager, so two objects with the same name act on the
 * same state.
 */
#include "game/framework/sound/CueSoundDriver.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/TextAsset.h"

#include <algorithm>
#include <stdexcept>

namespace orvane {
namespace {

const Resource::Class<ResourceSoundCue> soundCueResource(Resource::TypeName::SoundCue);

// Groups, channels and files are only names: all that they change lies in the manager.
template <class Interface> class Named : public Interface {
public:
    // The name is copied, so the object may outlive the text it was asked for with.
    Named(SoundManager& manager, std::string_view name) : manager(manager), name(name) {}

protected:
    Handle<SoundManager> manager;
    std::string name;
};

template <class Interface> class PhraseSet : public Named<Interface> {
public:
    using Named<Interface>::Named;

    // Phrases() is asked anew on each call, so this reaches the sounds that are there now and
    // leaves later ones as they are. The `false` is `stopAtEnd`: a fade to 0 does not stop the
    // sounds.
    void SetFade(float duration, float target) override {
        for (const auto& phrase : Phrases()) phrase->SetFade(duration, target, false);
    }
    void SetPan(float duration, float target) override {
        for (const auto& phrase : Phrases()) phrase->SetPan(duration, target);
    }
    void SetPitch(float duration, float target) override {
        for (const auto& phrase : Phrases()) phrase->SetPitch(duration, target);
    }

private:
    virtual SoundManager::Phrases Phrases() const = 0;
};

class PooledGroup final : public PhraseSet<kernel::SoundGroup> {
public:
    using PhraseSet::PhraseSet;

    void Pause() override { manager->PauseGroup(name); }
    void Stop() override { manager->StopGroup(name); }
    void SetMute(bool mute) override { manager->SetMuteForGroup(name, mute); }

private:
    SoundManager::Phrases Phrases() const override { return manager->PhrasesOfGroup(name); }
};

class PooledChannel final : public PhraseSet<kernel::SoundChannel> {
public:
    using PhraseSet::PhraseSet;

    void Pause() override {
        for (const std::string& channel : Family()) manager->PauseChannel(channel);
    }
    void Stop() override {
        manager->StopChannel(name);
        // The check is needed because RemoveSubChannelAll() throws for a manager of clips.
        if (HasSubChannels()) RemoveSubChannelAll();
    }
    void SetMute(bool mute) override {
        for (const std::string& channel : Family()) manager->SetMuteForChannel(channel, mute);
    }
    // Sub-channels take the same value: with one at 0.2 under a channel that is set to 0.5, both
    // end at 0.5.
    void SetVolume(float volume) override {
        for (const std::string& channel : Family()) manager->SetChannelVolumes(channel, volume);
    }
    float GetVolume() const override { return manager->GetChannelVolumes(name); }

    // A name that is already listed keeps its present volume. A new one copies this channel's
    // volume, but not its mute.
    void AddSubChannel(std::string_view sub) override {
        if (!ContainsSubChannel(sub)) manager->SetChannelVolumes(SubChannels().emplace_back(sub), GetVolume());
    }
    void RemoveSubChannel(std::string_view sub) override {
        if (std::erase(SubChannels(), sub) > 0) manager->RemoveChannel(sub);
    }
    void RemoveSubChannelAll() override {
        // The list is emptied before the loop, which walks its own copy.
        for (const std::string& sub : std::exchange(SubChannels(), {})) manager->RemoveChannel(sub);
    }
    bool ContainsSubChannel(std::string_view sub) const override { return std::ranges::count(SubChannels(), sub) > 0; }

private:
    bool HasSubChannels() const { return manager->GetKind() == SoundManager::Kind::Cues; }

    // Returns the manager's own list by reference, so a change made through one object shows in
    // the others of this channel.
    std::vector<std::string>& SubChannels() const {
        if (!HasSubChannels()) throw std::logic_error("sub-channels are not implemented for clips");
        return manager->SubChannelNames(name);
    }

    // This channel, then its sub-channels.
    std::vector<std::string> Family() const {
        // A copy, so that putting this channel in front leaves the manager's list alone. It
        // bypasses SubChannels(), which would throw for clips. Sub-channels of a sub-channel are
        // not followed.
        std::vector<std::string> family = manager->SubChannelNames(name);
        family.insert(family.begin(), name);
        return family;
    }

    SoundManager::Phrases Phrases() const override {
        SoundManager::Phrases all;
        for (const std::string& channel : Family())
            std::ranges::move(manager->PhrasesOfChannel(channel), std::back_inserter(all));
        return all;
    }
};

class PooledFile final : public Named<kernel::SoundFile> {
public:
    using Named::Named;

    void SetVolume(float volume) override { manager->SetFileVolume(name, volume); }
    float GetVolume() const override { return manager->GetFileVolumes(name); }
};

} // namespace

// Without a bundle or a text asset it returns before FinishToLoad(), and `data` and `sheet` stay
// as they were. The clips are looked up in the same bundle as the text.
Task<> ResourceSoundCue::Setup(std::string bytes) {
    if (!OpenAssetBundle(std::move(bytes))) co_return;
    const auto text = AssetBundle()->Get<TextAsset>(AssetName());
    if (!text) co_return;
    data = text->text;
    sheet =
        CueSheet::Read(text->path, data, [&](std::string_view clip) { return AssetBundle()->Get<AudioClip>(clip); });
    FinishToLoad();
}

Task<> ResourceSoundCue::Setup(NamedAsset) {
    FinishToLoad();
    co_return;
}

void ResourceSoundCue::Dispose() {
    sheet = {};
    FinalDispose();
}

Shared<kernel::SoundHandle> PooledSoundDriver::Play(std::string_view name, std::string_view channel,
                                                    std::string_view group, float volume, bool loop,
                                                    OverlapType overlap, OverlapType channelOverlap,
                                                    std::int64_t startTime) {
    return manager.Play({std::string(name), std::string(channel), std::string(group), volume, loop, overlap,
                         channelOverlap, startTime});
}

std::unique_ptr<kernel::SoundGroup> PooledSoundDriver::Group(std::string_view name) {
    return std::make_unique<PooledGroup>(manager, name);
}

std::unique_ptr<kernel::SoundChannel> PooledSoundDriver::Channel(std::string_view name) {
    return std::make_unique<PooledChannel>(manager, name);
}

std::unique_ptr<kernel::SoundFile> PooledSoundDriver::File(std::string_view name) {
    return std::make_unique<PooledFile>(manager, name);
}

CueSoundDriver& CueSoundDriver::Get() {
    // Registering hands the new driver over to `Sound`, and the lookup below fetches it from
    // there. The cast throws `std::bad_cast` if a driver of another class holds this name.
    if (!kernel::Sound::HasDriver(name)) kernel::Sound::RegisterDriver(std::make_unique<CueSoundDriver>());
    return dynamic_cast<CueSoundDriver&>(kernel::Sound::Driver(name));
}

void CueSoundDriver::Register(const Resource& resource) {
    // The resource's name becomes the part before the colon in "sheet:cue". While the manager
    // holds a sheet of that name, a second one is ignored.
    Manager().SetSound(resource.Name(), dynamic_cast<const ResourceSoundCue&>(resource).Sheet());
}

} // namespace orvane
