#pragma once

#include <memory>

namespace Slots {

struct PurchaseReceipt;

// Tells the player in the lobby of a purchase that was credited when nothing waited for it any more: the
// answer to the payment was lost, or the game was closed before it came.
void TellOfLatePurchase(const PurchaseReceipt& receipt);

}  // namespace Slots
