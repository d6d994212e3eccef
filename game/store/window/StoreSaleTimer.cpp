/*
 * Follows the store's sale with one routine at a time. When a layout arrives, `OnStoreComplete`
 * starts either a countdown or a wait for the next sale, and both end by having the cells
 * refreshed.
 */
#include "game/store/window/StoreSaleTimer.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/core/text/ShortTexts.h"
#include "game/store/window/StoreSounds.h"
#include "game/store/window/StoreViewController.h"

namespace Slots {

DESCRIBED(StoreSaleTimer, Engine::Component);

void StoreSaleTimer::OnCreated() {
    using namespace std::chrono;
    // Used only in debug mode, where the sale runs from the creation of this object: 1 hour and 30
    // minutes end 90 minutes later.
    endTime = Engine::Now() + hours(totalHours) + minutes(totalMinutes) + seconds(totalSeconds);
}

void StoreSaleTimer::OnStoreComplete() {
    _parentContainer->SetActive(IsSale());
    // Layouts can arrive repeatedly. Without this, an older routine would go on beside the new one
    // and refresh the cells a second time.
    _countdown.Stop();
    _countdown = StartRoutine(IsSale() ? CountDown() : AwaitSale());
}

bool StoreSaleTimer::IsSale() const {
    return debug ? Engine::Now() < endTime
                 : ExternalDataRepository::Instance().StoreInformation().IsSaleRunning();
}

Engine::TimeSpan StoreSaleTimer::TimeLeft() const {
    return debug ? endTime - Engine::Now()
                 : ExternalDataRepository::Instance().StoreInformation().GetSaleTimeLeft();
}

// The store may be open when the next sale begins.
Engine::Routine StoreSaleTimer::AwaitSale() {
    while (!IsSale()) co_await Engine::Seconds(1);
    storeViewController->RefreshStoreCells();
}

Engine::Routine StoreSaleTimer::CountDown() {
    // The time is read anew each second, so a changed end of the sale is followed.
    while (TimeLeft() > Engine::TimeSpan(0)) {
        _saleTimerText->SetText(GameUtils::TimeRemainingTextWithDDHHMMSS(TimeLeft()));
        co_await Engine::Seconds(1);
    }
    PlayStoreSound("store_sale_expiring_event");
    _parentContainer->SetActive(false);
    storeViewController->RefreshStoreCells();
}

}  // namespace Slots
