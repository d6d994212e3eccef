#pragma once

#include <deque>
#include <memory>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

struct PurchaseReceipt;

// Tells the player in the lobby of purchases that were credited when nothing waited for them any more: the
// answer to the payment was lost, or the game was closed before it came.
class LatePurchases : public VexelSingleton<LatePurchases> {
public:
    void Tell(std::shared_ptr<PurchaseReceipt> receipt);
    bool IsTelling() const { return _telling.IsRunning(); }

private:
    Engine::Routine TellAll();

    std::deque<std::shared_ptr<PurchaseReceipt>> _untold;
    Engine::RoutineHandle _telling;
};

}  // namespace Slots
