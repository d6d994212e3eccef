/*
 * Builds particle systems from JSON settings, moves the world on in frames of a chosen length, and
 * compares counts, states and positions with figures worked out from those settings. A test
 * usually goes from Emit through Frames to the system's particles. Counts that depend on a rate
 * get a tolerance, because a birth or a death may fall on the edge of a frame. Bursts and caps are
 * compared exactly.
 */
#include "engine/particles/ParticleSystem.h"

#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

class ParticleSystemTest : public WorldTest {
protected:
    // A fixed seed gives every run the same random numbers, so a failure can be repeated.
    ParticleSystemTest() { SeedRandom(1); }

    // Wraps the settings in an object at x = 100, so they must be the inside of a JSON object,
    // without its braces. Settings that load with faults fail the test here. It has to be EXPECT,
    // because GoogleTest's ASSERT cannot be used in a function that returns a value.
    ParticleSystem& Emit(const std::string& settings) {
        SceneObject& object = Place(R"({"move": [100, 0], "ParticleSystem": {)" + settings + "}}");
        EXPECT_EQ(Content::Faults(), std::vector<std::string>());
        return *object.Get<ParticleSystem>();
    }
};

TEST_F(ParticleSystemTest, EmitsByRateForItsDurationAndLetsTheLastOnesFinish) {
    ParticleSystem& system =
        Emit(R"("rate": 10, "duration": 1, "delay": 0.5, "loop": false, "lifetime": 0.35)");
    // Five frames use up the delay of 0.5 s. The system counts as alive while it waits, though it
    // has no particles yet.
    Frames(5, 0.1f);
    EXPECT_EQ(system.ParticleCount(), 0u);
    EXPECT_TRUE(system.IsAlive());
    Frames(4, 0.1f);
    // At 10 particles a second that live 0.35 s each, about 3.5 exist at a time.
    EXPECT_NEAR(system.ParticleCount(), 4, 1);
    // This reaches 1.5 s, the delay plus the duration. Emission is over, but the particles born
    // last still have up to 0.35 s to live, which the next five frames outlast.
    Frames(6, 0.1f);
    EXPECT_FALSE(system.IsEmitting());
    EXPECT_TRUE(system.IsAlive());
    Frames(5, 0.1f);
    EXPECT_FALSE(system.IsAlive());

    system.Play();
    Frames(1, 2);  // a frame that is longer than the whole effect
    EXPECT_FALSE(system.IsEmitting());
    system.SetLoop(true);
    system.Play();
    Frames(30, 0.1f);
    EXPECT_NEAR(system.ParticleCount(), 3, 1);
}

TEST_F(ParticleSystemTest, BurstsComeAtTheirTimesInEachPass) {
    ParticleSystem& system = Emit(R"("duration": 1, "lifetime": 100, "bursts": [
        {"time": 0, "count": 5}, {"time": 0.5, "count": [2, 2], "cycles": 3, "interval": 0.1}])");
    Frames(4, 0.1f);
    EXPECT_EQ(system.ParticleCount(), 5u);
    // At 0.9 s the second burst has fired at 0.5, 0.6 and 0.7 s with 2 particles each: 5 + 3 * 2 =
    // 11 in a pass.
    Frames(5, 0.1f);
    EXPECT_EQ(system.ParticleCount(), 11u);
    // The clock goes from 0.9 to 2.9 s, so the frame has to fire each burst of the passes that
    // begin at 1 and 2 s: 3 * 11 = 33. No particle dies, since they live 100 s.
    Frames(1, 2);  // two more passes in a single frame
    EXPECT_EQ(system.ParticleCount(), 33u);
    system.SetMaxParticles(35);
    // The next pass would bring the count to 44. The limit cuts it off at 35.
    Frames(10, 0.1f);
    EXPECT_EQ(system.ParticleCount(), 35u);

    ParticleSystem& single = Emit(R"("loop": false, "lifetime": 0.35, "bursts": {"count": 3})");
    Frames(2, 0.1f);
    EXPECT_EQ(single.ParticleCount(), 3u);
    EXPECT_FALSE(single.IsEmitting());  // all its bursts are over
    // Playing again does not remove the first three, which are younger than 0.35 s, so 3 + 3 = 6
    // are there after the next frame.
    single.Play();
    Frames(1, 0.1f);
    EXPECT_EQ(single.ParticleCount(), 6u);
    Frames(4, 0.1f);
    EXPECT_FALSE(single.IsAlive());
}

TEST_F(ParticleSystemTest, ParticlesFlyFallAndSlowDown) {
    ParticleSystem& system = Emit(R"("playOnEnable": false, "direction": 0, "spread": 0, "speed": 100,
        "gravity": 10, "lifetime": 9, "turn": 5, "spin": 90)");
    system.Emit(1);
    Frames(1);
    // Two steps of a whole second must still give the exact fall of 10 * 2 * 2 / 2 = 20. Adding
    // the speed from the start of each step would give 10, the speed from its end 30. The turn is
    // 5 + 2 * 90 = 185. The tolerances leave room for the extra frame of default length before.
    Frames(2, 1);
    Frames(1, 0);
    const Particle& particle = system.Particles()[0];
    // This is 100 * 2, without the object's own x of 100: particles that are not in the world are
    // placed relative to their system.
    EXPECT_NEAR(particle.position.x, 200, 3);
    EXPECT_NEAR(particle.position.y, -20, 1);
    EXPECT_NEAR(particle.turn, 185, 2);
    EXPECT_NEAR(particle.RemainingLifetime(), 7, 0.1f);

    system.Particles()[0].position = {1, 2};  // other code may move the particles
    // A frame without duration must leave the new position alone, so positions cannot be worked
    // out afresh from the place of birth.
    Frames(1, 0);
    EXPECT_EQ(system.Particles()[0].position, (Vector{1, 2}));
}

TEST_F(ParticleSystemTest, ParticlesOfTheWorldStayBehindInAnEvenTrail) {
    ParticleSystem& system = Emit(R"("inWorld": true, "rate": 40, "lifetime": 9)");
    Frames(1, 0.1f);
    Frames(1, 0.1f);
    const std::size_t before = system.ParticleCount();
    EXPECT_NEAR(system.Particles()[0].position.x, 100, 0.01f);
    system.Host().SetPosition({140, 0});
    // In 0.1 s a rate of 40 gives 4 births. They are spread over the object's way from 100 to 140,
    // one every 10 units, instead of all appearing at its end. New particles stand behind the old
    // ones in the list, so they begin at index `before`.
    Frames(1, 0.1f);
    ASSERT_EQ(system.ParticleCount(), before + 4);
    std::set<int> places;
    for (std::size_t i = before; i < before + 4; ++i)
        places.insert(int(std::lround(system.Particles()[i].position.x)));
    EXPECT_EQ(places, (std::set{110, 120, 130, 140}));
}

// Each case pairs settings with a condition that all 200 particles must meet. The system does not
// play by itself, so only the particles asked for are checked.
TEST_F(ParticleSystemTest, ShapesSayWhereParticlesAreBorn) {
    const std::tuple<const char*, std::function<bool(const Particle&)>> cases[] = {
        {R"("shape": "Box", "box": [20, 4])",
         [](const Particle& p) { return std::abs(p.position.x) <= 10 && std::abs(p.position.y) <= 2; }},
        {R"("shape": "Circle", "radius": 5, "speed": 100)",
         [](const Particle& p) {
             // The dot product of position and velocity is not negative when a particle flies away
             // from the centre.
             return p.position.Length() <= 5.01f &&
                    p.position.x * p.velocity.x + p.position.y * p.velocity.y >= 0;
         }},
        {R"("shape": "Line", "line": [[0, 0], [10, 0], [10, 30]])",
         [](const Particle& p) { return p.position.y == 0 || std::abs(p.position.x - 10) < 1e-4f; }},
        {R"("direction": 90, "spread": 45, "speed": [10, 20])",
         [](const Particle& p) {
             const float speed = p.velocity.Length();
             // Within 45 degrees of straight up, the upward part of the velocity is at least as
             // large as the sideways part.
             return p.velocity.y >= std::abs(p.velocity.x) - 1e-3f && speed > 9.9f && speed < 20.1f;
         }},
    };
    for (const auto& [shape, fits] : cases) {
        ParticleSystem& system = Emit(R"("playOnEnable": false, )" + std::string(shape));
        system.Emit(200);
        Vector least{1e9f, 1e9f}, most{-1e9f, -1e9f};
        for (const Particle& particle : system.Particles()) {
            ASSERT_TRUE(fits(particle)) << shape;
            // Particles that were all alike could meet the condition too. The sum of position and
            // velocity shows variety in either one, so the same check on the extent serves shapes
            // and directions.
            const Vector spread = particle.position + particle.velocity;
            least = {std::min(least.x, spread.x), std::min(least.y, spread.y)};
            most = {std::max(most.x, spread.x), std::max(most.y, spread.y)};
        }
        EXPECT_GT((most - least).Length(), 9) << shape;
    }
}

// Only the parent is told to play and pause, and its child has to follow.
TEST_F(ParticleSystemTest, OneEffectOfSeveralSystemsIsPlayedAsOne) {
    SceneObject& effect =
        Place(R"({"ParticleSystem": {"playOnEnable": false, "rate": 100, "prewarm": true, "duration": 1,
        "lifetime": 1}, "children": {"Sparks": {"ParticleSystem": {"playOnEnable": false, "rate": 100}}}})");
    auto& top = *effect.Get<ParticleSystem>();
    auto& sparks = *effect.Find("Sparks")->Get<ParticleSystem>();
    Frames(2);
    EXPECT_FALSE(top.IsAlive());
    top.Play();
    // Prewarming gives the parent nearly its full 100 particles at once. The child has no
    // prewarming and gets about 100 * 0.2 = 20.
    Frames(2, 0.1f);
    EXPECT_GT(top.ParticleCount(), 90u);  // as many as if it had played for a while
    const std::size_t count = sparks.ParticleCount();
    EXPECT_GE(count, 10u);
    top.Pause();
    Frames(5, 0.1f);
    EXPECT_EQ(sparks.ParticleCount(), count);
    top.Play();
    Frames(1, 0.1f);
    EXPECT_GT(sparks.ParticleCount(), count);
    // Stopping ends the emission but lets existing particles live on. Only Clear removes them at
    // once.
    top.Stop();
    Frames(1, 0.1f);
    EXPECT_TRUE(top.IsAlive());
    top.Clear();
    EXPECT_FALSE(top.IsAlive());

    sparks.Play();
    Frames(2, 0.1f);
    sparks.SetEnabled(false);  // disabling only hides it
    sparks.SetEnabled(true);
    EXPECT_GT(sparks.ParticleCount(), 0u);
    // Unlike disabling the component, switching off the object ends the effect, and with
    // `playOnEnable` false nothing starts again.
    effect.SetActive(false);
    effect.SetActive(true);
    EXPECT_FALSE(top.IsAlive());
}

// Starts from the same seed twice and compares the number drawn after 20 frames. It would differ
// if particles took their random values from the shared generator, because the two rates use up
// very different amounts.
TEST_F(ParticleSystemTest, TheNumberOfSparksDoesNotChangeTheGamesChances) {
    const auto next = [&](const char* settings) {
        SeedRandom(7);
        Emit(settings);
        Frames(20);
        return Random()();
    };
    EXPECT_EQ(next(R"("rate": 10)"), next(R"("rate": 900, "speed": [0, 9])"));
}

}  // namespace
}  // namespace Engine
