#include "engine/object/Described.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows what starts the free spins, which symbol locks, and what adds further spins.
class LockingWildsPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbol("Scatter", _symbolTriggerContainer, 2);
        CreateSymbol("Wild", _symbolLockingContainer, 0.5f);
        CreateSymbol("Scatter", _symbolRetriggerContainer, 0.5f);
    }

private:
    Engine::Ref<Engine::SceneObject> _symbolTriggerContainer, _symbolLockingContainer,
        _symbolRetriggerContainer;
    AUTHORED(LockingWildsPaytablePage, _symbolTriggerContainer, _symbolLockingContainer,
             _symbolRetriggerContainer)
};
DESCRIBED(LockingWildsPaytablePage, BasePaytablePage);

}  // namespace Slots
