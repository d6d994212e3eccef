/*
 * Checks which symbols light up together when wins are counted by symbol instead of by line. The
 * fixture builds a small machine, puts a known window on its reels and listens to six visible
 * symbols, whose events keep one shared set of lit cells up to date. Each test starts the payline
 * cycle, lets frames pass and compares that set. BuildWays must run before anything uses the
 * payline manager.
 */
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/PaylineManager.h"
#include "tests/game/slot/SmallMachineTest.h"

using namespace Engine;

namespace Slots {
namespace {

// The first three reels show "x" above "S", but the middle one has the wild "W" instead of "x".
class AllWaysTest : public SmallMachineTest {
protected:
    // The extra fields land inside the still open "allWaysConfig" object, so a non-empty argument
    // has to begin with a comma. The closing brace is added here.
    void BuildWays(const std::string& moreConfig = {}) {
        Write("templates", R"({"PaylineIndicator": {}})", "Cell");
        Write("templates", R"({"PaylineControllerAllways": {}})", "PaylineController");
        Build(R"("allWaysConfig": {"symbolsToAnimateEachPayline": "W", "paylineIndicator": "@Cell")" +
              moreConfig + "}");
        paylines = game->PaylineManager();
        paylines->Initialize(game->Config()->ReelWindowConfig()->ReelLayouts(), nullptr, 0.5f);
        paylines->SetCycleTime(0.5f);
        // Each inner list is one reel. Its second and third entries are what the ways call rows 0
        // and 1, so the middle reel has "W" in row 0.
        game->ReelManager()->ApplyReelWindow({{"x", "x", "S", "x"},
                                              {"x", "W", "S", "x"},
                                              {"x", "x", "S", "x"},
                                              {"x", "x", "x", "x"},
                                              {"x", "x", "x", "x"}},
                                             {0, 0, 0, 0, 0});
        const auto& reels = game->ReelManager()->Children();
        for (int reel = 0; reel < 3; ++reel)
            for (int row = 0; row < 2; ++row) {
                Symbol* symbol = reels[std::size_t(reel)]->VisibleSymbols()[std::size_t(row)];
                // Reel 1, row 1 becomes "1b". The listeners copy the name because it ends with
                // this pass of the loop.
                const std::string cell = std::to_string(reel) + (row ? "b" : "a");
                symbol->ActiveAwarding.Add(symbol, [this, cell] { shining.insert(cell); });
                symbol->InactiveAwarding.Add(symbol, [this, cell] { shining.erase(cell); });
                symbol->Resetting.Add(symbol, [this, cell] { shining.erase(cell); });
            }
    }

    // Entry i of both lists belongs to reel i: rows {1, 0, 1} mean the cells 0b, 1a and 2b.
    static std::shared_ptr<SpinModel::PaylineResult> Way(std::vector<SpinModel::Int32> rows,
                                                         std::vector<SpinModel::Text> symbols) {
        auto way = std::make_shared<SpinModel::PaylineResult>();
        way->Payline = std::move(rows);
        way->PaylineSymbols = std::move(symbols);
        return way;
    }
    // One way of "x" and two of "S". The wild belongs to both symbols.
    const PaylineManager::PaylineResultList ways{
        {Way({0, 0, 0}, {"x", "W", "x"}), Way({1, 0, 1}, {"S", "W", "S"}), Way({1, 1, 1}, {"S", "S", "S"})}};

    using Cells = std::set<std::string>;
    Cells shining;
    PaylineManager* paylines = nullptr;
};

// The two "S" ways are merged into one step: {0b, 1a, 2b} and {0b, 1b, 2b} give four cells. A step
// lasts 0.5 s, or 30 frames.
TEST_F(AllWaysTest, ShowsAllThatOneSymbolHasWonTogether) {
    BuildWays();
    paylines->PlayPaylineCycle(ways);
    Frames(2);
    EXPECT_EQ(shining, (Cells{"0a", "1a", "2a"}));
    Frames(30);
    EXPECT_EQ(shining, (Cells{"0b", "1a", "1b", "2b"}));
    Frames(30);
    EXPECT_EQ(shining, (Cells{"0a", "1a", "2a"})) << "and again";
    paylines->StopPaylineCycle();
    Frames(60);
    EXPECT_EQ(shining, Cells());

    // With this type there are no steps per symbol: the cells of all three ways shine at once.
    paylines->SetPaylineAnimType(PaylineManager::PaylineAnimationType::AutoSpin);
    paylines->PlayPaylineCycle(ways);
    Frames(2);
    EXPECT_EQ(shining, (Cells{"0a", "0b", "1a", "1b", "2a", "2b"}));
}

TEST_F(AllWaysTest, SomeSymbolsShineBesideEveryOther) {
    BuildWays(R"(, "independentAnimatingPaylineSymbols": "W")");
    paylines->PlayPaylineCycle(ways);
    std::vector<Cells> seen;
    // The first sample is taken after 2 frames and later ones 30 frames apart, so each falls early
    // in its own step.
    for (Frames(2); seen.size() < 3; Frames(30)) seen.push_back(shining);
    // "W" gets a step of its own first, yet still shines in the steps of "x" and "S".
    EXPECT_EQ(seen, (std::vector<Cells>{{"1a"}, {"0a", "1a", "2a"}, {"0b", "1a", "1b", "2b"}}));
}

}  // namespace
}  // namespace Slots
