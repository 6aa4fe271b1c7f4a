/*
 * Checks what Boot::KickStart leaves behind: a pace of 30 steps per second, multi-touch switched
 * off, and a cue driver that the Sound facade finds by name until a later driver of the same name
 * takes its place.
 */
#include "game/framework/Boot.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using kernel::Sound;

TEST(Boot, SetsThePaceAndOneFingerAndRegistersOnlyTheCueSoundDriver) {
    // Both settings start from the opposite value, so the checks below can pass only if KickStart
    // itself changes them.
    Clock::SetStepsPerSecond(120);
    Input::SetMultiTouchEnabled(true);
    Boot::KickStart();
    EXPECT_EQ(Clock::StepsPerSecond(), 30);
    EXPECT_FALSE(Input::IsMultiTouchEnabled());
    EXPECT_EQ(Sound::Driver("SoundCue").Name(), "SoundCue");
    EXPECT_THROW(Sound::Driver("SoundMirel"), std::out_of_range);
}

TEST(Boot, ALaterDriverOfTheSameNameGetsTheFacadesCalls) {
    struct OtherDriver : PooledSoundDriver {
        OtherDriver() : PooledSoundDriver(SoundManager::Kind::Cues) {}
        std::string_view Name() const override { return "SoundCue"; }
        void Register(std::shared_ptr<const AudioClip>) override {}
        void Register(const Resource&) override {}
    };
    Boot::KickStart();
    Sound::RegisterDriver(std::make_unique<OtherDriver>());
    Sound::Channel("music")->SetVolume(0.25f);
    EXPECT_EQ(Sound::Driver("SoundCue").Channel("music")->GetVolume(), 0.25f);
}

} // namespace
} // namespace orvane::test
