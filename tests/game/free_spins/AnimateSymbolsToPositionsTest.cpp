/*
 * Checks a component that flies symbols to named target positions and brings them back. The
 * fixture places three symbols but only two targets, starts the flight as a coroutine and compares
 * world positions with those recorded before it.
 */
#include "game/free_spins/AnimateSymbolsToPositions.h"

#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Engine::Vector;

class AnimateSymbolsToPositionsTest : public Engine::WorldTest {
protected:
    AnimateSymbolsToPositionsTest()
        : place(Place(R"({
              "AnimateSymbolsToPositions": {"FinalPositions": ["Left", "Right"], "Duration": 0.5, "Curve": "linear"},
              "children": {"Left": {"move": [-100, 0]}, "Right": {"move": [100, 0]},
                           "Reel": {"move": [0, 50], "children": {"A": {"move": [0, 10]}, "B": {}, "C": {}}}}})")) {
    }

    void Start() {
        std::vector<AnimatingSymbol> symbols;
        for (const char* name : {"Reel/A", "Reel/B", "Reel/C"})
            symbols.emplace_back(*place.Find(name), nullptr);
        flight->StartRoutine(flight->Animate(std::move(symbols)));
    }
    std::vector<Vector> Places() const {
        std::vector<Vector> places;
        for (const char* name : {"Reel/A", "Reel/B", "Reel/C"})
            places.push_back(place.Find(name)->WorldPosition());
        return places;
    }

    Engine::SceneObject& place;
    // Initialised from the object above, as are the home positions, so the order of these members
    // matters.
    AnimateSymbolsToPositions* flight = place.Get<AnimateSymbolsToPositions>();
    const std::vector<Vector> home = Places();
};

TEST_F(AnimateSymbolsToPositionsTest, TakesSymbolsAwayAndBack) {
    Start();
    Frames(60);
    EXPECT_EQ(Places(), (std::vector{Vector{-100, 0}, Vector{100, 0}, home[2]})) << "the third has no target";
    // The one problem logged is for the third symbol, which stays where it was.
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);
    flight->Reset(1);
    // Index 7 has no symbol and must change nothing; the call before it sent only the second
    // symbol home.
    flight->Reset(7);
    EXPECT_EQ(Places(), (std::vector{Vector{-100, 0}, home[1], home[2]}));
    flight->Reset();
    EXPECT_EQ(Places(), home);
}

TEST_F(AnimateSymbolsToPositionsTest, WhoIsCalledBackInFlightArrivesFirst) {
    Start();
    Frames(10);
    // Called ten frames into the flight, the reset must not snap the symbols back at once; they
    // are home only after more frames.
    flight->Reset();
    EXPECT_NE(Places(), home);
    Frames(60);
    EXPECT_EQ(Places(), home);
}

}  // namespace
}  // namespace Slots
