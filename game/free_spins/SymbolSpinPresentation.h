#pragma once

#include <string>

#include "engine/object/OfThisRun.h"
#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class Animator;
}

namespace Slots {

class FreeSpinBonus;
class IReel;

// Sets the parameter "IsSpinning" of the symbol's animator while the reels spin. This is only done for the
// symbol that the player has chosen for the free spins.
class SymbolSpinPresentation : public BaseSymbolPresentation {
public:
    static void SetSymbolName(std::string name) { _symbolName = std::move(name); }
    static void SetFreeSpinBonus(FreeSpinBonus* bonus);

    void Initialize(IMachine& argSlotGame) override;

private:
    void Started();
    void Stopped();
    void HandlePlacedInReel();

    static inline auto& _symbolName = Engine::OfThisRun<std::string>();
    static Engine::Ref<FreeSpinBonus> _freeSpinBonus;

    Engine::Ref<Engine::Animator> _animator;
    bool _hasStateSpinning = false;

    AUTHORED(SymbolSpinPresentation, _animator)
};

// Does the same for every symbol whose animator has the parameter, from the start of a spin until all reels
// have stopped.
class SymbolFreeSpinHollowManor : public BaseSymbolPresentation {
public:
    void Initialize(IMachine& argSlotGame) override;

private:
    Engine::Ref<Engine::Animator> _animator;

    AUTHORED(SymbolFreeSpinHollowManor, _animator)
};

}  // namespace Slots
