#pragma once

#include <cstdint>

#include "engine/object/Vector.h"
#include "game/free_spins/FreeSpinsDialog.h"

namespace Engine {
class Image;
}

namespace Slots {

// Announces additional free spins. On machines with a `FreeSpinSymbolCounter`, the dialog's symbol flies into
// it afterwards.
class FreeSpinsRetriggerDialog : public FreeSpinsDialog {
public:
    using FreeSpinsDialog::Initialize;
    void Initialize(SlotGame* slotGame, FreeSpinBonus* freeSpinBonus) override;

    using FreeSpinsDialog::Show;
    void Show(std::uint32_t freeSpins, float baseMultiplier, Callback finished, Callback onShowingFinish);

    void Hide() override;  // called by the button, or automatically

    Engine::Image* Symbol() const { return _symbol; }  // may be null
    Engine::Vector StartingPoint;                      // the position of the symbol in the world

private:
    Engine::OptionalRef<Engine::Image> _symbol;

    AUTHORED(FreeSpinsRetriggerDialog, _symbol)
};

}  // namespace Slots
