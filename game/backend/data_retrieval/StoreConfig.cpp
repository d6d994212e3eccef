/*
 * Compares the configured sale times with the server's clock.
 */
#include "game/backend/data_retrieval/StoreConfig.h"

#include "game/state/ServerDateTime.h"

namespace Slots {

Engine::TimeSpan StoreConfig::GetSaleTimeLeft() const {
    // Without an end there is no time left, so zero.
    return SaleTimerEnd.empty() ? Engine::TimeSpan() : GetSaleTimerEnd() - ServerDateTime::Instance().Now();
}

bool StoreConfig::IsSaleRunning() const {
    const Engine::Instant now = ServerDateTime::Instance().Now();
    // Both ends are exclusive.
    return now > GetSaleTimerBegin() && now < GetSaleTimerEnd();
}

}  // namespace Slots
