#pragma once

#include <functional>
#include <memory>

namespace Engine {
class AggregateError;
}

namespace Slots {

struct PurchaseReceipt;

// Each purchase is told once, however often the app store presents it: it goes on holding a purchase whose
// consuming has failed.

// The caller is about to show it. If the game ends before that, the lobby tells it at the next start.
void LeaveWordOfPurchase(const PurchaseReceipt& receipt);
// Tells the player in the lobby of a purchase that was credited when nothing waited for it any more: the
// answer to the payment was lost, or the game was closed before it came.
void TellOfLatePurchase(const PurchaseReceipt& receipt);

// Tells why a purchase has brought nothing. If it is paid, the player gets the goods as soon as the backend
// can book them, and must not pay again: then it answers true, and the caller takes back the offer.
bool TellOfFailedPurchase(const Engine::AggregateError* failure, std::function<void()> finished = {});
// Asks the backend again for what it has not booked yet.
void AskForPaidGoods();

}  // namespace Slots
