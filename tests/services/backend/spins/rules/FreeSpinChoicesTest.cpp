/*
 * Checks free spins whose terms the player chooses: either a number of spins with a multiplier, or
 * a symbol that takes the place of a placeholder. Both readers first compare the bonus with the
 * promised choice, then add a part to the run so that the choice takes effect in its free spins.
 * WithChoiceOf builds the machines, and the tests go through the choices at random and by index.
 */
#include <gmock/gmock.h>

#include "services/backend/spins/Rule.h"
#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The choice that the dialog has shown for the index that was sent.
const json::value& PromisedChoice(ReadSpin& spin, std::string_view evaluation) {
    const auto& choice = spin.model.Evaluation(evaluation)->at("choices").at(spin.reader.ChosenIndex());
    const auto& bonus = spin["freeSpinBonusResult"];
    // A choice of a symbol names no multiplier. The bonus must then report 1, not 0.
    spin.Expect(Number(bonus, "spinsAwarded") == Number(choice, "spinsAwarded") &&
                    Number(bonus, "multiplier") == std::max<Coins>(1, Number(choice, "multiplier")),
                "the free spins are not those that were chosen");
    return choice;
}

void JoinChosenMultiplier(ReadSpin& spin, ReadRun& run) {
    const Coins chosen = Number(PromisedChoice(spin, "FreeSpinChoiceEvaluation"), "multiplier");
    // The number is captured by value, because the part is used later, while the free spins are
    // read.
    run.parts.push_back({.order = 1, .show = [chosen](ReadSpin& free) {
                             free.Expect(free.Has("multiplierResult") &&
                                             Number(free["multiplierResult"], "multiplier") == chosen,
                                         "the frame shows another multiplier than was chosen");
                             // The multiplier is set, not multiplied. The bonus already carries
                             // the same number, and a product could count a choice of 4 as 16.
                             free.multiplier = chosen;
                         }});
}
const AddPart readChosenMultiplier({.evaluation = "FreeSpinChoiceEvaluation",
                                    .joinFreeSpins = JoinChosenMultiplier});

constexpr const char* kSymbolChoice = "FreeSpinSymbolReplacementChoiceEvaluation";

void JoinChosenSymbol(ReadSpin& spin, ReadRun& run) {
    // Both symbols are copied, so the part does not depend on references into the starting spin.
    const json::value chosen = PromisedChoice(spin, kSymbolChoice).at("symbol");
    const json::value placeholder = spin.model.Evaluation(kSymbolChoice)->at("symbolToReplace");
    run.parts.push_back({.show = [=](ReadSpin& free) {
        // Faces are compared by pointer, so both symbols are looked up in the free spin's own
        // model and not in that of the starting spin.
        for (auto& rows : free.shown.at)
            std::ranges::replace(rows, free.model.Symbol(placeholder), free.model.Symbol(chosen));
    }});
}
const AddPart readChosenSymbol({.evaluation = kSymbolChoice, .joinFreeSpins = JoinChosenSymbol});

Models WithChoiceOf(const char* record) {
    auto models = WithFreeSpins(SmallModel("FreeSpins", std::vector<std::string>(5, "MYSTERY A K Q Q WILD")));
    // The second reel set shows nothing but the placeholder. A spin on it becomes a window full of
    // the chosen symbol, which makes its payout easy to foretell.
    auto full = SmallModel("FreeSpins", std::vector<std::string>(5, "MYSTERY")).at("reelSets").at(0);
    full.as_object()["name"] = "Full";
    models[1]["reelSets"].as_array().push_back(full);
    // The choice takes the place of the evaluation that would start the free spins at once. What
    // can be chosen stands outside the list of evaluations.
    models[0]["evaluations"].at(1) = {
        {"$type", "ChoiceInitiationEvaluation"}, {"triggerSymbolType", "scatter"}, {"triggerSymbolCount", 3}};
    models[0]["choiceEvaluation"] = json::parse(record);
    models[0]["choiceEvaluation"].as_object()["mathModelIdToSpin"] = "Small.FreeSpins.1";
    return models;
}

TEST(FreeSpinChoiceRule, PaysEachChoiceItsMultiplierOnce) {
    const Models models = WithChoiceOf(R"({"$type": "FreeSpinChoiceEvaluation", "choices": [
        {"spinsAwarded": 6, "multiplier": 2}, {"spinsAwarded": 3, "multiplier": 4}]})");
    ExpectShownIsPaid(models, 200);
    ExpectPartsAddUp(SlotMachine(models), 5'000);
}

TEST(SymbolChoiceRule, SpinsTheReelSetsByTheWeightsOfTheChoice) {
    Models models = WithChoiceOf(R"({"$type": "FreeSpinSymbolReplacementChoiceEvaluation",
        "symbolToReplace": "MYSTERY", "baseReelSetName": "Main", "featureReelSetName": "Full", "choices": [
        {"symbol": "A", "spinsAwarded": 2, "featureReelWeight": 1},
        {"symbol": "K", "spinsAwarded": 4, "baseReelWeight": 1}]})");
    ExpectShownIsPaid(models, 200);

    const SlotMachine machine(models);
    Chance chance(1);
    SpinResult chosen;
    // The first choice gives weight to the Full set alone, so both spins show 15 aces. Five lines
    // at 50 make 250 a spin and 500 in all, which is 100 times the bet of 5.
    machine.Continue(5, 0, chance, chosen);
    EXPECT_EQ(chosen.totalPayout, 2 * 5 * 50) << "two windows full of aces";
    EXPECT_DOUBLE_EQ(machine.Base().choice->Worth(0).value(), 100);
    machine.Continue(5, 1, chance, chosen);
    // The second choice gives weight to the base set alone, so the Full set must not turn up.
    for (const SpinResult& spin : chosen.runs[0].spins) EXPECT_EQ(spin.reelSet->name, "Main");

    // The machine above was built from the models before this change. RefusalOf builds from the
    // changed ones.
    models[0]["choiceEvaluation"].at("choices").at(0).at("symbol") = "SCATTER";
    EXPECT_THAT(RefusalOf(models), testing::HasSubstr("only ordinary symbols"));
}

}  // namespace
}  // namespace Services
