/*
 * Plays cues through two sound drivers and checks which sounds survive, how loud they are and when
 * they end. The fixture gives the driver under test the same two clips, and its Play puts the
 * right prefix before a cue, so one test body can serve both drivers. Volume, pan and speed are
 * read from the AudioSource behind a handle, while states come from the handle itself. Time moves
 * by test::Step at thirty frames a second, so frame counts are chosen against the three seconds of
 * "clock_set" and the shorter "hit".
 */
#include "engine/audio/AudioClip.h"
#include "engine/base/Clock.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/waiting/device/ClipSoundDriver.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using kernel::Sound;
using Playing = Shared<kernel::SoundHandle>;
using enum Sound::OverlapType;
using enum kernel::SoundHandle::PhraseState;

// The handle must not be null, because it is dereferenced here, and a handle of another type makes
// the reference cast throw std::bad_cast. The result can be null, which both callers below test
// for.
const AudioSource* SourceOf(const Playing& sound) {
    return dynamic_cast<const SoundPhrase&>(*sound).Source();
}

// Throwing turns a sound without a source into a failed test instead of a null dereference. The
// reference belongs to the source, so read it at once and do not keep it over a step.
const AudioSource::Mix& MixOf(const Playing& sound) {
    if (!SourceOf(sound)) throw std::logic_error("it does not sound");
    return SourceOf(sound)->GetMix();
}

// A refused Play gives an empty handle, so that is tested before SourceOf dereferences it. A
// paused sound counts as not sounding.
bool Sounds(const Playing& sound) {
    return sound && SourceOf(sound) && SourceOf(sound)->GetStatus() == AudioSource::Status::Playing;
}

class SoundDriverTest : public testing::Test {
protected:
    // "clock_set" lasts three seconds, "hit" less than one.
    explicit SoundDriverTest(bool clips) : prefix(clips ? "" : "sheet:") {
        // The clip driver has to be registered before the next line can look it up by its name.
        if (clips) Sound::RegisterDriver(std::make_unique<ClipSoundDriver>());
        driver = clips ? &Sound::Driver("SoundMirel") : &CueSoundDriver::Get();
        // Each line of a sheet names a cue and then its clip. Both words are the same here, so
        // "sheet:hit" in one driver plays what "hit" plays in the other.
        CueSoundDriver::Get().Manager().SetSound("sheet", "clock_set clock_set\nhit hit");
        driver->Register(std::array{effects->Get<AudioClip>("clock_set"), effects->Get<AudioClip>("hit")});
    }

    // With OTHER for both rules a sound stops no other, but it can still be refused, and the
    // handle is then empty.
    Playing Play(const std::string& cue, std::string_view channel = "se", Sound::OverlapType overlap = OTHER,
                 Sound::OverlapType channelOverlap = OTHER, std::string_view group = "group") {
        return driver->Play(prefix + cue, channel, group, 1, false, overlap, channelOverlap, 0);
    }

    std::vector<Playing> FillThePool() {
        std::vector<Playing> sounds;
        // Two frames, 0.067 s, get each "clock_set" past the replay interval of the one before.
        // All sixteen take 32 frames, well inside the 90 that the first one lasts. That first one
        // is alone on "bgm", so a test can replace it without touching the rest.
        for (int count = 0; count < 16; ++count, test::Step(2))
            sounds.push_back(Play("clock_set", count == 0 ? "bgm" : "se"));
        EXPECT_TRUE(std::ranges::all_of(sounds, Sounds));
        return sounds;
    }

    const std::shared_ptr<const AssetArchive> effects = test::MountArchive("ab/sound/se.ab");
    const std::string prefix;
    kernel::SoundDriver* driver;
};

struct BothSoundDrivers : SoundDriverTest, testing::WithParamInterface<bool> {
    // GoogleTest sets the parameter before it builds the fixture, so GetParam can be used in the
    // constructor.
    BothSoundDrivers() : SoundDriverTest(GetParam()) {}
};
INSTANTIATE_TEST_SUITE_P(, BothSoundDrivers, testing::Bool(), [](auto info) { return info.param ? "Clips" : "Cues"; });

struct CueDriver : SoundDriverTest {
    CueDriver() : SoundDriverTest(false) {}
};

struct ClipDriver : SoundDriverTest {
    ClipDriver() : SoundDriverTest(true) {}
};

TEST_P(BothSoundDrivers, ReplayRulesDecideBetweenTwoSounds) {
    // The first sound is always "clock_set" on "se".
    const struct {
        int framesLater;
        const char* cue;
        const char* channel;
        // The first rule looks at sounds of the same cue on whichever channel, the second at
        // sounds on the same channel. EARLIER keeps the sound that is there and refuses the new
        // one, AFTER stops it for the new one. The cue rule goes first: EARLIER with AFTER refuses
        // and leaves the first sound alone, while AFTER with EARLIER clears the channel and lets
        // the second in. An unknown cue stops nothing, even with AFTER twice.
        Sound::OverlapType overlap, channelOverlap;
        bool firstSounds, secondSounds;
    } cases[] = {
        {0, "clock_set", "se", OTHER, OTHER, true, false},
        {1, "clock_set", "voice", OTHER, OTHER, true, false}, // 0.033 s is within the replay interval,
        {2, "clock_set", "se", OTHER, OTHER, true, true},     // 0.067 s is not.
        {0, "hit", "se", OTHER, OTHER, true, true},
        {30, "clock_set", "voice", EARLIER, OTHER, true, false},
        {100, "clock_set", "se", EARLIER, EARLIER, false, true},
        {30, "clock_set", "se", Sound::OverlapType(7), OTHER, true, false},
        {0, "clock_set", "voice", AFTER, OTHER, false, true},
        {0, "hit", "se", AFTER, OTHER, true, true},
        {0, "hit", "se", OTHER, EARLIER, true, false},
        {0, "hit", "voice", OTHER, EARLIER, true, true},
        {0, "hit", "se", OTHER, AFTER, false, true},
        {0, "hit", "voice", OTHER, AFTER, true, true},
        {0, "clock_set", "se", EARLIER, AFTER, true, false},
        {0, "clock_set", "se", AFTER, EARLIER, false, true},
        {0, "unknown", "se", AFTER, AFTER, true, false},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        const Playing first = Play("clock_set");
        test::Step(row.framesLater);
        const Playing second = Play(row.cue, row.channel, row.overlap, row.channelOverlap);
        EXPECT_EQ(Sounds(first), row.firstSounds);
        EXPECT_EQ(bool(second), row.secondSounds);
        // The next row may start "clock_set" in this same frame, so a stopped sound must no longer
        // hold the replay interval.
        driver->Group("group")->Stop();
    }
}

TEST_P(BothSoundDrivers, TheReplayIntervalIsGameTimeButSoundsEndInRealTime) {
    // At scale 0 game time stands still, so after thirty frames the cue is still within its replay
    // interval. The sound itself runs on and is over after 100 frames, 3.33 s.
    Clock::SetTimeScale(0);
    const Playing first = Play("clock_set");
    test::Step(30);
    EXPECT_FALSE(Play("clock_set"));
    test::Step(70);
    EXPECT_EQ(first->GetState(), END);
}

TEST_P(BothSoundDrivers, SixteenBusySourcesRefuseMoreUntilOneEnds) {
    const std::vector<Playing> sounds = FillThePool();
    EXPECT_FALSE(Play("hit"));
    ASSERT_TRUE(test::StepUntil([&] { return sounds[0]->GetState() == END; }));
    EXPECT_TRUE(Play("hit"));
}

TEST_P(BothSoundDrivers, MusicChangesAlthoughSixteenSourcesAreBusy) {
    const std::vector<Playing> sounds = FillThePool();
    // The channel rule AFTER stops the "bgm" sound first, and its source is then free for the new
    // one. This leaves fifteen of the old sounds.
    EXPECT_TRUE(Sounds(Play("hit", "bgm", EARLIER, AFTER)));
    EXPECT_EQ(std::ranges::count_if(sounds, Sounds), 15);
}

TEST_P(BothSoundDrivers, AnOldHandleLeavesTheSoundThatTookItsSourceAlone) {
    const Playing old = Play("clock_set");
    // The pan is still running when the source changes hands, so a leftover fade would show in the
    // new sound's panDegrees.
    old->SetPan(0.1f, 1);
    const Playing newer = Play("clock_set", "se", AFTER);
    EXPECT_EQ(old->GetState(), STOP);

    // These calls go to a handle whose source now plays "newer"; none of them may reach it. The
    // steps also let the old handle go from STOP to END.
    old->SetVolume(0);
    old->Pause();
    old->Stop();
    test::Step(5);
    EXPECT_EQ(old->GetState(), END);
    EXPECT_EQ(MixOf(newer).volume, 1);
    EXPECT_EQ(MixOf(newer).panDegrees, 0);
    EXPECT_TRUE(Sounds(newer));
}

TEST_P(BothSoundDrivers, AHandleStartsAgainUnderItsRulesAndSaysSoOnlyIfItDid) {
    const Playing first = Play("hit", "se", EARLIER);
    test::Step(60);
    const Playing second = Play("hit");
    // The handle kept its EARLIER rule, and "second" plays the same cue, so this start is refused
    // and the state stays END instead of claiming PLAY.
    first->Play();
    EXPECT_EQ(first->GetState(), END);
    second->Stop();
    first->Play();
    EXPECT_TRUE(Sounds(first));
    EXPECT_EQ(first->GetState(), PLAY);
}

TEST_P(BothSoundDrivers, VolumesMultiplyAndMutingKeepsThem) {
    dynamic_cast<PooledSoundDriver&>(*driver).Manager().SetMasterVolume(0.5f);
    driver->File("clock_set")->SetVolume(0.5f);
    const Playing sound = Play("clock_set");
    driver->Channel("se")->SetVolume(0.8f);
    // Master 0.5 times file 0.5 times channel 0.8 gives 0.2.
    EXPECT_FLOAT_EQ(MixOf(sound).volume, 0.2f);

    driver->Group("group")->SetMute(true);
    sound->SetVolume(0.5f);
    EXPECT_EQ(MixOf(sound).volume, 0);
    EXPECT_EQ(MixOf(Play("hit")).volume, 0);
    // Unmuting the channel also lifts the mute that came through the group, because both reach the
    // same sound. The volume set meanwhile was kept: 0.2 times 0.5 is 0.1.
    driver->Channel("se")->SetMute(false);
    EXPECT_FLOAT_EQ(MixOf(sound).volume, 0.1f);
}

TEST_P(BothSoundDrivers, ASoundStartedAgainKeepsItsOwnMuteButNotOneThatItsChannelHasLifted) {
    const Playing sound = Play("hit");
    driver->Channel("se")->SetMute(true);
    // The sound is stopped while its channel is muted and so misses the unmuting. On the new start
    // it has to take the channel's present state, not the one it stopped with.
    sound->Stop();
    driver->Channel("se")->SetMute(false);
    sound->Play();
    EXPECT_EQ(MixOf(sound).volume, 1);

    sound->SetMute(true);
    sound->Stop();
    sound->Play();
    EXPECT_EQ(MixOf(sound).volume, 0);
}

TEST_P(BothSoundDrivers, OnlyALoopOutlastsItsClip) {
    // This overload takes no group, and the sound lands in the group "anonymous", which is stopped
    // below.
    const Playing once = driver->Play(prefix + "hit", "se", 1, false);
    test::Step(2);
    const Playing loop = driver->Play(prefix + "hit", "se", 1, true);
    test::Step(60);
    EXPECT_EQ(once->GetState(), END);
    EXPECT_TRUE(Sounds(loop));
    driver->Group("anonymous")->Stop();
    EXPECT_FALSE(Sounds(loop));
}

TEST_P(BothSoundDrivers, FadesRunInStraightLinesToClampedTargets) {
    const struct {
        float duration, target;
        int frames;
        float volume, panDegrees;
    } cases[] = {
        {1, 0, 15, 0.25f, 0}, {1, 2, 15, 0.75f, 45}, {1, 2, 40, 1, 90}, {0.5f, -3, 20, 0, -90}, {0, 0.2f, 1, 0.2f, 18},
    };
    // Each fade starts from volume 0.5 and pan 0. Targets are clamped before the line is drawn: a
    // target of 2 counts as 1, so halfway the volume is 0.75, where an unclamped line would have
    // passed 1 already. A pan of 1 is 90 degrees, so 0.2 gives 18.
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        const Playing sound = Play("clock_set", "se", AFTER);
        sound->SetVolume(0.5f);
        driver->Channel("se")->SetFade(row.duration, row.target);
        driver->Group("group")->SetPan(row.duration, row.target);
        // No time has passed yet, so in the row with duration 0 a plain division of elapsed time
        // by duration would be 0 by 0, which is NaN.
        sound->Update(); // In the very frame in which they began.
        EXPECT_FALSE(std::isnan(MixOf(sound).volume));
        test::Step(row.frames);
        EXPECT_NEAR(MixOf(sound).volume, row.volume, 1e-4);
        EXPECT_NEAR(MixOf(sound).panDegrees, row.panDegrees, 1e-2);
    }
}

TEST_P(BothSoundDrivers, AFadeStopsItsSoundInTheFirstFrameAfterItsEnd) {
    const Playing sound = Play("clock_set");
    sound->SetFade(0.16f, 0, true);
    // Four frames are 0.133 s, short of 0.16, and the fifth reaches 0.167. The handle needs one
    // more frame to report END.
    test::Step(4);
    EXPECT_TRUE(Sounds(sound));
    test::Step();
    EXPECT_FALSE(Sounds(sound));
    test::Step();
    EXPECT_EQ(sound->GetState(), END);
}

// As when one hero's jingle ends and the next one's begins.
TEST_P(BothSoundDrivers, ANewFadeEndsTheOneBefore) {
    const Playing music = Play("clock_set", "bgm"), leaving = Play("hit", "bgm");
    leaving->SetFade(1, 0, true);
    driver->Channel("bgm")->SetFade(0.5f, 1);
    driver->Channel("bgm")->SetFade(0.2f, 0.3f);
    // After 0.667 s the longer fade to 1 would be over too, so reading 0.3 shows that it was
    // dropped and not just overtaken for a while.
    test::Step(20);
    EXPECT_NEAR(MixOf(music).volume, 0.3f, 1e-4);
    test::Step(20);
    EXPECT_FALSE(Sounds(leaving)) << "It was on its way out.";
}

TEST_P(BothSoundDrivers, APausedGroupWaitsAndARemovedSoundPlaysOn) {
    const Playing paused = Play("hit", "se", OTHER, OTHER, "menu");
    const Playing other = Play("clock_set");
    driver->Group("menu")->Pause();
    driver->UnRegisterAll();
    // Two seconds would have finished "hit" had it not been paused, but leave "clock_set" playing.
    // Unregistering the clips refuses new sounds and spares the ones already started.
    test::Step(60);
    EXPECT_FALSE(Sounds(paused));
    EXPECT_TRUE(Sounds(other));
    EXPECT_FALSE(Play("clock_set"));
    paused->Resume();
    EXPECT_TRUE(Sounds(paused));
}

TEST_F(CueDriver, MusicMakesRoomForAJingleAndComesBack) {
    // While a cue with a hush value sounds, the others are turned down to that factor. The later
    // one also hushes the earlier one, but not itself.
    CueSoundDriver::Get().Manager().SetSound("jingles", "jingle hit hush=0.2\nlater hit hush=0.2");
    const Playing music = Play("clock_set", "bgm");
    const Playing jingle = driver->Play("jingles:jingle", "se", 1, false);
    test::Step(4);
    EXPECT_FLOAT_EQ(MixOf(music).volume, 0.2f);
    EXPECT_EQ(MixOf(jingle).volume, 1);
    const Playing later = driver->Play("jingles:later", "se", 1, false);
    test::Step();
    EXPECT_EQ(MixOf(later).volume, 1);
    EXPECT_FLOAT_EQ(MixOf(jingle).volume, 0.2f);
    ASSERT_TRUE(test::StepUntil([&] { return later->GetState() == END; }));
    // The music needs up to 31 frames to come back, and all steps together must stay below its own
    // 90.
    test::Step(31);
    EXPECT_EQ(MixOf(music).volume, 1);
}

TEST_F(CueDriver, SubChannelsFollowTheirChannelAndGoWhenItStops) {
    const auto voice = Sound::Channel("voice");
    voice->SetVolume(0.4f);
    voice->AddSubChannel("hero");
    const Playing line = Play("clock_set", "hero");
    EXPECT_FLOAT_EQ(MixOf(line).volume, 0.4f);

    voice->SetVolume(0.8f);
    voice->SetFade(0, 0.5f);
    test::Step();
    // The channel's volume and its fade multiply: 0.8 times 0.5 is 0.4. GetVolume below gives 0.8,
    // without the fade, and the volume set on "hero" does not travel up to "voice".
    EXPECT_FLOAT_EQ(MixOf(line).volume, 0.4f);
    Sound::Channel("hero")->SetVolume(0.1f);
    EXPECT_FLOAT_EQ(voice->GetVolume(), 0.8f);
    voice->Pause();
    EXPECT_FALSE(Sounds(line));

    Sound::Channel("voice")->Stop();
    EXPECT_FALSE(voice->ContainsSubChannel("hero"));
    test::Step();
    EXPECT_EQ(line->GetState(), END);
}

TEST_F(CueDriver, ResumeGoesOnWherePlayStartsAnew) {
    const Playing sound = Sound::Play("sheet:clock_set", "bgm", "group", 1, false, EARLIER, AFTER, 500);
    test::Step(30);
    sound->Pause();
    test::Step(30);
    sound->Resume();
    // The start at 500 ms plus thirty frames of playing makes 1500; the thirty paused frames do
    // not count. Play goes back to 500.
    EXPECT_NEAR(sound->GetTime(), 1500, 1);
    sound->Pause();
    sound->Play();
    EXPECT_EQ(sound->GetTime(), 500);
    EXPECT_TRUE(Sounds(sound));
}

TEST_F(CueDriver, AControlAndAPitchInSemitonesReachTheSource) {
    const Playing sound = Play("clock_set");
    sound->SetCueControl(0, 0.2f);
    EXPECT_EQ(MixOf(sound).controls.at(0), 0.2f);
    sound->SetPitch(0, -5);
    test::Step();
    // The request of -5 is held at -3, and two to the power of -3/12 is 0.841.
    EXPECT_NEAR(MixOf(sound).speed, 0.841, 1e-3) << "three semitones down is the limit";
}

TEST_F(CueDriver, TheLibraryListsItsCuesAsTheyWereRegistered) {
    SoundManager& manager = CueSoundDriver::Get().Manager();
    manager.SetSound("gone", "a hit");
    manager.SetSound("later", "z hit\na hit");
    manager.Remove(std::array<std::string, 2>{"gone", "never there"});
    std::string keys;
    for (const auto& data : manager.GetSoundLibs()) keys += data->key + " ";
    // The order is that of registration, not of the alphabet: "z" stays before "a". Removing a
    // name that was not there does no harm.
    EXPECT_EQ(keys, "sheet:clock_set sheet:hit later:z later:a ");
}

TEST_F(CueDriver, ASheetNameKeepsItsFirstSheetUntilItIsRemoved) {
    ResourceSoundCue resource("sheet", "main", "SoundCue");
    resource.Load(
        test::MakeZip({{"main.txt", "own inside"}, {"inside.ogg", std::string(effects->File("hit.ogg")->bytes)}}));
    Sound::Register(resource);
    // The fixture's "sheet" is still registered, so the second sheet of that name is ignored.
    // After UnRegister it gets in, and the old cue "hit" is gone.
    EXPECT_FALSE(Play("own"));
    Sound::UnRegister("sheet");
    Sound::Register(resource);
    EXPECT_TRUE(Play("own"));
    EXPECT_FALSE(Play("hit"));
    EXPECT_THROW(driver->Register(ResourceSoundClip("clip", "clip", "SoundMirel")), std::bad_cast);
}

TEST_F(ClipDriver, PitchIsASpeedAndThereAreNoSubChannels) {
    ResourceSoundClip resource("miss", "miss", "SoundMirel");
    resource.Load(NamedAsset{effects, "miss"});
    Sound::Register(resource);

    const Playing sound = Play("miss");
    EXPECT_EQ(MixOf(sound).speed, 1);
    sound->SetPitch(0, 4);
    test::Step();
    // This driver takes the value as a speed, not as semitones, and holds 4 at 3.
    EXPECT_EQ(MixOf(sound).speed, 3);
    EXPECT_EQ(sound->GetTime(), 0);
    EXPECT_THROW(driver->Channel("se")->AddSubChannel("sub"), std::logic_error);

    sound->Stop();
    // Here a stopped sound can be started by Resume as well as by Play.
    sound->Resume();
    EXPECT_TRUE(Sounds(sound));
}

} // namespace
} // namespace orvane
