/*
 * Goes through the multipliers listed in a spin's result when the reels have stopped, and hands
 * each one to the symbol in its cell. The base feature does the walk and asks `TakesMultiplier`
 * about each symbol it finds, and the derived feature changes only that answer. A static mapping
 * ties each feature to its own config type.
 */
#include "engine/object/Described.h"
#include "game/features/multipliers/WildMultiplierFeature.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/Positions.h"
#include "game/spin_service/model/SpinResult.h"

// Features for free spins whose result contains the cell of each multiplier.
namespace Slots {

// Adds no settings. The type itself is what the mapping below uses to pick the feature.
class CombinedPaylineMultiplierFeatureConfig : public BaseMachineConfig {};
DESCRIBED(CombinedPaylineMultiplierFeatureConfig, BaseMachineConfig);

// Gives every symbol in a listed cell its multiplier.
class CombinedPaylineMultiplierFeature : public WildMultiplierFeature {
    // The only point where a derived class can narrow the choice, because `HandleReelsStopped` is
    // final.
    virtual bool TakesMultiplier(const Symbol&, std::int32_t /*row*/) const { return true; }

    void HandleReelsStopped(const SpinModel::SpinResult& spin) final {
        const auto& result = spin.SymbolTypeWeightedMultiplierResult;
        if (!result || !result->MultiplierMap) return;
        for (const auto& entry : *result->MultiplierMap) {
            if (!entry || !entry->Position) continue;
            // A missing coordinate becomes -1 and not 0, which would wrongly name a real first row
            // or reel.
            const std::int32_t row = entry->Position->Y.value_or(-1);
            Symbol* symbol = SymbolAt(entry->Position->X.value_or(-1), row);
            if (symbol && TakesMultiplier(*symbol, row)) Multiply(symbol, entry->Value.value_or(0));
        }
    }
};
DESCRIBED(CombinedPaylineMultiplierFeature, WildMultiplierFeature);

static const FeatureMappingAttribute<CombinedPaylineMultiplierFeatureConfig, CombinedPaylineMultiplierFeature>
    combinedPaylineMultiplierMapping;

class SymbolTypeWeightedMultiplierFeatureConfig : public BaseMachineConfig {};
DESCRIBED(SymbolTypeWeightedMultiplierFeatureConfig, BaseMachineConfig);

// Gives a multiplier only to the topmost wild of each reel.
class SymbolTypeWeightedMultiplierFeature : public CombinedPaylineMultiplierFeature {
    bool TakesMultiplier(const Symbol& symbol, std::int32_t row) const override {
        // With wilds in rows 1 and 2 the first index is 1, so row 1 takes its multiplier and row 2
        // is refused.
        return symbol.ParentReel()->GetFirstIndexOfVisibleSymbol("WILD") == std::uint32_t(row);
    }
};
DESCRIBED(SymbolTypeWeightedMultiplierFeature, CombinedPaylineMultiplierFeature);

static const FeatureMappingAttribute<SymbolTypeWeightedMultiplierFeatureConfig,
                                     SymbolTypeWeightedMultiplierFeature>
    symbolTypeWeightedMultiplierMapping;

}  // namespace Slots
