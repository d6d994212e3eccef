/*
 * Runs the cell for the free coins: setup reads the next collect time and starts a routine that
 * counts down on the button's label once a second, then offers the coins. A press asks the backend
 * for them, and a successful reply sets the new time and starts the countdown again. The button,
 * the two decorations and the top bar's pip all follow `CollectReady`, so they change together.
 */
#include "game/store/window/BonusCollect.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/backend/events/GSStoreUtils.h"
#include "game/core/text/Parse.h"
#include "game/core/text/ShortTexts.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/Credit.h"
#include "game/state/store/CustomizeStore.h"
#include "game/store/window/StoreSounds.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(BonusCollect, Engine::Component);

void BonusCollect::SetupStoreBonusCollect() {
    SetDebug();
    NextCollectTime = ExternalDataRepository::Instance().StoreInformation().NextStoreBonusCollectTime();
    collectButton = GetInChildren<Engine::Button>();
    buttonLabel = collectButton ? collectButton->GetInChildren<Engine::Label>() : nullptr;
    freeBonusActive->SetAsLastSibling();
    freeBonusInactive->SetAsLastSibling();
    // Without a label there is nothing to count down on, so the routine, which uses the label
    // unchecked, is not started.
    if (buttonLabel) DisplayStoreBonus();
}

void BonusCollect::SetDebug() {
    using namespace std::chrono;
    // Counts from the moment of the call: with 2 minutes and the other fields 0, the cell is ready
    // 120 seconds later.
    debugTime = Engine::Now() + hours(debugHours) + minutes(debugMinutes) + seconds(debugSeconds);
}

Engine::TimeSpan BonusCollect::RemainingTime() const {
    return debug ? debugTime - Engine::Now() : NextCollectTime - ServerDateTime::Instance().Now();
}

// ---- Collecting ----

std::function<void()> BonusCollect::CollectAction() {
    return Tied(this, [this] { OnCollect(); });
}

void BonusCollect::OnCollect() {
    // The button stays enabled until the reply comes, so this flag keeps a second press from
    // sending a second request.
    if (_isCollecting) return;
    PlayStoreSound("store_collect_free_bonus_event");
    if (!CollectReady()) return;
    SetDebug();
    CollectCoins();
}

// The reply credits the coins. They fly to the top bar even if the window has been closed meanwhile.
void BonusCollect::CollectCoins() {
    _isCollecting = true;
    GSStoreUtils::CollectStoreBonusCoins([cell = Engine::Ref(this)](bool success, const std::string& next) {
        // Cleared before the result is checked, so the player can try again after a failure.
        if (cell) cell->_isCollecting = false;
        if (!success) return;
        LetCoinsFly(cell ? &cell->collectButton->Host() : nullptr);
        if (const auto layout = ExternalDataRepository::Instance().StoreInformation().StoreBonusCollect())
            layout->NextBonusCollectTime = next;
        if (!cell) return;
        cell->NextCollectTime = GameUtils::ParseDateTime(next, {});
        cell->DisplayStoreBonus();
    });
}

// ---- Display ----

void BonusCollect::DisplayStoreBonus() {
    // Stops the old countdown first, so that two routines don't write to the same label.
    _recharge.Stop();
    _recharge = StartRoutine(Recharge());
}

Engine::Routine BonusCollect::Recharge() {
    UpdateDisplay();
    while (const auto time = GameUtils::TimeRemainingText(RemainingTime())) {
        buttonLabel->SetText(*time);
        co_await Engine::Seconds(1);
    }
    buttonLabel->SetText("COLLECT");
    // The first update ran before the wait; this one enables the button once the time is up.
    UpdateDisplay();
}

void BonusCollect::UpdateDisplay() {
    const bool isReady = CollectReady();
    collectButton->SetInteractable(isReady);
    freeBonusActive->SetActive(isReady);
    freeBonusInactive->SetActive(!isReady);
    const auto& bars = topBarControllerRetrievalIdentifier;
    if (auto* bar = bars ? bars->RetrieveObject<TopBarController>() : nullptr) bar->SetAnnuityPip(isReady);
}

}  // namespace Slots
