/*
 * Fills a paytable page with copies of the symbols for the collect, advance and multiplier slots
 * of the wheel bonus. `Load` takes the prefabs from the bonus config, and `Place` puts one scaled
 * copy at each placeholder of that kind.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusConfig.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows the slots of the wheels that are not payouts.
class AdvancingWheelBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetBonusConfig<AdvancingWheelBonusConfig>();
        // Without this config the placeholders stay empty.
        if (!config) return;
        Place(config->PaytableCollectPrefab, _collectPlaceholders);
        Place(config->PaytableAdvancePrefab, _advancePlaceholders);
        Place(config->PaytableMultiplierPrefab, _multiplierPlaceholders);
    }

private:
    void Place(const Engine::SceneObject* prefab, const Placeholders& placeholders) const {
        // A kind without a prefab is left out, and the other kinds are still shown.
        if (!prefab) return;
        for (const auto& placeholder : placeholders)
            Engine::Content::Copy(*prefab, placeholder).SetScale({_symbolScale, _symbolScale});
    }

    Placeholders _collectPlaceholders, _advancePlaceholders, _multiplierPlaceholders;
    float _symbolScale = 1;
    AUTHORED(AdvancingWheelBonusPaytablePage, _collectPlaceholders, _advancePlaceholders,
             _multiplierPlaceholders, _symbolScale)
};
DESCRIBED(AdvancingWheelBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
