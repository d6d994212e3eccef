/*
 * Checks widgets that change over time: fades, values, decorations, flying coins, swinging names,
 * countdowns and routines. The tests place a scene, start an effect, let a number of frames pass
 * and compare what is on screen with the state expected at that moment. A frame lasts a sixtieth
 * of a second unless Frames is told otherwise, so durations in the scenes translate directly into
 * frame counts. Checks at an end wait slightly longer than the duration and then expect exact
 * values, while those on the way allow a tolerance.
 */
#include "engine/animation/Animator.h"
#include "engine/render/LineRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rectangle.h"
#include "game/state/ServerDateTime.h"
#include "game/ui/widgets/AnimColor.h"
#include "game/ui/widgets/AnimFloat.h"
#include "game/ui/widgets/AnimateCollectionMax.h"
#include "game/ui/widgets/ButtonEffects.h"
#include "game/ui/widgets/CountdownTimer.h"
#include "game/ui/widgets/FadeElement.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"
#include "game/ui/widgets/RoutineRunner.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::Color;
using Engine::Image;
using Engine::SceneObject;
using Engine::Vector;

class MovingWidgetsTest : public Engine::ScreenTest {};

// ---- Fades ----

constexpr const char* kFading = R"({"CanvasGroup": {}, "children": {"Seen": {"off": true}}, "FadeElement": {
    "fadeIn": true, "fadeTime": 0.5, "finishedFade": {"Seen.SetActive": true}}})";

TEST_F(MovingWidgetsTest, AFadeEndsExactlyAlsoIfOthersCutItOff) {
    SceneObject& object = Place(kFading);
    auto& fade = *object.Get<FadeElement>();
    const auto alpha = [&] { return object.Get<Engine::CanvasGroup>()->Alpha(); };
    // The end of a fade switches \"Seen\" on. Reading it switches it off again, so each call tells
    // only of fades that ended since the last one.
    const auto hasFinished = [&] {
        const bool finished = object.Find("Seen")->IsActive();
        object.Find("Seen")->SetActive(false);
        return finished;
    };
    fade.StartFade();
    EXPECT_EQ(alpha(), 0);
    // 15 frames are 0.25 of the 0.5 seconds, hence an alpha of 0.5.
    Frames(15);
    EXPECT_NEAR(alpha(), 0.5, 0.05);
    fade.StartFade();  // starts from the beginning again
    EXPECT_EQ(alpha(), 0);
    Frames(15);
    // 30 frames have passed since the first start, enough for a whole fade, but the fade that was
    // cut off must not report an end.
    EXPECT_FALSE(hasFinished());
    Frames(20);
    EXPECT_EQ(alpha(), 1);
    EXPECT_TRUE(hasFinished());

    fade.StartFade();
    Frames(15);
    // Switching the object off in the middle must leave nothing behind that disturbs the next
    // fade, which begins at 0 again.
    object.SetActive(false);
    Frames(60);
    object.SetActive(true);
    fade.StartFade();
    Frames(10, 0);  // frames in which no time passes
    EXPECT_EQ(alpha(), 0);
    Frames(35);
    EXPECT_EQ(alpha(), 1);
    EXPECT_TRUE(hasFinished());
}

TEST_F(MovingWidgetsTest, AnElementMayLeaveWithItsFade) {
    SceneObject& object = Place(R"({"CanvasGroup": {}, "FadeElement": {"fadeOnEnable": true, "fadeDelay": 0.5,
        "disableUponCompletion": true}})");
    // The second round shows that the alpha, left at 0 by the first, is back at 1 when the object
    // is enabled. After 20 frames, a third of a second, the delay of 0.5 still holds the fade
    // back; after 40 it is over.
    for (int i = 0; i < 2; ++i) {
        object.SetActive(true);
        Frames(20);
        EXPECT_EQ(object.Get<Engine::CanvasGroup>()->Alpha(), 1);
        Frames(20);
        EXPECT_FALSE(object.IsActive());
        EXPECT_EQ(object.Get<Engine::CanvasGroup>()->Alpha(), 0);
    }
}

// ---- Values ----

TEST_F(MovingWidgetsTest, AValueEndsExactlyAtItsGoalAndTellsItsTarget) {
    Write("animators", R"({"states": {"Idle": {}, "OnStart": {}, "OnComplete": {}}})", "Meter");
    SceneObject& meter = Place(R"({"Animator": "Meter"})");
    AnimFloat value;
    value.target = &meter;
    value.duration = 2;
    value.goal = 10;
    value.StartLerp();
    EXPECT_EQ(meter.Get<Engine::Animator>()->StateName(), "OnStart");
    // The value is no component, so the frames do not move it; Update has to be called by hand
    // after each.
    const auto step = [&](int frames) {
        while (frames-- > 0) Frames(1), value.Update();
        return value.value;
    };
    EXPECT_NEAR(step(60), 5, 0.01);
    // 60 + 62 frames are just over the 2 seconds, and the value must stop at 10 without
    // overshooting.
    EXPECT_EQ(step(62), 10);
    EXPECT_FALSE(value.inTransition);
    EXPECT_EQ(meter.Get<Engine::Animator>()->StateName(), "OnComplete");

    value.Invert();
    value.StartLerp();
    EXPECT_EQ(value.value, 10);
    // Now it runs from 10 down to 0: 33 frames are 0.55 seconds, so 10 - 10 * 0.55 / 2 = 7.25.
    EXPECT_NEAR(step(33), 7.25, 0.01);
    EXPECT_EQ(value.LongValue(), 7);
    value.value = -2.9f;
    // The fraction is cut off towards zero, so -2.9 gives -2 and not -3.
    EXPECT_EQ(value.LongValue(), -2);

    // A goal of 0 equals the start, and a goal of 3 comes with a duration of 0. Either way a
    // single Update must arrive.
    for (const float goal : {0.f, 3.f}) {  // no distance, or no time
        value.start = 0, value.goal = goal, value.duration = goal == 0 ? 1 : 0;
        value.StartLerp();
        value.Update();
        EXPECT_EQ(value.value, goal);
        EXPECT_FALSE(value.inTransition);
    }
}

TEST_F(MovingWidgetsTest, AColorGoesAllTheWay) {
    AnimColor color;
    EXPECT_EQ(color.value, Color());
    // Red has only 1 to go while green has 200, so being close in one channel must not count as
    // having arrived.
    color.start = {100, 0, 0, 0};
    color.goal = {101, 200, 0, 0};
    color.duration = 1;
    color.StartLerp();
    Frames(30);
    // One Update after 30 frames is enough to reach the middle, since progress follows the time
    // passed and not the number of calls.
    color.Update();
    EXPECT_NEAR(color.value.g, 100, 1);
    Frames(31);
    color.Update();
    EXPECT_EQ(color.value, color.goal);
}

// ---- Decorations ----

TEST_F(MovingWidgetsTest, AGlowCrossesAButtonAndSparklesFollowEachOther) {
    SceneObject& button = Place(R"({"size": [200, 80], "ButtonEffects": {
            "SlidingPanel": "Panel", "SlidingGlow": "Glow", "SlidingDuration": 1, "Sparkles": ["One", "Two"],
            "SparkleDuration": 0.4, "SparkleDelay": 0.2, "SparkleRotation": 90},
        "children": {"Panel": {"size": [200, 80]}, "Glow": {"size": [40, 80], "Image": "coin"},
                     "One": {"Image": "coin"}, "Two": {"Image": "coin"}}})");
    auto& effects = *button.Get<ButtonEffects>();
    const SceneObject &glow = *button.Find("Glow"), &one = *button.Find("One"), &two = *button.Find("Two");
    EXPECT_FALSE(glow.IsActive());
    effects.Animate();
    Frames(2);
    // The glow starts just outside the panel: half of 200 plus half of 40 is 120 to the left. It
    // ends as far to the right after 60 frames.
    EXPECT_NEAR(glow.place.position.x, -120, 8);
    Frames(11);
    // A sparkle lasts 24 frames and is largest in the middle. The second starts 12 frames after
    // the first, so at frame 13 one is full while the other begins, and at frame 25 the first is
    // gone and the second is full.
    EXPECT_NEAR(one.place.scale.x, 1, 0.1);
    EXPECT_NEAR(two.place.scale.x, 0, 0.1);
    Frames(12);
    EXPECT_NEAR(one.place.scale.x, 0, 0.1);
    EXPECT_NEAR(two.place.scale.x, 1, 0.1);
    Frames(6);
    EXPECT_NEAR(glow.place.position.x, 0, 8);
    EXPECT_NEAR(glow.Get<Image>()->Alpha(), 1, 0.1);
    Frames(31);
    EXPECT_NEAR(glow.place.position.x, 120, 0.1);
    EXPECT_EQ(glow.Get<Image>()->Alpha(), 0);

    effects.Animate();
    Frames(20);
    // Switching the button off ends a running animation for good; the parts must be hidden when it
    // comes back.
    button.SetActive(false);
    button.SetActive(true);
    Frames(10);
    EXPECT_FALSE(glow.IsActive());
    EXPECT_FALSE(one.IsActive());
}

TEST_F(MovingWidgetsTest, ACollectFlashesAndFades) {
    SceneObject& button = Place(R"({"CanvasGroup": {}, "AnimateCollectionMax": {
            "CollectionTimeText": "Time", "WhiteButtonImage": "White", "ScaleTextL": 2, "WhiteOutDuration": 0.5,
            "TimeBeforeFade": 0.5, "FadeDuration": 1},
        "children": {"Time": {"Label": {"text": "0:00", "style": "Button"}}, "White": {"Image": "coin"}}})");
    auto& animation = *button.Get<AnimateCollectionMax>();
    // Animate only makes the routine; the component has to run it.
    animation.StartRoutine(animation.Animate());
    // The flash takes 30 frames and the pause before the fade another 30, so the fade runs from
    // frame 60 to 120. The checks fall at frames 32, 92 and 132: after the flash, about halfway
    // through the fade and after it.
    Frames(32);
    EXPECT_EQ(button.Find("White")->Get<Image>()->Alpha(), 1);
    EXPECT_EQ(button.Find("Time")->place.scale.x, 2);
    Frames(60);
    EXPECT_NEAR(button.Get<Engine::CanvasGroup>()->Alpha(), 0.5, 0.05);
    EXPECT_NEAR(button.Find("Time")->place.scale.x, 1.5, 0.05);
    Frames(40);
    EXPECT_EQ(button.Get<Engine::CanvasGroup>()->Alpha(), 0);
}

TEST_F(MovingWidgetsTest, ABoltGrowsSwingsAndGoes) {
    SceneObject& object = Place(R"({"children": {
        "From": {"move": [-100, 0]}, "To": {"move": [100, 0]}, "Middle": {},
        "Bolt": {"LineRenderer": {"widthMultiplier": 8}, "LineRendererEffect": {
            "startPosition": "From", "targetPosition": "To", "segments": "Middle", "segmentAnimation": "Sine",
            "animationAxis": "y", "animationSpeed": 10, "effectTime": 2, "onStartAnimation": "Width",
            "startParticleEffect": "@Lantern"}}}})");
    const auto& line = *object.Find("Bolt")->Get<Engine::LineRenderer>();
    EXPECT_EQ(line.WidthMultiplier(), 0);
    Frames(20);
    ASSERT_EQ(line.Positions().size(), 3);
    // The sine moves the middle point along y, while the last point stays on its target.
    EXPECT_GT(std::abs(line.Positions()[1].y), 5);
    EXPECT_EQ(line.Positions()[2], (Vector{100, 0}));
    Frames(15);
    EXPECT_EQ(line.WidthMultiplier(), 8);
    // The particle effect was created under the object where the bolt starts, and it must go when
    // the bolt is switched off.
    EXPECT_EQ(object.Find("From")->Children().size(), 1);
    Frames(120);
    EXPECT_EQ(line.WidthMultiplier(), 0);

    object.SetActive(false);
    Frames(1);
    EXPECT_TRUE(object.Find("From")->Children().empty());
}

// ---- Flying coins ----

class CoinFlightTest : public Engine::ScreenTest {
protected:
    // The counters are fed by the protocol object, which the tests pass to each launch.
    CoinFlightTest() {
        _protocol->particleEmitted = [this](const ParticleAnimationResult&) { ++_emitted; };
        _protocol->particleFinished = [this](const ParticleAnimationResult& coin) {
            ++_landed;
            _wasLast = coin.particleIndex + 1 == coin.numberOfParticles;
        };
    }

    SceneObject& _object = Place(R"({"children": {
        "Win": {"move": [-200, 0], "size": [40, 40]}, "Counter": {"move": [200, 100]}, "Sky": {},
        "Coin": {"Image": "coin", "off": true}, "Flight": {"ParticleEarnAnimation": {
            "particle": "Coin", "ParentView": "Sky", "startView": "Win", "targetView": "Counter",
            "maxParticles": 4, "emissionDuration": 0.3, "flightDuration": 1, "EndingAlpha": 0.5,
            "EndingScale": [2, 2], "LifetimeRotationDegrees": 90}}}})");
    // Members are initialised in the order of their declaration, so the scene has to stand above
    // this reference into it.
    ParticleEarnAnimation& _flight = *_object.Find("Flight")->Get<ParticleEarnAnimation>();
    const std::shared_ptr<ParticleEarnAnimationProtocol> _protocol =
        std::make_shared<ParticleEarnAnimationProtocol>();
    int _emitted = 0, _landed = 0;
    bool _wasLast = false;
};

TEST_F(CoinFlightTest, EachCoinIsReportedOnceAndUsedAgain) {
    for (int i = 0; i < 2; ++i) {
        _flight.AnimateParticles(4, _protocol);
        // The last coin starts after 0.3 seconds and flies for 1, which makes 1.3.
        EXPECT_NEAR(_flight.timeRemaining(), 1.3, 0.01);
        Frames(11);
        // Coins start 0.1 seconds apart, so after 11 frames, 0.18 seconds, two have left.
        EXPECT_EQ(_emitted, 2);
        EXPECT_EQ(_landed, 0);
        Frames(75);
        // Exchanging sets the counters back to 0, so the second round, which flies the same coins
        // again, is counted on its own.
        EXPECT_EQ(std::exchange(_emitted, 0), 4);
        EXPECT_EQ(std::exchange(_landed, 0), 4);
        EXPECT_TRUE(_wasLast);
        EXPECT_FALSE(_flight.IsAnimatingParticles());
    }
    _flight.AnimateParticles(9, _protocol);  // more coins than there are
    Frames(90);
    EXPECT_EQ(std::exchange(_landed, 0), 4);
    _flight.AnimateParticles(0, _protocol);
    EXPECT_EQ(_flight.timeRemaining(), 0);
}

TEST_F(CoinFlightTest, ACoinFliesFromTheWinToTheCounter) {
    // The coins are already there under their parent view before anything is launched.
    const SceneObject& coin = *_object.Find("Sky")->Children().front();
    _flight.AnimateParticles(1, _protocol);
    Frames(2);
    EXPECT_NEAR(coin.WorldPosition().x, -200, 15);
    Frames(30);
    // Halfway through, every property is halfway too: x between -200 and 200, 45 of 90 degrees,
    // scale 1.5 between 1 and 2, alpha 0.75 between 1 and 0.5.
    EXPECT_NEAR(coin.WorldPosition().x, 0, 15);
    EXPECT_NEAR(coin.place.turn, 45, 4);
    EXPECT_NEAR(coin.place.scale.x, 1.5, 0.05);
    EXPECT_NEAR(coin.Get<Image>()->Alpha(), 0.75, 0.03);

    _flight.StopAnimating();
    EXPECT_FALSE(_flight.IsAnimatingParticles());
    // Stopping puts the coin at its target at once and resets its scale; the landing still counts.
    EXPECT_EQ(coin.WorldPosition(), (Vector{200, 100}));
    EXPECT_EQ(coin.place.scale, (Vector{1, 1}));
    Frames(1);
    EXPECT_EQ(_landed, 1);

    _object.Find("Counter")->SetPosition({-200, 0});  // the coin starts and lands at the same place
    _flight.AnimateParticles(1, _protocol);
    Frames(2);
    // With no distance to cover, the coin lands within two frames instead of taking its full
    // second.
    EXPECT_EQ(_landed, 2);
}

// ---- Names and countdowns ----

TEST_F(MovingWidgetsTest, ALongNameSwingsInItsBoxAndAShortOneStaysPut) {
    SceneObject& row = Place(R"({"HorizontalTextfieldMarquee": {
            "playerNameRect": "Box", "playerNameTextfield": "Name", "timeBetweenCycles": 1, "textScrollSpeed": 200},
        "children": {"Box": {"size": [150, 40], "children": {
            "Name": {"size": [150, 40], "Label": {"text": "Ann", "style": "Button", "wrap": false}}}}}})");
    SceneObject& name = *row.Find("Box/Name");
    float least = 0, most = 0;
    const auto watch = [&](int frames) {
        least = most = 0;
        while (frames-- > 0) {
            Frames(1);
            least = std::min(least, name.place.position.x), most = std::max(most, name.place.position.x);
        }
    };
    watch(200);
    EXPECT_EQ(least, 0);
    name.Get<Engine::Label>()->SetText("Commander Annabel");
    // The name goes 25 beyond the point where its end meets the edge of the box. A name 250 wide
    // would reach (250 - 150) / 2 + 25 = 75 to either side.
    const float reach = (name.Get<Engine::Label>()->PreferredWidth() - 150) / 2 + 25;
    // 600 frames are ten seconds, time for both ends and the pause of a second between them.
    watch(600);
    EXPECT_NEAR(least, -reach, 0.01);
    EXPECT_NEAR(most, reach, 0.01);
    row.SetActive(false);
    EXPECT_EQ(name.place.position.x, 0);
}

TEST_F(MovingWidgetsTest, ACountdownCallsBackOnceAndMayBeginAgainThere) {
    SceneObject& object = Place(R"({"CountdownTimer": {"countdownTimerText": "Left"},
        "children": {"Left": {"Label": {"style": "Button"}}}})");
    auto& timer = *object.Get<CountdownTimer>();
    const auto shown = [&] { return object.Find("Left")->Get<Engine::Label>()->Text(); };
    const auto at = [](int seconds) { return Engine::Instant(std::chrono::seconds(seconds)); };
    const auto wait = [&](int until) {
        Engine::HoldClock(at(until));
        Frames(3, 0);
    };
    ServerDateTime::Instance().SetOffset(Engine::Now());
    Engine::HoldClock(at(0));
    std::string heard;
    // The callback starts a new countdown while the old one is still reporting its end; that must
    // neither drop the new one nor call the first again.
    timer.SetCountdownTime(at(93784), [&] {
        heard += "first ";
        timer.SetCountdownTime(at(100'000), [&] { heard += "second "; });
    });
    // The same end time with another callback adds to the first instead of replacing it, so both
    // are heard.
    timer.SetCountdownTime(at(93784), 7, [&](int index) { heard += std::to_string(index) + ' '; });
    wait(0);
    // 93784 = 86400 + 2 * 3600 + 3 * 60 + 4.
    EXPECT_EQ(shown(), "1D:2H:3M:4S");
    wait(93785);
    EXPECT_EQ(heard, "first 7 ");
    // The countdown begun in the callback is now shown: 100,000 - 93,785 = 6215 seconds.
    EXPECT_EQ(shown(), "1H:43M:35S");
    wait(100'001);
    wait(200'000);
    EXPECT_EQ(heard, "first 7 second ");
    EXPECT_EQ(shown(), "");
    // The held clock is shared, so it would stand still for later tests as well.
    Engine::ReleaseClock();
}

// ---- Components that scenes connect ----

TEST_F(MovingWidgetsTest, ScenesMakeAndDestroyObjectsThemselves) {
    Write("animators", R"({"states": {
        "Opening": {"SimpleStateMachineBehavior": {}, "clip": {"x": [[0, 0], [0.2, 10]]}, "to": {"Open": "end"}},
        "Open": {}}})",
          "Chest");
    SceneObject& object = Place(R"({"children": {
        "Chest": {"Animator": "Chest", "TimelineCompletedPlaying": {"director": "Chest", "finishedPlaying": [
            "Chest.Create", {"Chest.DestroySceneObject": "Lid"}]},
            "CreateObject": {"objectToCreate": "@Lantern", "parentToInstantiateTo": "Chest"}, "DestroyObject": {}},
        "Lid": {}}})");
    // The clip lasts 0.2 seconds, or 12 frames: after 5 the lid is still there, after 25 the end
    // has been reported.
    Frames(5);
    EXPECT_TRUE(object.Find("Lid"));
    Frames(20);
    EXPECT_FALSE(object.Find("Lid"));
    EXPECT_EQ(object.Find("Chest")->Children().size(), 1);
}

// ---- Routines without an object of their own ----

Engine::Routine Wait(int frames, bool throws) {
    while (frames-- > 0) co_await Engine::NextFrame();
    if (throws) throw std::runtime_error("it has failed");
}

TEST_F(MovingWidgetsTest, ARunnerGoesWithItsRoutine) {
    const auto runners = [] { return Engine::TheWorld().FindComponents<RoutineRunner>().size(); };
    // Each runner lives as long as its routine: the short one is gone after a frame, the failing
    // one after 7 and the long one after 12. An exception ends its own runner and leaves the
    // others running.
    RoutineRunner::RunRoutine(Wait(0, false), false, "Short");
    RoutineRunner::RunRoutine(Wait(10, false), true, "Long");
    RoutineRunner::RunRoutine(Wait(5, true), false, "Failing");
    Frames(1);
    EXPECT_EQ(runners(), 2);
    Frames(6);
    EXPECT_EQ(runners(), 1);
    Frames(5);
    EXPECT_EQ(runners(), 0);
}

}  // namespace
}  // namespace Slots
