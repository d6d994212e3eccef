/*
 * Decides what the player hears about a purchase that ended late or badly. Credited purchases are
 * noted on the device by the app store's id, and both ways of telling share that list, so a late
 * purchase already on it is not announced again. Failures are sorted by their last cause into paid
 * and unpaid ones, each with its own prompt.
 */
#include "game/store/purchase/LatePurchases.h"

#include "engine/tasks/Task.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/collections/Lists.h"
#include "game/core/stores/PrefsAdditions.h"
#include "game/state/SlotsGlobals.h"
#include "game/store/IIAPStoreManager.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {
namespace {

constexpr const char* kToldPurchases = "TOLD_PURCHASES";  // the app store's ids of the latest ones
constexpr std::size_t kMostHeld = 50;                     // an app store holds fewer than that

// False if that was noted already. It is written to the device together with the news.
bool NoteAsTold(const PurchaseReceipt& receipt) {
    // Without a transaction there is no id to compare, so such a receipt counts as new each time.
    if (!receipt.StoreTransaction) return true;
    auto told = PrefsAdditions::GetStringList(kToldPurchases).value_or(std::vector<std::string>());
    const std::string& order = receipt.StoreTransaction->TransactionId;
    if (std::ranges::count(told, order) > 0) return false;
    told.push_back(order);
    // The oldest id comes first. With 50 noted, the next one makes 51, and the first is dropped.
    if (told.size() > kMostHeld) told.erase(told.begin());
    PrefsAdditions::SetStringList(kToldPurchases, told);
    return true;
}

UnseenCoins CoinsOf(const PurchaseReceipt& receipt) {
    const auto& items = receipt.PurchasedItems;
    return {.coins = receipt.CoinsAwarded().value_or(0), .bought = items.empty() ? "" : items[0].ShortCode};
}

}  // namespace

void LeaveWordOfPurchase(const PurchaseReceipt& receipt) {
    // The result does not matter here: the note is made so that `TellOfLatePurchase` stays silent
    // if the app store presents the same purchase again.
    NoteAsTold(receipt);
    if (const auto& news = LobbyNews::Instance()) news->TellUnlessSeen(CoinsOf(receipt));
}

void TellOfLatePurchase(const PurchaseReceipt& receipt) {
    const auto& news = LobbyNews::Instance();
    // The lobby news is tested first. If the purchase were noted while there is none, it would
    // count as told although the player never heard of it.
    if (news && NoteAsTold(receipt)) news->Tell(CoinsOf(receipt));
}

static bool IsPaid(const Engine::AggregateError* failure) try {
    // The class of a stored exception shows only when it is thrown again. Just the last cause
    // counts, which is where `PaidButNotBookedException` is put.
    if (failure) std::rethrow_exception(failure->Flattened().Causes().back());
    return false;
} catch (const PaidButNotBookedException&) {
    return true;
} catch (...) {
    return false;
}

bool TellOfFailedPurchase(const Engine::AggregateError* failure, std::function<void()> finished) {
    // The comma discards whatever the prompt returns and answers false.
    if (!IsPaid(failure)) return Overlays::ShowAppStoreErrorPrompt(std::move(finished), failure), false;
    Overlays::ShowPaidPurchasePrompt([finished = std::move(finished)] {
        AskForPaidGoods();
        // `finished` is empty by default, and calling an empty function directly would throw.
        SafeInvoke(finished);
    });
    return true;
}

void AskForPaidGoods() {
    if (SlotsGlobals::Manager && SlotsGlobals::Manager->MayHoldPaidPurchase())
        StoreData::Instance().UpdateStore();
}

}  // namespace Slots
