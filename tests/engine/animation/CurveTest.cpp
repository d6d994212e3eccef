/*
 * Parses small JSON texts into curves and checks the values they give at chosen times. Read goes
 * through the Value reader and lets its exceptions out, which the refusal test relies on. Curves
 * built directly in code are compared exactly at their keys, parsed ones within float tolerance.
 */
#include "engine/animation/Curve.h"

#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "engine/object/Value.h"

namespace Engine {
namespace {

Curve Read(const char* text) {
    Curve curve;
    Reading reading;
    Value<Curve>::Read(curve, boost::json::parse(text), reading);
    return curve;
}

TEST(CurveTest, TakesTheShapesThatContentNames) {
    // A key's shape governs the stretch that leads to it: at 2 the third key's "in" is half done,
    // 0.5 squared is 0.25, so the value has fallen from 1 to 0.75. Of two keys at one time the
    // later wins. With keys from 1 to 3, a loop takes 4 back to 2, yet 3 itself keeps the end
    // value.
    const std::tuple<const char*, float, float> cases[] = {
        {"0.5", -3, 0.5f},
        {"0.5", 8, 0.5f},
        {R"("smooth")", 0.25f, 0.15625f},
        {R"("linear")", 0.25f, 0.25f},
        {R"("in")", 0.25f, 0.0625f},
        {R"("out")", 0.25f, 0.4375f},
        {R"("hold")", 0.99f, 0},
        {R"("hold")", 1, 1},
        {"[[0, 2], [4, 6]]", 2, 4},
        {R"([[0, 0], [1, 1, "linear"], [3, 0, "in"]])", 2, 0.75f},
        {R"([[0, 0], [1, 5], [1, 7], [2, 7]])", 1, 7},
        {"[[0, 0, 0, 2], [1, 0, -2]]", 0.5f, 0.5f},
        {R"({"keys": [[1, 0], [3, 2, "linear"]], "after": "loop"})", 4, 1},
        {R"({"keys": [[1, 0], [3, 2, "linear"]], "after": "loop"})", 3, 2},
        {R"({"keys": [[1, 0], [3, 2, "linear"]], "after": "pingPong"})", 3.5f, 1.5f},
        {R"({"keys": [[1, 0], [3, 2, "linear"]], "after": "pingPong"})", 5.5f, 0.5f},
        {R"({"keys": [[1, 0], [3, 2, "linear"]], "before": "loop"})", 0.5f, 1.5f},
        {R"({"keys": [[1, 0], [3, 2, "linear"]], "before": "loop"})", 9, 2},
    };
    for (const auto& [text, time, value] : cases)
        EXPECT_FLOAT_EQ(Read(text).Evaluate(time), value) << text << " at " << time;
}

// Presentations end when their curve has reached 1, so it must not stay slightly below.
TEST(CurveTest, HasExactlyTheKeysValueAtAKey) {
    const Curve curve{{0.1f, 0.3f}, {0.7f, 1.1f}, {1.3f, 1}};
    EXPECT_EQ(curve.Evaluate(0.7f), 1.1f);
    EXPECT_EQ(curve.Evaluate(1.3f), 1);
    EXPECT_EQ(curve.Evaluate(99), 1);
    EXPECT_EQ(curve.KeyCount(), 3u);
    EXPECT_EQ(curve.Length(), 1.3f);
    EXPECT_EQ(Curve().Evaluate(1), 0);
    // Times and values alternate here: from 1 at time 0 to 3 at time 2, so 0.5 gives 1.5.
    EXPECT_EQ(Curve::Linear(0, 1, 2, 3).Evaluate(0.5f), 1.5f);
}

TEST(CurveTest, RefusesWhatIsNoCurve) {
    for (const char* text : {R"("fast")", "[[0, 0], [1]]", R"([[0, 0], [1, 1, "fast"]])", "[[1, 0], [0, 1]]",
                             R"({"keys": [[0, 0]], "after": "stop"})", R"({"kyes": [[0, 0]]})", "true"})
        EXPECT_ANY_THROW(Read(text)) << text;
}

}  // namespace
}  // namespace Engine
