/*
 * Follows sound from the text of a cue sheet to the mix that a device would play. Cues are read
 * from short lines, an AudioSource plays them, and a loopback device hands back the samples, whose
 * loudness or shape is then compared. A test that wants to hear something has to open that device
 * first; without one the recordings are empty, though the source still runs through its states.
 * Other tests go straight to the decoder, the limiter or the reader of sheets, and the last ones
 * feed in damaged clips.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/ClipDecoder.h"
#include "engine/audio/CueSheet.h"
#include "engine/audio/Limiter.h"
#include "engine/data/AssetLibrary.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>
#include <ogg/ogg.h>

#include <numeric>

namespace orvane {
namespace {

using Status = AudioSource::Status;
using Samples = std::vector<std::int16_t>;

// What a device plays during one step, a thirtieth of a second. Ten steps are therefore a third of
// a second, and thirty are one second.
constexpr int framesPerStep = AudioDevice::loopbackFramesPerSecond / 30;

// The root of the mean square of each channel; a steady 0.5 gives 0.5.
struct Loudness {
    double left = 0;
    double right = 0;
};

class Audio : public testing::Test {
protected:
    // The first word of the text names the cue and the second its clip, so the archive with that
    // clip has to be mounted already. A text without a usable line makes at() throw.
    static std::shared_ptr<const Cue> CueOf(std::string_view text) { return CueSheet::Read("test", text).cues.at(0); }

    // Counts samples of all channels together, not frames. The result is shorter than asked for
    // when the clip ends first.
    static Samples Decode(ClipDecoder decoder, std::size_t most) {
        Samples samples(most);
        samples.resize(decoder.Read(samples).size());
        return samples;
    }

    // Steps the source, and records what a device would have played meanwhile.
    std::vector<float> Record(int steps) {
        std::vector<float> all;
        for (int step = 0; step < steps; ++step) {
            // The device is asked for anew in every step, so one that is opened between two
            // recordings is heard. It takes its samples before the source is updated, which then
            // can fill the queue again.
            if (const auto device = AudioDevice::Current())
                std::ranges::copy(device->Record(framesPerStep), std::back_inserter(all));
            test::Step();
            source.Update();
        }
        return all;
    }

    // The mix alternates between left and right, so odd places are right and each channel has half
    // of the samples. An empty mix gives zero for both, as the loop with the division does not
    // run.
    Loudness Listen(int steps) {
        const std::vector<float> mix = Record(steps);
        Loudness sum;
        for (std::size_t index = 0; index < mix.size(); ++index)
            (index % 2 ? sum.right : sum.left) += mix[index] * mix[index] / (mix.size() / 2);
        return {std::sqrt(sum.left), std::sqrt(sum.right)};
    }

    Loudness ListenTo(std::string_view cue, const AudioSource::Mix& mix, double startSeconds = 0) {
        source.Stop();
        // One step lets the end of the previous sound pass, so that it does not count in the new
        // measurement.
        Record(1);
        source.Play(CueOf(cue), mix, false, startSeconds);
        // The source goes on playing afterwards, which tests use to pause or stop it.
        return Listen(10);
    }

    const std::shared_ptr<const AssetArchive> effects = test::MountArchive("ab/sound/se.ab");
    // Taken from the archive above, so the order of these members matters.
    const std::shared_ptr<const AudioClip> clock = effects->Get<AudioClip>("clock_set");
    AudioSource source;
};

TEST_F(Audio, ALoopGoesRoundWithoutLosingOrRepeatingASample) {
    const Samples whole = Decode({clock, 0, std::nullopt}, 1'000'000);
    // Makes sure that the limit of a million samples did not cut the clip, since the expected loop
    // is put together from it.
    ASSERT_EQ(std::ssize(whole), clock->frames * clock->channels);

    const auto at = [&](int frame) { return whole.begin() + frame * clock->channels; };
    Samples expected(at(500), at(30'000));
    // The loop includes its first frame and leaves out its last. From 500 on come 29,500 frames,
    // then 19,999 for each further pass.
    for (int pass = 0; pass < 2; ++pass) expected.insert(expected.end(), at(10'001), at(30'000));
    // Compared within EXPECT_TRUE, so a failure does not print the many thousand samples.
    EXPECT_TRUE(Decode({clock, 500, Cue::Loop{10'001, 30'000}}, expected.size()) == expected);
}

TEST_F(Audio, ASourceGoesThroughTheSameStatesWithAndWithoutADevice) {
    // Rounded down. The two stretches of playing below add up to one step less than this, so the
    // clip must still run; three more steps carry it past its end.
    const int steps = clock->frames / framesPerStep;
    for (const bool heard : {false, true}) {
        SCOPED_TRACE(heard);
        if (heard) ASSERT_TRUE(AudioDevice::OpenLoopback());

        source.Play(CueOf("a clock_set"), {});
        Record(steps / 2);
        source.Pause();
        // As long as the whole clip: if time went on during the pause, the clip would be over
        // before it is resumed.
        Record(steps);
        source.Resume();
        Record(steps - steps / 2 - 1);
        EXPECT_EQ(source.GetStatus(), Status::Playing);
        Record(3);
        EXPECT_EQ(source.GetStatus(), Status::PlayEnd);

        // The last argument asks for a loop although the cue has no loop points. The next cue has
        // points and is not told to loop; either must suffice.
        source.Play(CueOf("a hit"), {}, true);
        Record(60);
        EXPECT_EQ(source.GetStatus(), Status::Playing) << "told to loop";
        source.Play(CueOf("a hit loop=100..2000"), {});
        Record(60);
        EXPECT_EQ(source.GetStatus(), Status::Playing) << "has loop points";
    }
}

TEST_F(Audio, ADeviceThatComesLateIsFoundAndHeard) {
    // Lets three seconds pass before the device is looked after, then clears the variable so that
    // it does not reach later tests.
    const auto lookWith = [](const char* driver) {
        setenv("SDL_AUDIODRIVER", driver, true);
        test::StepSeconds(3);
        AudioDevice::Tend();
        unsetenv("SDL_AUDIODRIVER");
        return AudioDevice::Current() != nullptr;
    };
    setenv("SDL_AUDIODRIVER", "missing", true);
    EXPECT_FALSE(AudioDevice::Open());
    EXPECT_FALSE(lookWith("missing"));
    // SDL's dummy driver needs no hardware, so a device can be opened on any machine.
    EXPECT_TRUE(lookWith("dummy"));
}

TEST_F(Audio, WhatBeganInSilenceIsHeardOnceThereIsADevice) {
    // Told to loop, so it cannot have ended before the device comes.
    source.Play(CueOf("a clock_set"), {}, true);
    Record(5);
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    EXPECT_GT(Listen(30).left, 0.001);
}

TEST_F(Audio, WhatIsHeardIsTheClipFromItsStartTimeWithoutAGap) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    test::MountArchive("ab/builtin/bgm_builtin.ab");
    source.Play(CueOf("a title"), {}, false, 10);
    std::vector<float> heard = Record(90); // Longer than a whole queue.
    // The limiter holds the sound back by Delay() frames of two samples each. Without this cut the
    // recording would lie behind the clip and the comparison would fail.
    heard.erase(heard.begin(), heard.begin() + 2 * Limiter(AudioDevice::loopbackFramesPerSecond).Delay());
    // Ten seconds at 44,100 frames each are 441,000 frames, the same start as given to Play.
    const Samples clip = Decode({AssetLibrary::Find<AudioClip>("title"), 441'000, std::nullopt}, heard.size());

    const auto dot = [](const auto& a, const auto& b) {
        // The 0.0 makes the sum a double; with a plain 0 it would be cut to a whole number at
        // every step.
        return std::inner_product(a.begin(), a.end(), b.begin(), 0.0);
    };
    // This quotient is 1 for two sounds of the same shape, whatever their volume. A gap or a shift
    // would bring it down, while the limiter and the mixing may change a little.
    EXPECT_GT(dot(heard, clip) / std::sqrt(dot(heard, heard) * dot(clip, clip)), 0.95);
}

TEST_F(Audio, VolumePanAndPauseAreHeard) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    test::MountArchive("ab/unit/ch/tika_voice.ab");
    // One clip of each kind, as a mono clip has to be spread over both sides before it can be
    // panned.
    for (const char* cue : {"stereo clock_set", "mono tika_home"}) {
        SCOPED_TRACE(cue);
        const Loudness plain = ListenTo(cue, {});
        EXPECT_GT(plain.left, 0.01);
        EXPECT_NEAR(ListenTo(cue, {.volume = 0.5f}).left / plain.left, 0.5, 0.01);

        const Loudness left = ListenTo(cue, {.panDegrees = -90});
        EXPECT_GT(left.left, 3 * left.right);
        const Loudness right = ListenTo(cue, {.panDegrees = 90});
        EXPECT_GT(right.right, 3 * right.left);

        source.Pause();
        // What was still sounding when the pause began may pass in this step.
        Record(1);
        EXPECT_LT(Listen(5).right, 1e-4);
        source.Resume();
        EXPECT_GT(Listen(15).right, 0.001);
    }
}

TEST_F(Audio, AMonoClipIsAsLoudAsAStereoOne) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    const auto voices = test::MountArchive("ab/unit/ch/tika_voice.ab");
    for (const auto& clip : {effects->Get<AudioClip>("chest"), voices->Get<AudioClip>("tika_home")}) {
        // The same stretch that ListenTo hears, ten steps from the start, so both powers are of
        // the same sound.
        const Samples samples = Decode({clip, 0, std::nullopt}, 10 * framesPerStep * clip->channels);
        const double power = std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.0) / samples.size();
        // Samples of 16 bits are brought to the range of the mix by 32768, and the device keeps
        // its headroom.
        const double expected = AudioDevice::headroom * std::sqrt(power) / 32768;
        const Loudness heard = ListenTo(fmt::format("a {}", clip->name), {});
        EXPECT_NEAR((heard.left + heard.right) / 2 / expected, 1, 0.1) << clip->name;
    }
}

TEST_F(Audio, StoppedMusicFadesAndItsSourceIsFreeAtOnce) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    test::MountArchive("ab/builtin/bgm_builtin.ab");
    // The loop points make the difference here: with them the cue fades as music, and the same
    // clip without them ends at once.
    const char* const music = "a title loop=0..441000";
    const double playing = ListenTo(music, {}).left;
    source.Stop();
    EXPECT_EQ(source.GetStatus(), Status::Stop);
    // Six steps are a fifth of a second and lie within the fade, so the mean is neither full nor
    // silent. After five further steps nothing may be left.
    const double fading = Listen(6).left;
    EXPECT_GT(fading, 0.1 * playing);
    EXPECT_LT(fading, 0.9 * playing);
    Record(5);
    EXPECT_LT(Listen(10).left, 1e-4);

    ListenTo("a title", {});
    source.Stop();
    // Only two steps are allowed here, too few for the fade of music.
    Record(2);
    EXPECT_LT(Listen(10).left, 1e-4) << "no music";
}

TEST_F(Audio, ADetunedCueNeverSoundsTheSameTwiceInARow) {
    std::vector<double> speeds;
    for (int start = 0; start < 5; ++start) {
        source.Play(CueOf("a clock_set detune=2"), {});
        Record(10);
        // Ten steps are a third of a second, so three times the played part of the clip is its
        // speed. No device is needed for that.
        speeds.push_back(source.PlayedSeconds() * 3);
        EXPECT_NEAR(speeds.back(), 1, 0.13);
        // From the second start on, the speed has to differ from that of the start before.
        if (start > 0) EXPECT_GT(std::abs(speeds.back() - speeds[start - 1]), 0.01);
    }
}

TEST_F(Audio, AControlBlendsLayersThatRunInStep) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    const double alone = ListenTo("a clock_set gain=0.4", {}).left;
    // Only layers that are in step add up to twice the loudness.
    const char* const layered = "a clock_set gain=0.4\n a clock_set gain=0.4 control3=0.1:0,0.3:1";
    // The second layer is silent up to 0.1, full from 0.3 on and linear between. At 0.2 it has
    // half its strength, so the sum is 1.5 times one layer.
    for (const auto [control, factor] : {std::pair{0.0f, 1.0}, {0.2f, 1.5}, {0.3f, 2.0}, {1.0f, 2.0}})
        EXPECT_NEAR(ListenTo(layered, {.controls = {{3, control}}}).left / alone, factor, 0.02) << control;
}

TEST_F(Audio, ManyBlowsAtOnceStayBelowTheCeilingAndTheVolumeGlides) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    std::array<AudioSource, 8> others;
    for (AudioSource& other : others) other.Play(CueOf("a hit"), {});
    const auto height = [](float sample) { return std::abs(sample); };
    // The maximum is sought by height but returned with its sign, so the height has to be taken
    // again.
    const float loudest = height(std::ranges::max(Record(10), {}, height));
    EXPECT_GT(loudest, 0.9f * Limiter::ceiling);
    EXPECT_LE(loudest, 1.0001f * Limiter::ceiling);

    // A steady sound with a burst in its midst.
    Limiter limiter(AudioDevice::loopbackFramesPerSecond);
    constexpr std::size_t frames = 30'000, burst = 5'000;
    std::vector<float> sound(2 * frames, 0.5f);
    // A hundred frames in both channels, six times as high as the steady sound and negative, so
    // that the comparison below can tell them apart by sign.
    std::fill_n(sound.begin() + 2 * burst, 200, -3.0f);
    limiter.Apply(sound);
    EXPECT_LE(std::ranges::max(sound, {}, height), 1.0001f * Limiter::ceiling);
    // The sound comes out later than it went in, so up to this place the limiter has not yet seen
    // the burst and must leave the level exactly as it was.
    EXPECT_EQ(sound[2 * burst - 1], 0.5f) << "turned down too early";
    EXPECT_EQ(sound.back(), 0.5f) << "still turned down";
    // Begins behind the silence of the delay and compares neighbours of the left channel. Pairs
    // that touch the burst are passed over; elsewhere the volume may move by at most 0.01 per
    // frame, which would otherwise be heard as a click.
    for (std::size_t index = 2 * limiter.Delay() + 2; index < sound.size(); index += 2)
        if (sound[index] > 0 && sound[index - 2] > 0) ASSERT_NEAR(sound[index], sound[index - 2], 0.01f) << index;
}

TEST_F(Audio, SoundGoesOnAfterAFrameSoLongThatItsQueueRanDry) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    source.Play(CueOf("a clock_set"), {}, true);
    // Takes three seconds at once, with no update of the source in between, so nothing can refill
    // the queue.
    AudioDevice::Current()->Record(3 * AudioDevice::loopbackFramesPerSecond);
    EXPECT_GT(Listen(30).left, 0.005);
}

TEST_F(Audio, ABadLineOfASheetIsLoggedAndLeftOut) {
    const std::pair<const char*, const char*> cases[] = {
        {"b nothing", "test:3: there is no clip 'nothing'"}, {"b hit gain=loud", "test:3: 'gain=loud'"},
        {"b hit loop=0..99999999", "test:3: 'loop="},        {"b hit control0=1:0,0:1", "test:3: 'control0="},
        {"a clock_set", "test:3: 'clock_set' differs"},      {"b hit loop=0..1", "test:3: 'loop=0..1' cannot be used"},
    };
    for (const auto& [line, message] : cases) {
        const test::ExpectedError error(message);
        // The line in question is the third, after a comment and a good cue, which is why the
        // messages say test:3. The comment counts as a line.
        const CueSheet sheet = CueSheet::Read("test", fmt::format("# comment\na hit\n{}\nc miss", line));
        // Only "a" and "c" remain: a bad line leaves no empty cue behind, and reading goes on
        // after it. In the case that adds to "a", its single layer stays as it was.
        ASSERT_EQ(sheet.cues.size(), 2u) << line;
        EXPECT_EQ(sheet.Find("a")->layers.size(), 1u);
    }
}

TEST_F(Audio, ACueHasNoMoreLayersThanCanBeDecodedTogether) {
    std::string text;
    for (int layer = 0; layer < 20; ++layer) text += "a hit\n";
    const test::ExpectedError error("test:20: the cue has 16 layers already");
    const test::ExpectedError others("16 layers already");
    EXPECT_EQ(CueSheet::Read("test", text).Find("a")->layers.size(), 16u);
}

TEST_F(Audio, ASheetIsReadInATimeThatGrowsNoFasterThanItsLength) {
    constexpr int count = 300'000;
    std::string text;
    for (int cue = 0; cue < count; ++cue) text += fmt::format("{} hit\n", cue);
    // Only the count is checked, so a reading whose time grew with the square would show in how
    // long the test takes. The given function returns the same clip for each name and keeps the
    // search in archives out of it.
    EXPECT_EQ(CueSheet::Read("test", text, [this](std::string_view) { return clock; }).cues.size(), count);
}

// Of the page that starts there.
void CorrectChecksum(std::string& file, std::size_t start) {
    auto* const header = reinterpret_cast<unsigned char*>(&file[start]);
    // An Ogg page has 27 fixed bytes, the last of which is the number of segments. One byte for
    // the length of each segment follows, and their sum is the size of the body.
    const long headerSize = 27 + header[26];
    const long bodySize = std::accumulate(header + 27, header + headerSize, 0L);
    ogg_page page{header, headerSize, header + headerSize, bodySize};
    ogg_page_checksum_set(&page);
}

TEST_F(Audio, AClipWhoseCodebooksWouldCrashTheDecoderIsRefused) {
    const std::string bytes(clock->bytes);
    const std::string_view setup = "\5vorbis";
    // Behind the name of the setup header come one byte for the number of codebooks and three that
    // mark the first one. The next five are its dimensions in two bytes and its entries in three,
    // lowest byte first.
    const std::size_t measuresOfFirstCodebook = bytes.find(setup) + setup.size() + 4;
    const std::pair<std::string, const char*> cases[] = {
        {{"\1\0\0\0\x40", 5}, "greedy.ogg: has codebooks of more than"}, // One dimension, four million entries.
        {{"\0\0\0\0\x40", 5}, "greedy.ogg: has codebooks of more than"}, // None, which still takes memory.
        {bytes, "greedy.ogg: has more than one stream"},
    };
    // The third case puts the whole file in place of the five bytes, so the start of another
    // stream appears in the midst of the first.
    for (const auto& [measures, message] : cases) {
        std::string greedy = bytes;
        greedy.replace(measuresOfFirstCodebook, 5, measures);
        // The search begins at 1 to pass over the first page, which starts at 0; the setup header
        // lies in the second. The change lies behind the start of that page, so its position in
        // the unchanged bytes still holds.
        CorrectChecksum(greedy, bytes.find("OggS", 1));
        const test::ExpectedError error(message);
        EXPECT_FALSE(test::MountFiles({{"greedy.ogg", greedy}})->Get<AudioClip>("greedy"));
    }
}

TEST_F(Audio, ADamagedClipIsLoggedOnceAndEnds) {
    ASSERT_TRUE(AudioDevice::OpenLoopback());
    const std::string bytes(clock->bytes);
    std::string holed = bytes;
    // Overwrites a hundred bytes and keeps the length. The clip can still be taken from the
    // archive, and the damage is met only while it plays.
    holed.replace(holed.size() / 2, 100, 100, 'x');
    const auto archive = test::MountFiles({{"cut.ogg", bytes.substr(0, bytes.size() / 2)}, {"holed.ogg", holed}});

    const test::ExpectedError cut("cut.ogg");
    // A clip that lacks its second half is refused when it is asked for, before any source can
    // play it.
    EXPECT_FALSE(archive->Get<AudioClip>("cut"));

    const test::ExpectedError hole("holed.ogg");
    source.Play(CueOf("a holed"), {}, true);
    Record(150);
    // Though told to loop, the clip has to end at the damage. Going round for these five seconds
    // would meet it again and log more than one line.
    EXPECT_EQ(source.GetStatus(), Status::PlayEnd);
    EXPECT_EQ(hole.Count(), 1);
}

} // namespace
} // namespace orvane
