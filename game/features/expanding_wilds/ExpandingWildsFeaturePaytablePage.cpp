/*
 * Fills a paytable page with a small and a tall wild, each at its own scale, and labels the page
 * with the wild's multiplier.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows a wild as it lands, and as it covers its reel.
class ExpandingWildsFeaturePaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbol("Wild", _smallWild, _smallWildScale);
        CreateSymbol("Wild_Tall", _wildTall, _tallWildScale);
        const auto wild = FindSymbolDetail("WILD");
        // The label is optional, and the game may have no symbol detail for WILD. In either case
        // the page still shows both symbols, and no multiplier is written.
        if (wild && _wildMultiplierText) _wildMultiplierText->SetText(Decimal(wild->Multiplier) + "x");
    }

private:
    Engine::Ref<Engine::SceneObject> _smallWild, _wildTall;
    float _smallWildScale = 1, _tallWildScale = 1;
    Engine::OptionalRef<Engine::Label> _wildMultiplierText;
    AUTHORED(ExpandingWildsFeaturePaytablePage, _smallWild, _wildTall, _smallWildScale, _tallWildScale,
             _wildMultiplierText)
};
DESCRIBED(ExpandingWildsFeaturePaytablePage, BasePaytablePage);

}  // namespace Slots
