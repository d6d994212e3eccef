#include "engine/object/Described.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// The page of free spins whose multiplier grows from spin to spin. The steps are written in its template.
class FreeSpinsIncrementingMultiplierPaytablePage : public BasePaytablePage {
public:
    void Load() override { CreateSymbol("Scatter", _scatterSymbolLocator, _symbolScale); }

private:
    Engine::Ref<Engine::SceneObject> _scatterSymbolLocator;
    float _symbolScale = 1;
    AUTHORED(FreeSpinsIncrementingMultiplierPaytablePage, _scatterSymbolLocator, _symbolScale)
};
DESCRIBED(FreeSpinsIncrementingMultiplierPaytablePage, BasePaytablePage);

}  // namespace Slots
