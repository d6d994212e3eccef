/*
 * Queues the special offers that arrive as script messages and picks the first one that hasn't
 * expired. Initialize must run first, since it registers the listener that fills the queue.
 */
#include "game/backend/data_retrieval/SpecialOfferManager.h"

#include "engine/object/Log.h"
#include "game/backend/events/GSStoreUtils.h"
#include "game/core/json/Record.h"
#include "game/state/ScriptMessages.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

void SpecialOfferManager::Initialize() {
    _specialOffers.clear();
    activeOffer = nullptr;
    // Removing first keeps a single registration when Initialize runs again; otherwise one message
    // would queue its offer twice.
    ScriptMessage_SpecialOffer::Listener.RemoveListenersOf(this);
    ScriptMessage_SpecialOffer::Listener.Add(this, &SpecialOfferManager::OnReceiveSpecialOffer);
}

void SpecialOfferManager::OnReceiveSpecialOffer(const ScriptMessage_SpecialOffer& message) try {
    const auto offer = FromJson<SpecialOfferContainer>(message.Json()).data;
    if (!offer) return;
    offer->remove = false;
    _specialOffers.push_back(offer);
} catch (const JsonError& error) {
    Engine::LogError(std::string("Exception Thrown = ") + error.what());
}

void SpecialOfferManager::GetSpecialOffer() {
    for (const auto& offer : _specialOffers) {
        const bool hasEnd = offer->endTime != Engine::Instant();
        // A default endTime means no end: such an offer is never dropped here, and its flag is
        // cleared.
        offer->remove = hasEnd && (offer->remove || ServerDateTime::Instance().Now() >= offer->endTime);
        if (offer->remove) continue;
        activeOffer = offer;
        if (hasEnd) GSStoreUtils::SetCurrentSpecialOffer(*offer, {});
        break;
    }
    // Erased after the loop, because erasing inside it would invalidate its iterators.
    std::erase_if(_specialOffers, [](const auto& offer) { return offer->remove; });
}

}  // namespace Slots
