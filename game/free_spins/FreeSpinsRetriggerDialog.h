#pragma once

#include <cstdint>

#include "engine/object/Vector.h"
#include "game/free_spins/FreeSpinsDialog.h"

namespace Engine {
class Image;
}

namespace Slots {

// Says that a free spin has brought more of them. On machines that count those, the dialog's symbol then
// flies into the counter.
class FreeSpinsRetriggerDialog : public FreeSpinsDialog {
public:
    using FreeSpinsDialog::Initialize;
    void Initialize(SlotGame* slotGame, FreeSpinBonus* freeSpinBonus) override;

    using FreeSpinsDialog::Show;
    void Show(std::uint32_t freeSpins, float baseMultiplier, Callback finished, Callback onShowingFinish);

    void Hide() override;  // by its button or by itself

    Engine::Image* Symbol() const { return _symbol; }  // or none
    Engine::Vector StartingPoint;                      // where the symbol stands, in the world

private:
    Engine::OptionalRef<Engine::Image> _symbol;

    AUTHORED(FreeSpinsRetriggerDialog, _symbol)
};

}  // namespace Slots
