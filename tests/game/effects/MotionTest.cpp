#include "engine/object/Clock.h"
#include "game/effects/MoveTransformTo.h"
#include "game/effects/NaturalBounce.h"
#include "game/effects/RotateIcon.h"
#include "game/effects/SimpleBounce.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Engine::SceneObject, Engine::Vector;

// A frame takes an eighth of a second, because such times add up without rounding errors.
class MotionTest : public Engine::WorldTest {
protected:
    static void Frames(int count) { WorldTest::Frames(count, 0.125f); }

    // Returns a value of the object now and in each of the next frames.
    template <class Value>
    static std::vector<float> Follow(int frames, Value value) {
        std::vector<float> values{value()};
        while (--frames > 0) {
            Frames(1);
            values.push_back(value());
        }
        return values;
    }
    using Values = std::vector<float>;
};

TEST_F(MotionTest, BouncesOutAndBack) {
    SceneObject& icon = Place(R"({"SimpleBounce": {"TargetScale": 2, "TotalDuration": 0.5,
        "RiseCurve": [[0, 0], [1, 1, "linear"]], "FallCurve": [[0, 0], [1, 0.9, "linear"]]}})");
    Frames(1);
    auto& bounce = *icon.Get<SimpleBounce>();
    bounce.StartBounce();
    EXPECT_TRUE(bounce.Animating());
    const auto scale = [&] { return icon.place.scale.x; };
    // The second curve ends too early, but the icon returns to its own size.
    EXPECT_EQ(Follow(6, scale), Values({1.5f, 2, 1.55f, 1, 1, 1}));
    EXPECT_FALSE(bounce.Animating());

    // If the bounce is stopped, only its current half is completed.
    bounce.StartBounce();
    bounce.Stop();
    EXPECT_EQ(Follow(4, scale), Values({1.5f, 2, 2, 2}));
}

TEST_F(MotionTest, SpringsThroughTwoSizes) {
    SceneObject& icon = Place(R"({"scale": 1, "NaturalBounce": {
        "Scale1": 3, "ScaleDuration1": 0.125, "Scale2": 0.5, "ScaleDuration2": 0.125, "NormalizeDuration": 0.125}})");
    Frames(1);
    auto& bounce = *icon.Get<NaturalBounce>();
    EXPECT_FLOAT_EQ(bounce.TotalDuration(), 0.375f);
    bounce.StartBounce();
    EXPECT_EQ(Follow(4, [&] { return icon.place.scale.y; }), Values({3, 0.5f, 1, 1}));
}

TEST_F(MotionTest, MovesToItsPlaceAndTellsSo) {
    SceneObject& icon = Place(R"({"move": [100, 0], "MoveTransformTo": {
        "target": [300, 40], "duration": 0.25, "animationCurve": [[0, 0], [1, 1, "linear"]]}})");
    Frames(1);
    int arrived = 0;
    icon.Get<MoveTransformTo>()->BeginMoveTo([&] { ++arrived; });
    EXPECT_EQ(icon.WorldPosition(), Vector(200, 20));
    Frames(1);
    EXPECT_EQ(icon.WorldPosition(), Vector(300, 40));
    EXPECT_EQ(arrived, 0);
    Frames(1);
    EXPECT_EQ(arrived, 1);
}

TEST_F(MotionTest, TurnsAndRocks) {
    SceneObject& icon =
        Place(R"({"children": {"Wheel": {"ContinuousRotation": {"Speed": 90}}, "Icon": {"turn": 10}},
        "RotateIcon": {"Icon": "Icon", "Intervals": 1, "RotationAmount": 8, "Duration": 1,
                       "Curve": [[0, 0], [1, 1, "linear"]]}})");
    Frames(8);
    EXPECT_FLOAT_EQ(icon.Find("Wheel")->place.turn, 90);
    Frames(1);
    icon.Get<RotateIcon>()->StartAnimating();
    EXPECT_EQ(Follow(9, [&] { return icon.Find("Icon")->place.turn; }),
              Values({6, 2, 6, 10, 14, 18, 14, 10, 10}));
}

}  // namespace
}  // namespace Slots
