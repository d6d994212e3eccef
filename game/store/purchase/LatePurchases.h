#pragma once

#include <memory>

namespace Slots {

struct PurchaseReceipt;

// Each purchase is told once, however often the app store presents it: it goes on holding a purchase whose
// consuming has failed.

// The caller is about to show it. If the game ends before that, the lobby tells it at the next start.
void LeaveWordOfPurchase(const PurchaseReceipt& receipt);
// Tells the player in the lobby of a purchase that was credited when nothing waited for it any more: the
// answer to the payment was lost, or the game was closed before it came.
void TellOfLatePurchase(const PurchaseReceipt& receipt);

}  // namespace Slots
