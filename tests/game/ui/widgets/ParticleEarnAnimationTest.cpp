/*
 * Checks how several launches share a fixed set of coins, and that each launched coin lands
 * exactly once even if the flights are switched off or a listener interferes. Landings are logged
 * as text, which shows their order and the request they belong to.
 */
#include "game/ui/widgets/ParticleEarnAnimation.h"

#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

// There are four coins. Each flight takes a second, and the last coin starts 0.3 seconds after the first.
class ParticleEarnAnimationTest : public Engine::ScreenTest {
protected:
    ParticleEarnAnimationTest() {
        // Each landing adds the name of its request, and the last coin of a request adds a mark:
        // two coins of \"a\" give \"aa!\". It captures the fixture, so it must not be called after
        // the fixture is gone.
        _protocol->particleFinished = [this](const ParticleAnimationResult& coin) {
            _landed += coin.identifier;
            if (coin.particleIndex + 1 == coin.numberOfParticles) _landed += '!';
        };
        Frames(1);
    }
    // Some coins may still be flying.
    ~ParticleEarnAnimationTest() override { _protocol->particleFinished = nullptr; }
    // Returns how many coins were really launched, which may be fewer than asked for.
    int Launch(int count, std::string name) {
        return _flights.AnimateParticles(count, _protocol, {}, 0, 0, std::move(name));
    }
    std::string Landed() { return std::exchange(_landed, ""); }

    Engine::SceneObject& _object = Place(R"({"children": {
        "Win": {"move": [-200, 0]}, "Counter": {"move": [200, 100]}, "Coin": {"Image": "coin", "off": true},
        "Flights": {"ParticleEarnAnimation": {
            "particle": "Coin", "ParentView": "Flights", "startView": "Win", "targetView": "Counter",
            "maxParticles": 4, "emissionDuration": 0.3, "flightDuration": 1}}}})");
    ParticleEarnAnimation& _flights = *_object.Find("Flights")->Get<ParticleEarnAnimation>();
    const std::shared_ptr<ParticleEarnAnimationProtocol> _protocol =
        std::make_shared<ParticleEarnAnimationProtocol>();

private:
    std::string _landed;
};

TEST_F(ParticleEarnAnimationTest, ARequestHasALastCoinHoweverManyAreFree) {
    EXPECT_EQ(Launch(3, "a"), 3);
    Frames(5);
    // Three of four coins are flying, so one is left. It counts as the last of its request
    // although 9 were wanted, hence \"b!\" below.
    EXPECT_EQ(Launch(9, "b"), 1);
    EXPECT_EQ(Launch(1, "c"), 0);
    Frames(90);
    EXPECT_EQ(Landed(), "ab!aa!");
    EXPECT_EQ(Launch(-1, "d"), 0);
    EXPECT_EQ(Launch(9, "e"), 4);
}

TEST_F(ParticleEarnAnimationTest, WhatIsSwitchedOffHasLanded) {
    // At these moments some coins still wait, and later some have landed.
    for (const int frames : {0, 10, 65}) {
        Launch(4, "a");
        Frames(frames);
        _object.SetActive(false);
        // Waiting and flying coins land at once, and those that landed earlier are not reported
        // again. After 65 frames, 1.08 seconds, the first coin was already down.
        EXPECT_EQ(Landed(), "aaaa!") << frames;
        EXPECT_EQ(Launch(4, "b"), 0);
        Frames(90);
        EXPECT_EQ(Landed(), "");

        _object.SetActive(true);
        EXPECT_FALSE(_flights.IsAnimatingParticles());
        EXPECT_EQ(_flights.timeRemaining(), 0);
    }
    EXPECT_EQ(Launch(4, "c"), 4);
    Frames(90);
    EXPECT_EQ(Landed(), "cccc!");
}

TEST_F(ParticleEarnAnimationTest, AListenerMaySwitchThemOffOrLaunchMore) {
    int launches = 0;
    _protocol->particleEmitted = [&](const ParticleAnimationResult&) { _object.SetActive(false); };
    Launch(2, "a");
    Frames(5);
    // The first coin switches everything off as it starts, yet the second, still waiting, is
    // reported too.
    EXPECT_EQ(Landed(), "aa!");
    _object.SetActive(true);
    Frames(90);
    EXPECT_FALSE(_flights.IsAnimatingParticles());
    EXPECT_EQ(Landed(), "");

    // Otherwise the next coin would switch the object off again.
    _protocol->particleEmitted = nullptr;
    _protocol->particleFinished = [&](const ParticleAnimationResult&) {
        if (++launches < 5) Launch(1, "");
    };
    Launch(1, "");
    // Five flights of a second each, one started by the landing of another, need about 300 frames.
    Frames(400);
    EXPECT_EQ(launches, 5);
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
}

}  // namespace
}  // namespace Slots
