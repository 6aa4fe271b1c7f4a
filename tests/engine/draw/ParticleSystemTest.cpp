/*
 * Checks systems built from a template against simulated time: when one counts as alive, how fast
 * it emits, and what pausing it or writing into its particles does. Each test builds a system,
 * steps the world and then reads the particles, so the expected numbers depend on the length of
 * the steps before them.
 */
#include "engine/draw/ParticleSystem.h"

#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

ParticleSystem& BuildSystem(std::string_view xml) {
    return *Build(fmt::format("<Template name='Test'>{}</Template>", xml)).GetBelow<ParticleSystem>();
}

// The outer particles die at 0.2 s, but the nested one lives from 0.5 s to 1 s. At about 0.93 s
// the outer list is therefore empty while the system is still alive.
TEST(ParticleSystem, IsAliveUntilTheLastParticleBelowItHasDied) {
    ParticleSystem& system =
        BuildSystem("<Particles burst='5' life='0.2'><Particles burst='1' delay='0.5' life='0.5'/></Particles>");
    EXPECT_TRUE(system.IsAlive());
    Step();
    EXPECT_EQ(system.Particles().size(), 5u);
    StepSeconds(0.9);
    EXPECT_TRUE(system.Particles().empty());
    EXPECT_TRUE(system.IsAlive());
    StepSeconds(0.2);
    EXPECT_FALSE(system.IsAlive());

    system.GetNode().SetActive(false);
    system.GetNode().SetActive(true);
    Step();
    EXPECT_EQ(system.Particles().size(), 5u);
}

TEST(ParticleSystem, ALoopEmitsAtItsRateUntilItIsEnded) {
    for (const bool byStop : {true, false}) {
        ParticleSystem& system = BuildSystem("<Particles rate='10' loop='true' duration='0.25' life='2'/>");
        StepSeconds(5);
        EXPECT_NEAR(system.Particles().size(), 20, 1);
        byStop ? system.Stop() : system.SetLoop(false);
        StepSeconds(1);
        EXPECT_TRUE(system.IsAlive());
        // The 2.4 s since the end exceed the life of 2 s plus the 0.25 s that a pass may still
        // emit after SetLoop(false).
        StepSeconds(1.4);
        EXPECT_FALSE(system.IsAlive());
    }
}

TEST(ParticleSystem, APauseNeitherAgesNorRestarts) {
    ParticleSystem& system = BuildSystem("<Particles burst='1' life='1'/>");
    StepSeconds(0.5);
    const Particle before = system.Particles().front();
    system.Pause();
    StepSeconds(3);
    EXPECT_EQ(system.Particles().front().position, before.position);
    system.Play();
    StepSeconds(0.6);
    EXPECT_FALSE(system.IsAlive());
}

TEST(ParticleSystem, WhatIsWrittenIntoAParticleCounts) {
    ParticleSystem& system = BuildSystem("<Particles burst='1' life='9' play='false'/>");
    Step();
    EXPECT_FALSE(system.IsAlive());
    system.Play();
    Step();
    system.Particles().front().position = {100, 0};
    system.Particles().front().velocity = {0, 30};
    // Ten steps of 1/30 s at 30 units per second move it by 10.
    Step(10);
    EXPECT_NEAR((system.Particles().front().position - Vec2{100, 10}).Length(), 0, 0.01);
}

} // namespace
} // namespace orvane::test
