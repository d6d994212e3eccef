/*
 * Chooses the advertisement client for a platform and keeps it in one static place for all
 * `AdControl` objects. `Start` builds the client with the stored player id and makes the caller
 * the receiver of its events. Before that, and after the starting object is gone, `Client` hands
 * out an inactive one, so callers need no check for null.
 */
#include "game/platform_services/ads/AdControl.h"

#include "engine/object/OfThisRun.h"
#include "game/platform_services/ads/AndroidAdControl2Client.h"
#include "game/platform_services/gdpr/GDPRUtil.h"

namespace Slots {

// Creates the client of the platform's library. So far only Android has one.
static std::unique_ptr<IAdControl2Client> getAdControl2Client(IAdControl2Listener& listener,
                                                              const std::string& paramsName,
                                                              AdControlPlatforms platform, bool test,
                                                              const std::string& kvnid, bool consent,
                                                              bool gdpr) {
    if (platform != AdControlPlatforms::Android) return std::make_unique<InactiveClient>();
    return std::make_unique<AndroidAdControl2Client>(listener, paramsName, test, kvnid, consent, gdpr);
}

void AdControl::Start(const std::string& paramsName, AdControlPlatforms platform, bool test, bool consent,
                      bool gdpr) {
    // The new client is complete before the assignment destroys the previous one, so both exist
    // for a moment.
    adc = getAdControl2Client(*this, paramsName, platform, test, korvaneID, consent, gdpr);
    _startedBy = this;
}

// Stops the library if this object has started it, because it would call a destroyed object.
AdControl::~AdControl() {
    if (_startedBy == this) adc.reset();
}

IAdControl2Client& AdControl::Client() {
    if (!adc) adc = std::make_unique<InactiveClient>();
    return *adc;
}

// The stored id reaches a later client through `Start`; a client that already exists is told at
// once.
void AdControl::setKorvaneID(const std::string& id) {
    korvaneID = id;
    if (adc) adc->setKorvaneID(id);
}

AdControlController& AdControlController::Instance() {
    static auto& controller = Engine::OfThisRun<AdControlController>();
    return controller;
}

void AdControlController::Initialize() {
    // The permissions are read at this moment, so the player's answers must be known before the
    // call.
    AdControl.Start(ADPARAMS_FILE_ANDROID, AdControlPlatforms::Android, false, GDPRUtil::ConsentGiven(),
                    GDPRUtil::GDPREnabled());
}

}  // namespace Slots
