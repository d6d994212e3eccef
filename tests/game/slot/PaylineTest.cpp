/*
 * Checks how wins are shown on the reels: which lines and symbols light up, in what order, for how
 * long, and when the callbacks fire. Apart from the test of DominantSymbol, the tests build a
 * small machine with BuildLines, start wins on `paylines`, step the frames by hand and mostly
 * compare the text from Shown(). That text lists the lit cells before the bar and the visible
 * lines after it. A cell's number is twice its reel plus its row, so row 1 of reel 1 is cell 3.
 */
#include "engine/render/LineRenderer.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/paylines/DominantSymbol.h"
#include "game/slot/paylines/PaylineSkittle.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "tests/game/slot/WinsTest.h"

using namespace Engine;

namespace Slots {

namespace {

class PaylineTest : public WinsTest {
protected:
    // Returns what is shown at intervals of a quarter of a second.
    std::vector<std::string> Watch(int quarters) {
        std::vector<std::string> seen;
        // Two frames pass before the first look and 15 after each one, a quarter of a second at 60
        // frames a second. The wait after the last look runs too, so nine looks take 2 + 9 * 15 =
        // 137 frames.
        for (Frames(2); quarters-- > 0; Frames(15)) seen.push_back(Shown());
        return seen;
    }
};

TEST_F(PaylineTest, ShowsAllLinesAndThenOneAfterAnother) {
    BuildLines();
    std::vector<State> states;
    paylines->StateChanged.Add(paylines, [&](State state) { states.push_back(state); });
    paylines->PlayPaylineCycle({{Win(0, 3), Win(2, 4)}});
    EXPECT_EQ(Watch(9),
              (std::vector<std::string>{"| 0 2", "0 2 4 | 0", "0 2 4 | 0", "0 3 4 7 | 2", "0 3 4 7 | 2",
                                        "0 2 4 | 0", "0 2 4 | 0", "0 3 4 7 | 2", "0 3 4 7 | 2"}));
    EXPECT_EQ(completed, 1) << "after the first round";
    EXPECT_EQ(paylines->CurrentState(), State::Looping);

    paylines->StopPaylineCycle();
    // A full second is longer than a line stays on, so a loop that went on after the stop would
    // show itself here.
    Frames(60);
    EXPECT_EQ(Shown(), "|");
    EXPECT_EQ(states, (std::vector{State::FirstCycle, State::Looping, State::Reset, State::Idle}));
}

TEST_F(PaylineTest, AMachinesOwnControllerChangesOnlyWhatIsItsOwn) {
    const struct {
        const char* controller;
        Type type;
        std::vector<std::string> seen;
    } cases[] = {
        {"", Type::FreeSpins, {"0 1 2 3 | 0 1", "0 1 2 3 | 0 1", "0 1 2 3 | 0 1", "0 1 2 3 | 0 1"}},
        {"", Type::FirstCycleOnly, {"0 2 | 0", "0 2 | 0", "1 3 | 1", "1 3 | 1", "0 1 2 3 |"}},
        {"PaylineControllerLines", Type::Normal, {"0 2 | 0", "0 2 | 0", "1 3 | 1", "1 3 | 1", "0 2 | 0"}},
        {"PaylineControllerLines", Type::FreeSpins, {"0 1 2 3 | 0 1", "0 1 2 3 | 0 1", "|"}},
        {"PaylineControllerLines", Type::FirstCycleOnly, {"|"}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.controller) + std::to_string(int(c.type)));
        TheWorld().Reset();
        // The counter belongs to the fixture and not to the world, so without this a case would
        // start with the count of the one before.
        completed = 0;
        BuildLines(c.controller);
        paylines->SetPaylineAnimType(c.type);
        paylines->PlayPaylineCycle({{Win(0, 2), Win(1, 2)}});
        EXPECT_EQ(Watch(int(c.seen.size())), c.seen);
        // Gives a round that is still running time to end. Even the case that shows nothing has to
        // report its completion, exactly once.
        Frames(60);
        EXPECT_EQ(completed, 1);
    }
}

// The steps after a spin wait for these callbacks.
TEST_F(PaylineTest, EachPieceReportsOnceWhateverHappens) {
    for (const char* controller : {"", "PaylineControllerLines"})
        for (const Type type : {Type::Normal, Type::AutoSpin, Type::FreeSpins, Type::FirstCycleOnly})
            for (const bool isStopped : {false, true}) {
                SCOPED_TRACE(std::string(controller) + std::to_string(int(type)) +
                             (isStopped ? " stopped" : ""));
                TheWorld().Reset();
                BuildLines(controller);
                paylines->SetPaylineAnimType(type);
                int shown = 0, cycled = 0;
                const PaylineManager::PaylineResultList wins{{Win(0, 2)}};
                // Both parts of the cycle are started side by side, each with its own counter, so
                // that a lost or doubled report can be traced to one of them.
                game->StartRoutine(paylines->PlayAllPaylinesNormalCo(wins, [&] { ++shown; }));
                game->StartRoutine(paylines->CycleAllPaylinesNormal(wins, [&] { ++cycled; }));
                Frames(3);
                // The stop comes three frames in, long before the parts would end by themselves,
                // and must still lead to both callbacks.
                if (isStopped) paylines->StopPaylineCycle();
                Frames(120);
                EXPECT_EQ(shown, 1);
                EXPECT_EQ(cycled, 1);
                if (isStopped) EXPECT_EQ(Shown(), "|");
            }
}

TEST_F(PaylineTest, ASkipShowsTheRestAtOnce) {
    BuildLines();
    std::vector<int> lines;
    paylines->SinglePaylineCycled.Add(paylines,
                                      [&](const auto& win) { lines.push_back(*win->PaylineIndex); });
    paylines->PlayPaylineCycle({{Win(0, 3), Win(1, 3), Win(2, 3)}});
    // A line stays on for about 30 frames, so after 20 only the first one has been reported.
    Frames(20);
    EXPECT_EQ(lines, (std::vector{0}));
    // Must be set before the cycle ends: with looping on, the lines would start over after the
    // first round and the last check would find them lit.
    paylines->LoopPaylines = false;
    paylines->Skip();
    Frames(2);
    EXPECT_EQ(lines, (std::vector{0, 1, 2}));
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(Shown(), "|");
}

// Even if lines are shown for no time at all, each cycle must take at least a frame.
TEST_F(PaylineTest, LinesWithoutATimeDontHoldTheGame) {
    BuildLines();
    paylines->SetCycleTime(0);
    paylines->PlayPaylineCycle({{Win(0, 3)}});
    Frames(60);
    EXPECT_EQ(completed, 1);
}

TEST_F(PaylineTest, WinsThatTheMachineCannotHaveAreLeftOut) {
    BuildLines();
    auto below = Win(1, 3), nowhere = Win(0, 3);
    (*below->Payline)[2] = 2;
    nowhere->PaylineIndex.reset();
    paylines->SetPaylineAnimType(Type::FreeSpins);
    paylines->PlayPaylineCycle({{Win(3, 3), Win(-1, 3), below, nowhere, Win(1, 3)}});
    Frames(2);
    EXPECT_EQ(Shown(), "1 3 5 | 1");
    EXPECT_EQ(LoggedProblems().size(), 1u);
    Frames(60);
    // The first completion came from the wins above, so the cascade has to add the second.
    paylines->PlayCascadingPaylineCycle({{std::make_shared<SpinModel::CascadingPaylineResult>()}});
    Frames(2);
    EXPECT_EQ(completed, 2) << "a cascade on a machine that has none ends at once";
    EXPECT_EQ(paylines->CurrentState(), State::Idle);
}

TEST_F(PaylineTest, OnlyWinningSymbolsShineAndTheLineBeforeDims) {
    BuildLines();
    std::map<int, std::string> seen;
    // The handlers copy `reel`, a parameter that is gone by the time they run, but refer to
    // `seen`, which collects their marks.
    const auto listen = [&](int reel, int row) {
        Symbol* symbol = game->ReelManager()->GetReel(reel)->VisibleSymbols()[std::size_t(row)];
        symbol->ActiveAwarding.Add(symbol, [&, reel] { seen[reel] += "+"; });
        symbol->InactiveAwarding.Add(symbol, [&, reel] { seen[reel] += "-"; });
        symbol->Resetting.Add(symbol, [&, reel] { seen[reel] += "."; });
    };
    for (int reel = 0; reel < 5; ++reel) listen(reel, 0);
    paylines->SetPaylineAnimType(Type::FirstCycleOnly);
    paylines->PlayPaylineCycle({{Win(0, 3), Win(1, 3)}});
    Frames(45);
    EXPECT_EQ(seen, (std::map<int, std::string>{{0, "-+-"}, {1, "-+-"}, {2, "-+-"}, {3, "-"}, {4, "-"}}));
    paylines->StopPaylineCycle();
    EXPECT_EQ(seen[0], "-+-.");
}

TEST_F(PaylineTest, ALineRunsFromItsMarkerThroughAllItsCells) {
    // The reels stand at x = 0 to 400. The line crosses all five although the win covers three,
    // and an end without a marker lies 10 beyond the outer reel, at -10 or 410. A marker at -500
    // puts three points there instead, -510, -500 and -490, in the order in which the line runs.
    const struct {
        const char *direction, *side;
        std::string cells;
        std::vector<float> x;
    } cases[] = {
        {"LeftToRight", "", "0 2 4 | 0", {-10, 0, 100, 200, 300, 400, 410}},
        {"RightToLeft", "", "4 6 8 | 0", {410, 400, 300, 200, 100, 0, -10}},
        {"LeftToRight", "Left", "0 2 4 | 0", {-510, -500, -490, 0, 100, 200, 300, 400, 410}},
        {"LeftToRight", "Right", "0 2 4 | 0", {-10, 0, 100, 200, 300, 400, 490, 500, 510}},
        {"RightToLeft", "Left", "4 6 8 | 0", {410, 400, 300, 200, 100, 0, -490, -500, -510}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.direction) + c.side);
        TheWorld().Reset();
        Write("templates", R"({"move": [-500, 0], "PaylineSkittle": {"skittleLocation": "Left"}})", "Left");
        Write("templates", R"({"move": [500, 0], "PaylineSkittle": {"skittleLocation": "Right"}})", "Right");
        BuildLines();
        for (int reel = 0; reel < 5; ++reel)
            game->ReelManager()->GetReel(reel)->Host().SetWorldPosition({float(reel) * 100, 0});
        if (*c.side) Content::Place(c.side);
        Frames(2);
        paylines->SetPaylineAnimType(Type::FreeSpins);
        paylines->PlayPaylineCycle({{Win(0, 3, c.direction)}});
        // With FreeSpins the line and its cells are there as soon as the call returns, so no frame
        // has to pass.
        EXPECT_EQ(Shown(), c.cells);
        std::vector<float> x;
        for (const Vector point : canvas->Children()[0]->Get<LineRenderer>()->Positions())
            x.push_back(point.x);
        EXPECT_EQ(x, c.x);
    }
}

TEST_F(PaylineTest, AWildHasTheSoundOfWhatItStandsFor) {
    using Names = std::vector<SpinModel::Text>;
    // The wild and the missing name are passed over, and PIC1 stands before K. If there are only
    // wilds, or no list at all, the answer is the wild itself.
    EXPECT_EQ(DominantSymbol(Names{"WILD", std::nullopt, "PIC1", "K"}), "PIC1");
    EXPECT_EQ(DominantSymbol(Names{"WILD", "WILD"}), "WILD");
    EXPECT_EQ(DominantSymbol(std::nullopt), "WILD");
}

}  // namespace
}  // namespace Slots
