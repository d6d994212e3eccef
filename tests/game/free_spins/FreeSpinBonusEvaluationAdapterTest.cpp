/*
 * Checks how free spin details are gathered from a math model whose evaluations come in many
 * shapes. Each case is JSON parsed into a model, passed through the adapter and flattened into one
 * line of text, so that a whole result is compared as a string. One test covers the kinds of
 * evaluation and their precedence, the other the models that let the player choose.
 */
#include "game/free_spins/FreeSpinBonusEvaluationAdapter.h"

#include <gtest/gtest.h>

#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {
namespace {

// Returns the math model, the trigger symbol, and the awards as "count:spins x multiplier". Missing values
// are "-".
std::string Description(const std::string& mathModel) {
    // The model's own id is "Own", so that word in a result means the spins use this same model
    // and not one named by the evaluation.
    const auto model = FromJson<SpinModel::MathModel>("{\"id\": \"Own\", " + mathModel + "}",
                                                      {.typeNames = "Slots::SpinModel"});
    const auto found = FreeSpinBonusEvaluationAdapter::GetEvaluation(model);
    if (!found) return "none";
    std::string text = found->MathModelIdToSpin.value_or("-") + " " + found->TriggerSymbolType.value_or("-");
    if (found->FreeSpinBonuses)
        for (const auto& award : *found->FreeSpinBonuses)
            text += fmt::format(" {}:{}x{}", award->SymbolCount.value_or(0), award->SpinsAwarded.value_or(0),
                                award->Multiplier.value_or(0));
    return found->SteppingMultiplier ? text + " steps" : text;
}

// Each kind of evaluation has other fields. If a model has several kinds, the first one counts.
TEST(FreeSpinBonusEvaluationAdapter, ReadsWhatEachKindOfMachineSays) {
    const std::string usual = R"("mathModelIdToSpin": "Spins", "triggerSymbolType": "S")";
    const std::string awards =
        R"("freeSpinBonuses": [{"symbolCount": 3, "spinsAwarded": 8, "multiplier": 2}])";
    // Each text starts inside the quotes of the type name and closes them itself; the loops add
    // the opening part and the final brace. In the tiered kind the award comes from the typed
    // bonus in the second tier, with its retrigger count 2 and 7 spins, and the trigger symbol
    // stays unset.
    const std::pair<std::string, std::string> kinds[] = {
        {"FreeSpinsEvaluation\", " + usual + ", " + awards, "Spins S 3:8x2"},
        {"ZaviruProgressiveEvaluation\", " + usual + R"(, "triggerSymbolCount": 4, "spinsAwarded": 6)",
         "Spins S 4:6x1"},
        {"ExpandingStackingWildBonusEvaluation\", " + usual + ", " + awards, "Spins S 3:8x2"},
        {R"(FreeSpinPickEvaluation", "mathModelIdToSpin": "Spins", "symbolType": "P", "triggerCount": 3,
            "steppingMultiplier": {"startAt": 2}, "freeSpinPickBonuses": [{"spinsAwarded": 5, "multiplier": 4},
            {"spinsAwarded": 10}])",
         "Spins P 3:5x4 3:10x0 steps"},
        {"ZandrelEvaluation\", " + usual + R"(, "zandrelBonuses": [{"symbolCount": 5}])", "Spins S 5:0x0"},
        {R"(WeightedTieredBonusEvaluation", "triggerSymbolType": "S", "bonusTiers": [{"bonuses": [{"weight": 1}]},
            {"bonuses": [{"$type": "WeightedFreeSpinBonusWithRetrigger", "spinCount": 7,
            "mathModelIdToSpin": "Wheel", "retriggerSymbolCount": 2}]}])",
         "Wheel - 2:7x1"},
        {"HauntedBonusEvaluation\", " + usual, "Spins S"},
        {"VovaZuvaEvaluation\", " + usual + ", " + awards, "Spins S 3:8x2"},
        {"MysteryDoorBonusEvaluation\", " + usual + R"(, "triggerSymbolCount": 3, "freeSpinCount": 9)",
         "Spins S 3:9x1"},
        {"FireAndIceEvaluation\", " + usual + ", " + awards, "Spins S 3:8x2"},
        {"GenieGatewayEvaluation\", " + usual, "Spins S"},
        {"FreeSpinsRampingMultiplierEvaluation\", " + usual, "Spins S"},
        {"VuzezezoDaVavEvaluation\", " + usual, "Own S"},
    };
    for (const auto& [kind, expected] : kinds)
        EXPECT_EQ(Description("\"evaluations\": [{\"$type\": \"" + kind + "}]"), expected) << kind;
    // Puts each kind in front of its predecessor in the table and expects the predecessor to win.
    // So precedence follows the table's order, not the order in the model, and a new row must go
    // where its precedence belongs.
    for (std::size_t i = 1; i < std::size(kinds); ++i)
        EXPECT_EQ(Description("\"evaluations\": [{\"$type\": \"" + kinds[i].first + "}, {\"$type\": \"" +
                              kinds[i - 1].first + "}]"),
                  kinds[i - 1].second);
}

TEST(FreeSpinBonusEvaluationAdapter, ReadsWhatThePlayerMayChoose) {
    // The trigger symbol comes from this evaluation and the math model from the choice, so a
    // result needs both; the last check leaves this part out and gets none.
    const std::string initiation =
        R"("evaluations": [{"$type": "ChoiceInitiationEvaluation", "triggerSymbolType": "C"}], )";
    const auto choice = [](const std::string& kind) {
        return "\"choiceEvaluation\": {\"$type\": \"" + kind + "}";
    };
    EXPECT_EQ(Description(initiation + choice(R"(FreeSpinChoiceEvaluation", "mathModelIdToSpin": "Spins")")),
              "Spins C");
    EXPECT_EQ(
        Description(initiation + choice(R"(RuvezIvuvChoiceEvaluation", "freeSpinMathModelId": "Ship")")),
        "Ship C");
    EXPECT_EQ(Description(initiation + choice(R"(ScatterEvaluation")")), "none") << "nothing to choose from";
    EXPECT_EQ(Description(choice(R"(RuvezIvuvChoiceEvaluation", "freeSpinMathModelId": "Ship")")), "none");
}

}  // namespace
}  // namespace Slots
