/*
 * Fetches the store's layout and answers questions about its products, sale and bonus. A refresh
 * replaces the whole layout, copies the sale's data into the shared store configuration and then
 * signals completion. The getters work on the stored layout, going through two helpers that supply
 * an empty layout or configuration where a part is missing. They can therefore be called before
 * the first refresh.
 */
#include "game/backend/data_retrieval/GameSparksStoreInformation.h"

#include "engine/object/Log.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/logging/Logger.h"
#include "game/core/text/Parse.h"
#include "game/state/ServerDateTime.h"
#include "game/state/store/CustomizeStore.h"

namespace Slots {
namespace {

const Logger storeLogger("GameSparksStoreInformation");

// Returns a shared empty layout when there is no store or it has no layout, so callers can read
// fields without null checks. The reference is good only while the store is held.
const StoreLayout& LayoutOf(const std::shared_ptr<CustomizeStore>& store) {
    static const StoreLayout none;
    return store && store->StoreLayout ? *store->StoreLayout : none;
}

// Does the same one level deeper, and so covers a missing store, layout or configuration at once.
const StoreLayout::Config& ConfigOf(const std::shared_ptr<CustomizeStore>& store) {
    static const StoreLayout::Config none;
    const auto& config = LayoutOf(store).StoreConfig;
    return config ? *config : none;
}

}  // namespace

void GameSparksStoreInformation::RefreshStoreInformation() {
    _isUpdating = true;
    GSUtils::SendGSRequest(LogEventRequest_GetStoreLayout(),
                           Engine::Tied(this, [this](const Services::LogEventResponse* response) {
                               // Cleared before the checks, so a failed request also ends the
                               // update. The layout from the last refresh then stays in use.
                               _isUpdating = false;
                               if (!response) return;
                               if (response->HasErrors())
                                   return Engine::LogError(
                                       "GameSparks Store Information request error! Look at "
                                       "GameSparksStoreInformation. Error is:\n" +
                                       response->Errors().Json());
                               // The layout must be taken over before completion is signalled, so
                               // that listeners read the new one.
                               TakeLayout(response->ScriptData());
                               OnStoreComplete();
                           }));
}

void GameSparksStoreInformation::TakeLayout(const Services::GSData& scriptData) {
    storeLogger.Info("<color=yellow>" + scriptData.Json() + "</color>");
    // Dropped first, so a reply that cannot be converted leaves an empty store and not an outdated
    // one.
    _customizeStore = nullptr;
    Try("the store's layout", [&] { _customizeStore = RecordOf<CustomizeStore>(scriptData); });
    if (!_customizeStore) storeLogger.Info("<color=orange>Unable to Deserialize Custom Store</color>");

    // Sale() reads the layout just stored, so this has to follow the conversion. Without a sale
    // the banner is turned off and both times are emptied, which removes what an earlier sale left
    // there.
    StoreConfig& config = StoreData::Instance().StoreConfig();
    config.ShowSaleBanner = Sale() != nullptr;
    config.SaleTimerStart = Sale() ? Sale()->startTime : "";
    config.SaleTimerEnd = Sale() ? Sale()->endTime : "";
}

std::string GameSparksStoreInformation::StoreTitle() const { return ConfigOf(_customizeStore).StoreTitle; }

Engine::Instant GameSparksStoreInformation::NextStoreBonusCollectTime() const {
    const auto bonus = StoreBonusCollect();
    return GameUtils::ParseDateTime(bonus ? bonus->NextBonusCollectTime : "", {});
}

bool GameSparksStoreInformation::HasStoreBonus() const {
    const auto bonus = StoreBonusCollect();
    // The exact moment counts: with a next time of 12:00 the bonus is there at 12:00, but not at
    // 11:59.
    return bonus && bonus->enabled && NextStoreBonusCollectTime() <= ServerDateTime::Instance().Now();
}

// Null without a sale. The pointer belongs to the stored layout, so do not keep it across a
// refresh.
const SaleTimer* GameSparksStoreInformation::Sale() const {
    return ConfigOf(_customizeStore).SaleTimer.get();
}
Engine::Instant GameSparksStoreInformation::GetSaleTimerBegin() const {
    return GameUtils::ParseDateTime(Sale() ? Sale()->startTime : "", {});
}
Engine::Instant GameSparksStoreInformation::GetSaleTimerEnd() const {
    return GameUtils::ParseDateTime(Sale() ? Sale()->endTime : "", {});
}
// Gives zero when there is no sale or no end time. After the end the result is negative: an end of
// 12:00 read at 12:05 gives minus five minutes.
Engine::TimeSpan GameSparksStoreInformation::GetSaleTimeLeft() const {
    if (!Sale() || Sale()->endTime.empty()) return {};
    return GetSaleTimerEnd() - ServerDateTime::Instance().Now();
}
bool GameSparksStoreInformation::IsSaleRunning() const {
    const Engine::Instant now = ServerDateTime::Instance().Now();
    // Both limits are exclusive. Without a sale the two getters return the same value, and no time
    // is both after and before it, so the result is false.
    return now > GetSaleTimerBegin() && now < GetSaleTimerEnd();
}

// May be null, as may the annuity and the bonus below, so callers must check.
std::shared_ptr<CustomizeStoreWindow> GameSparksStoreInformation::CustomizeWindow() const {
    return ConfigOf(_customizeStore).CustomizeStoreWindow;
}
// The vector is a copy, but its products are shared with the stored layout.
std::vector<std::shared_ptr<StoreProduct>> GameSparksStoreInformation::Products() const {
    return LayoutOf(_customizeStore).Products;
}
std::shared_ptr<Annuity> GameSparksStoreInformation::Annuity() const {
    return LayoutOf(_customizeStore).Annuity;
}
std::shared_ptr<StoreBonusCollect> GameSparksStoreInformation::StoreBonusCollect() const {
    return ConfigOf(_customizeStore).StoreBonusCollect;
}

}  // namespace Slots
