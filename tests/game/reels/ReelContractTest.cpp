/*
 * Checks what reels promise to features that extend them: how a layout picks its buffer generator,
 * when a new reel set moves the strips, and what the manager accepts from a reel with the bare
 * minimum of functions. The tests build small machines with ReelsTest::Build and look at the
 * window, the strip positions and the logged problems. Two of the types here stand in for the
 * extensions of a feature: a generator that ignores the strip, and a reel that cannot move.
 */
#include "engine/object/Described.h"
#include "game/reels/BufferGenerators.h"
#include "game/reels/NudgeState.h"
#include "game/reels/ReelStripBufferGenerator.h"
#include "game/reels/ReelStripLocation.h"
#include "tests/game/reels/ReelsTest.h"

namespace Slots {
namespace {

using ReelContractTest = ReelsTest;

// Answers each request with the same name, which no strip of ReelSet contains. A visible Pearl
// therefore proves that this generator was used.
class PearlsOnly : public ReelStripBufferGenerator {
public:
    using ReelStripBufferGenerator::ReelStripBufferGenerator;
    std::string GetActualSymbolName(const std::string&) override { return "Pearl"; }
};
// Links the name that a layout may give to the generator class. It is a global object, so the name
// is known before the first test builds its reels.
const NamesBufferGenerator<PearlsOnly> pearlsOnlyName("PearlsOnly");

// The default shape has 5 reels with 3 visible rows, which makes 15 symbols; the buffer rows are
// not counted. The name is compared with its case, so the second layout gets no Pearl at all.
TEST_F(ReelContractTest, ALayoutNamesItsGeneratorExactly) {
    EXPECT_EQ(Build({.layout = R"(, "bufferGeneratorName": "PearlsOnly")"}).GetVisibleSymbols("Pearl").size(),
              15u);
    EXPECT_TRUE(
        Build({.layout = R"(, "bufferGeneratorName": "pearlsonly")"}).GetVisibleSymbols("Pearl").empty());
}

TEST_F(ReelContractTest, AFeatureCannotBringSymbolsWhereTheLayoutNamesOthers) {
    Build({});
    EXPECT_NO_THROW(RequireReelsToFollowStrips(*this));
    Build({.layout = R"(, "bufferGeneratorName": "PearlsOnly")"});
    EXPECT_THROW(RequireReelsToFollowStrips(*this), std::runtime_error);
}

// The set is compared by content, not by pointer: ReelSet creates a new object with the name and
// strips that Build has already applied, and position 9 survives. A set with other strips puts the
// reel back to position 0.
TEST_F(ReelContractTest, AnEqualReelSetLeavesTheStripsWhereTheyAre) {
    IReelManager& reels = Build({});
    reels.GetReel(0)->ReelStripLocation().SetIndex(9);
    reels.ApplyReelSet(ReelSet("First", 5), false);
    EXPECT_EQ(reels.GetReel(0)->ReelStripLocation().CurrentIndex(), 9u);
    reels.ApplyReelSet(ReelSet("Second", 5), false);
    EXPECT_EQ(reels.GetReel(0)->ReelStripLocation().CurrentIndex(), 0u);
}

// A reel that implements only the pure functions of `IReel`, and has an empty row in its middle.
class FallingReel : public Engine::Component, public IReel {
public:
    Engine::SceneObject& Host() const override { return Component::Host(); }
    std::uint32_t Index() const override { return 0; }
    void SpinStart() override {}
    void AllowedToFinish(std::int32_t, float, float) override {}
    void SpinStop() override {}
    bool CanStopSpinning() const override { return false; }
    void ResetReel() override {}
    std::optional<std::int32_t> UpcomingReelStopIndex() const override { return {}; }
    float CurrentSpinTime() const override { return 0; }
    void SetCurrentSpinTime(float) override {}
    bool IsLocked() const override { return false; }
    void SetIsLocked(bool) override {}
    // The rows include the null one, so whoever walks through them has to check each pointer.
    const std::vector<Engine::Ref<Symbol>>& Symbols() const override { return _rows; }
    std::uint32_t SymbolHeight() const override { return 3; }
    const std::vector<Engine::Vector3>& DefaultSymbolPositions() const override { return _places; }
    void SetReelWindow(const std::vector<std::string>&, std::uint32_t) override {}
    const std::vector<std::string>& ReelStrip() const override { return _strip; }
    void SetReelStrip(std::vector<std::string>) override {}
    Slots::ReelStripLocation& ReelStripLocation() override { return _location; }
    void ResetReelStripLocation(std::uint32_t) override {}

private:
    std::vector<Engine::Ref<Symbol>> _rows{&Symbol::CreateDefault("A"), nullptr, &Symbol::CreateDefault("B")};
    std::vector<Engine::Vector3> _places;
    std::vector<std::string> _strip;
    Slots::ReelStripLocation _location;
};
using Engine::Component;
DESCRIBED(FallingReel, Component);

TEST_F(ReelContractTest, AReelMayHaveEmptyRowsAndNoMotion) {
    IReelManager& reels = Build({.reels = 1});
    // The generated reel has to go first, so that the falling reel is the only one and takes index
    // 0 in the window.
    reels.RemoveChild(reels.GetReel(0));
    auto& reel = reels.Host().AddChild("Falling").Add<FallingReel>();
    reels.AddReel(&reel);

    // A row without a symbol keeps its place as an empty name in the window, but is left out of
    // the list of symbols, which has 2 entries for 3 rows. B is still found at index 2, so indices
    // count empty rows.
    EXPECT_EQ(reels.GetReelWindow(), (ReelWindow{{"A", "", "B"}}));
    EXPECT_EQ(reels.GetVisibleReelWindow(), reels.GetReelWindow());
    EXPECT_EQ(reels.GetVisibleSymbols().size(), 2u);
    EXPECT_EQ(reel.GetAllVisibleSymbolIndices("B"), std::vector{2});
    // FallingReel overrides none of what these calls need, so the defaults of IReel must give a
    // harmless answer.
    EXPECT_FALSE(reel.IsFastStopped());
    EXPECT_EQ(reels.SymbolCountForLargeSymbol(0), 0);
    reels.SetReelsToIgnoreMinSpinTime(true);
}

TEST_F(ReelContractTest, NobodyWaitsForAReelThatCannotBeNudged) {
    IReel& reel = *Build({}).GetReel(0);
    int finished = 0;
    reel.NudgeFinished.Add(this, [&](IReel*) { ++finished; });
    reel.NudgeStart({});
    // The event has to come during NudgeStart itself, since no frame passes here. Without it, a
    // feature that waits for the end of the nudge would wait forever.
    EXPECT_EQ(finished, 1);
    // Taking the list with an exchange also empties it, so the expected problem is not left
    // behind.
    EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}).size(), 1u);
}

}  // namespace
}  // namespace Slots
