/*
 * Checks the data behind the reels without spinning them: positions on a strip, the log text of a
 * machine's bets, pay data of symbols, the repository of math models and the choice of stacked
 * symbols. Most of it needs no scene, so plain tests are enough; only the stacks build a reel,
 * because their generator works for one. The repository is static and shared by the whole process,
 * so its fixture resets it before each test.
 */
#include "engine/object/Clock.h"
#include "game/core/Errors.h"
#include "game/reels/MachineConfigMessage.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/symbols/SymbolMathData.h"
#include "game/spin_service/model/WeightedValues.h"
#include "tests/game/reels/ReelsTest.h"

namespace Slots {
namespace {

using Strings = std::vector<std::string>;

// An index wraps in both directions: -13 on 12 entries is two turns back from 11 and gives 11, and
// 20,000,001 on 20 entries gives 1. An empty strip answers 0, where a plain remainder would divide
// by zero.
TEST(ReelStripLocation, IsACircle) {
    const struct {
        std::int64_t index;
        std::uint32_t length, expected;
    } cases[] = {{0, 12, 0},    {11, 12, 11},        {12, 12, 0}, {-1, 12, 11},
                 {-13, 12, 11}, {20'000'001, 20, 1}, {5, 0, 0}};
    for (const auto& [index, length, expected] : cases)
        EXPECT_EQ(ReelStripLocation(index, length).CurrentIndex(), expected) << index << " of " << length;

    ReelStripLocation location(11, 12);
    EXPECT_EQ(location.MoveIndexForward(), 0u);
    EXPECT_EQ(location.MoveIndexBackwards(), 11u);
    EXPECT_EQ(ReelStripLocation::AtEnd(12).CurrentIndex(), 11u);
    for (int i = 0; i < 50; ++i) EXPECT_LT(ReelStripLocation::AtRandom(3).CurrentIndex(), 3u);
}

TEST(MachineConfigMessage, CanBeLogged) {
    EXPECT_EQ((MachineConfigMessage{{20, 40}, true}.ToString()),
              R"({"AvailableBets":[20,40],"IsProgressive":true})");
}

// The evaluation type is recognized whatever its case, and an unknown one throws. A count without
// an entry of its own gives null and not the nearest lower entry: five symbols do not pay what
// four pay.
TEST(SymbolMathData, KnowsWhatACountPays) {
    const SymbolMathData data{"A", "wILD", 2, {{3, 10}, {4, 50}}};
    EXPECT_EQ(data.EvaluationType(), SymbolEvaluationType::Wild);
    EXPECT_EQ(data.GetPayData(4)->value, 50u);
    EXPECT_EQ(data.GetPayData(5), nullptr);
    EXPECT_THROW((SymbolMathData{"A", "odd", 1, {}}.EvaluationType()), ArgumentError);
}

// ---- Math models ----

class MathModelRepositoryTest : public testing::Test {
protected:
    // Runs before each test, because GoogleTest creates a new fixture object every time. Without
    // the reset, models of an earlier test would still be found, and old log lines would spoil the
    // comparisons of the whole list.
    MathModelRepositoryTest() {
        MathModelRepository::Reset();
        Engine::LoggedProblems().clear();
    }
    // The symbol details are always present, even if they are empty, and each symbol gets a detail
    // object of its own.
    static std::shared_ptr<SpinModel::MathModel> Model(const std::string& id, const Strings& symbols = {}) {
        auto model = std::make_shared<SpinModel::MathModel>();
        model->Id = id;
        model->SymbolDetails.emplace();
        for (const std::string& symbol : symbols)
            (*model->SymbolDetails)[symbol] = std::make_shared<SpinModel::SymbolDetail>();
        return model;
    }
};

TEST_F(MathModelRepositoryTest, FindsModelsByMachineAndName) {
    const auto base = Model("Quay.Base.1", {"Wild", "pic1"}), free = Model("Quay.FreeSpins.1");
    MathModelRepository::AddMathModel("Quay", "Quay.Base.1", base);
    MathModelRepository::AddMathModel("Quay", "Quay.FreeSpins.1", free);
    // The name is taken already, so the first model stays; the lookups below must still find
    // `base`.
    MathModelRepository::AddMathModel("Quay", "Quay.Base.1", Model("another"));
    // The copy shares the models, as the loop below compares pointers. Cloning a machine that is
    // not known adds nothing and logs nothing.
    MathModelRepository::CloneMachineMathModels("Quay", "Copy");
    MathModelRepository::CloneMachineMathModels("Nowhere", "Copy");

    for (const char* machine : {"Quay", "Copy"}) {
        EXPECT_EQ(MathModelRepository::GetBaseGameMathModel(machine), base);
        EXPECT_EQ(MathModelRepository::GetMathModel(machine, "Quay.FreeSpins.1"), free);
        EXPECT_EQ(MathModelRepository::GetMathModelByIdSubstring(machine, "FreeSpins"), free);
        // Unlike the symbol names, the part of an id is compared with its case, and a miss here is
        // not logged.
        EXPECT_EQ(MathModelRepository::GetMathModelByIdSubstring(machine, "freespins"), nullptr);
    }
    EXPECT_TRUE(base->SymbolDetails->Find("WILD") && base->SymbolDetails->Find("PIC1"));
    EXPECT_EQ(Engine::LoggedProblems(), Strings());

    // A miss by full name or by machine also returns null, but leaves an error in the log.
    EXPECT_EQ(MathModelRepository::GetMathModel("Quay", "x"), nullptr);
    EXPECT_EQ(MathModelRepository::GetBaseGameMathModel("Nowhere"), nullptr);
    EXPECT_EQ(Engine::LoggedProblems(), Strings({"error:  MathModel not found for machine Quay under name x",
                                                 "error: No math models loaded for machine: Nowhere"}));
}

TEST_F(MathModelRepositoryTest, RefusesSymbolsThatDifferInCaseAlone) {
    EXPECT_THROW(MathModelRepository::AddMathModel("Quay", "x", Model("x", {"Wild", "WILD"})), ArgumentError);
    // The model must be refused before it is stored, so nothing can be found after the exception.
    EXPECT_EQ(MathModelRepository::GetMathModelByIdSubstring("Quay", "x"), nullptr);
}

// ---- Stacks ----

using StackTest = ReelsTest;

// "M" is the placeholder that the generator replaces with a symbol of the pool. It keeps its
// choice while the placeholder repeats, and the other names at the end of each pass end the run,
// so the next pass draws again. Fifty draws from three names make it practically certain that each
// one turns up, provided that they are drawn about equally often.
TEST_F(StackTest, ARunOfOneSymbolIsShownAsOneStack) {
    LegacyReelManager& reels = Build({.reels = 1});
    RandomStackedSymbolReelBufferGenerator generator(*this, *reels.GetReel(0), {{"Q", "Z"}, {"K", "Z"}});
    RandomStackedSymbolReelBufferGenerator::Pool pool;
    for (const char* name : {"A", "B", "C"}) {
        pool.push_back(std::make_shared<SpinModel::WeightedIdentifier>());
        pool.back()->Value = name;
    }
    generator.Initialize(pool, "M");

    std::set<std::string> stacks;
    for (int run = 0; run < 50; ++run) {
        const std::string stack = generator.GetActualSymbolName("M");
        stacks.insert(stack);
        EXPECT_EQ(generator.GetActualSymbolName("M"), stack);
        EXPECT_EQ(generator.GetActualSymbolName("K"), "K");  // the generator uses only the first of its maps
        EXPECT_EQ(generator.GetActualSymbolName("Q"), "Z");
    }
    EXPECT_EQ(stacks, std::set<std::string>({"A", "B", "C"}));
}

}  // namespace
}  // namespace Slots
