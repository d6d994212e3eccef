#pragma once

#include <string>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class Animator;
}

namespace Slots {

class FreeSpinBonus;
class IReel;

// Sets the animator's "IsSpinning" while reels spin, on the symbol that the player has chosen for his free
// spins.
class SymbolSpinPresentation : public BaseSymbolPresentation {
public:
    static void SetSymbolName(std::string name) { _symbolName = std::move(name); }
    static void SetFreeSpinBonus(FreeSpinBonus* bonus);

    void Initialize(IMachine& argSlotGame) override;

private:
    void Started();
    void Stopped();
    void HandlePlacedInReel();

    static inline std::string _symbolName;
    static Engine::Ref<FreeSpinBonus> _freeSpinBonus;

    Engine::Ref<Engine::Animator> _animator;
    bool _hasStateSpinning = false;

    AUTHORED(SymbolSpinPresentation, _animator)
};

// The same on every symbol that has one, from the start of a spin until all reels are at rest.
class SymbolFreeSpinHollowManor : public BaseSymbolPresentation {
public:
    void Initialize(IMachine& argSlotGame) override;

private:
    Engine::Ref<Engine::Animator> _animator;

    AUTHORED(SymbolFreeSpinHollowManor, _animator)
};

}  // namespace Slots
