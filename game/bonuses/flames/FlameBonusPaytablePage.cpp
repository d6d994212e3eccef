/*
 * Fills the paytable page of the flame game with the number of spins and the picture from the
 * machine's feature configuration. Without that configuration the page stays as it was authored.
 */
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/bonuses/flames/FlameGameConfig.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

class FlameBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto feature = GetFeatureConfig<FlameFeatureConfig>();
        if (!feature) return;
        // FlameFeature::Initialize throws if this count differs from the one in the math model.
        FillIn(_spinCounterText, {feature->FlameGameConfig()->PaytableSpinCount});
        _image->SetPicture(feature->FlameGameConfig()->PaytablePrefabSprite);
    }

private:
    Engine::Ref<Engine::Label> _spinCounterText;
    Engine::Ref<Engine::Image> _image;
    AUTHORED(FlameBonusPaytablePage, _spinCounterText, _image)
};
DESCRIBED(FlameBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
