/*
 * Puts a wild into each placeholder and opens them with the multipliers of a fixed list, in order.
 * Load compares that list with the math model, but a difference is only logged and the page still
 * appears.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/features/pearls/PearlParts.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/PearlBonus.h"
#include "game/spin_service/model/WeightedValues.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows an open wild for each multiplier that a pearl can have.
class PearlFeaturePaytablePage : public BasePaytablePage {
public:
    void Load() override {
        for (const auto& placeholder : SymbolPlaceholders)
            if (Symbol* symbol = CreateSymbol("WILD", placeholder, SymbolScale))
                symbols.emplace_back(symbol->Get<PearlPaylineSymbolPresentation>());
        const auto pearls =
            MathModelExtensions::GetEvaluation<SpinModel::PearlBonusEvaluation>(*Machine().MathModel());
        // Length and order count too, so weights for 3, 2, 4, 5 and 8 would also be reported.
        if (!pearls || !pearls->MultiplierWeights ||
            !std::ranges::equal(*pearls->MultiplierWeights, multipliers, {},
                                &SpinModel::WeightedInt32::Value))
            Engine::LogError("The page of pearls shows others than the math model has");
    }

    // Also called for a neighbouring page, which is visible while the player swipes.
    void OnPageChange(bool) override {
        // The shorter list sets the limit: with four placeholders the 8 is not shown, and a sixth
        // wild would stay as it was created. An entry is null if its symbol lacks the pearl
        // presentation.
        for (std::size_t i = 0; i < std::min(symbols.size(), std::size(multipliers)); ++i)
            if (symbols[i]) symbols[i]->SetPaytableMultiplier(multipliers[i]);
    }

private:
    static constexpr std::int32_t multipliers[] = {2, 3, 4, 5, 8};

    Placeholders SymbolPlaceholders;
    float SymbolScale = 1;
    AUTHORED(PearlFeaturePaytablePage, SymbolPlaceholders, SymbolScale)

    std::vector<Engine::Ref<PearlPaylineSymbolPresentation>> symbols;
};
DESCRIBED(PearlFeaturePaytablePage, BasePaytablePage);

}  // namespace Slots
