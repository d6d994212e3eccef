#include "game/store/purchase/LatePurchases.h"

#include "engine/app/Driver.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/DriverAdditions.h"
#include "game/state/GameState.h"
#include "game/state/store/StoreProduct.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(LatePurchases, Engine::Component);

void LatePurchases::Tell(std::shared_ptr<PurchaseReceipt> receipt) {
    if (receipt->CoinsAwarded().value_or(0) <= 0) return;
    _untold.push_back(std::move(receipt));
    if (!IsTelling()) _telling = StartRoutine(TellAll());
}

static bool IsLobbyQuiet() {
    return TheGameState().InLobbyScene() && !Engine::TheScenes().IsLeaving() &&
           !Overlays::CoverControllerIsShowing() && !OverlayManager::Instance()->ShowingOverlay();
}

static std::shared_ptr<IAPStoreItem> ItemOf(const PurchaseReceipt& receipt) {
    const auto& items = receipt.PurchasedItems;
    const auto sold =
        items.empty() ? nullptr : StoreData::Instance().StoreItemForShortCode(items[0].ShortCode, false);
    auto item = sold ? std::make_shared<IAPStoreItem>(*sold) : std::make_shared<IAPStoreItem>();
    item->coinsAwarded = receipt.CoinsAwarded();
    return item;
}

Engine::Routine LatePurchases::TellAll() {
    constexpr float kGreeting = 1;  // in seconds; the lobby's own greeting comes first
    while (!_untold.empty()) {
        co_await Engine::Until(IsLobbyQuiet);
        co_await Engine::Seconds(kGreeting);
        if (!IsLobbyQuiet()) continue;
        Overlays::ShowPurchasePrompt(ItemOf(*_untold.front()));
        _untold.pop_front();
    }
}

static const DriverSteps::Addition waitForLatePurchases([] {
    Engine::Driver::AddBusyCheck([] {
        const auto* purchases = Engine::TheWorld().FindComponent<LatePurchases>();
        return purchases && purchases->IsTelling() && IsLobbyQuiet() ? "a purchase has yet to be told" : "";
    });
});

}  // namespace Slots
