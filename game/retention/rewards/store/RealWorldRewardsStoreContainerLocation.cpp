// Determines the location of the device before the rewards store opens. This ends with a position, or with
// the player leaving the store.
#include "engine/object/Log.h"
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/store/RealWorldRewardsStoreContainer.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/location/LocalLocation.h"

namespace Slots {

using Services::LocalLocation;

// Marks that the player's consent has been reported, so that the event is sent once and not at
// each opening.
constexpr const char* GEO_LOCATION_ACCEPTED_TAG = "GEO_LOCATION_ACCEPTED";
constexpr float kAccuracy = 500;  // metres
constexpr int kSecondsForAFix = 20;

void RealWorldRewardsStoreContainer::StartGate() {
    // Ends an earlier attempt together with its prompt, so that only one search runs at a time.
    CloseGate();
    if (IsActiveAndEnabled()) _locating = StartRoutine(GetLocation());
}

// StartGate and OnDisabled both use this, so it has to work at each stage, also when no search or
// prompt is active.
void RealWorldRewardsStoreContainer::CloseGate() {
    _locating.Stop();
    _protocol.PopProtocol();
    LocalLocation::OnThisDevice().Stop();
}

Engine::Routine RealWorldRewardsStoreContainer::GetLocation() {
    using enum LocalLocation::Status;
    LocalLocation& location = LocalLocation::OnThisDevice();
    if (!location.IsEnabledByUser()) co_return AskForLocation();

    if (Engine::Preferences::GetInteger(GEO_LOCATION_ACCEPTED_TAG) == 0) {
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateUserInfoEvent("Geo-location accept"));
        Engine::Preferences::SetInteger(GEO_LOCATION_ACCEPTED_TAG, 1);
        Engine::Preferences::Flush();
    }
    // If location access is withdrawn later, the next attempt explains the reasons again.
    shownGeolocationReasonsPrompt = false;

    location.Start(kAccuracy);
    _loadingIndicator->SetActive(true);
    // Checks once a second and stops early when the status changes. A device that stays in
    // Initializing costs the full 20 seconds.
    for (int waits = 0; waits < kSecondsForAFix && location.CurrentStatus() == Initializing; ++waits)
        co_await Engine::Seconds(1);
    _loadingIndicator->SetActive(false);
    // Read before the service is stopped, so that stopping it cannot influence the result.
    const LocalLocation::Status status = location.CurrentStatus();
    location.Stop();

    // Running is the one success. A search that is still initializing after the last wait is
    // handled like a failure.
    if (status == Running)
        co_return OnLocationRetrieved(location.LastFix().latitude, location.LastFix().longitude);
    Engine::LogWarning(status == Failed ? "Unable to determine device location"
                                        : "Can not determine location");
    OnLocationDetailsUnavailable();
}

// Explains the reason first. Then the device asks for its permission.
void RealWorldRewardsStoreContainer::AskForLocation() {
    const auto tryAgainIf = [this](bool isAllowed) {
        if (IsActiveAndEnabled()) isAllowed ? StartGate() : OnLocationDetailsUnavailable();
    };
    // The first call shows the reasons. If the player agrees, StartGate runs GetLocation again; if
    // location is still unavailable, the second call finds the flag set and goes on to the
    // permission.
    if (!std::exchange(shownGeolocationReasonsPrompt, true))
        return WhenAnswered(Overlays::ShowGeoLocationRequestPrompt(),
                            [tryAgainIf](auto button) { tryAgainIf(button == Overlay::Left); });
    // Permission is there but location is still not enabled, so asking for permission again would
    // not help. The prompt is told that location is switched off on the device.
    if (LocalLocation::OnThisDevice().HasPermission()) return OnLocationDetailsUnavailable(true);
    RewardTools::PlaySound("rwr_geo_permission_window_appear_event");
    LocalLocation::OnThisDevice().RequestPermission(Tied(this, tryAgainIf));
}

void RealWorldRewardsStoreContainer::OnLocationDetailsUnavailable(bool GPSDisabled) {
    // A retry starts the whole gate again; another answer leaves the store.
    WhenAnswered(Overlays::ShowGeoLocationUnavilablePrompt(GPSDisabled),
                 [this](auto button) { button == Overlay::RightOrCenter ? StartGate() : Leave(); });
}

void RealWorldRewardsStoreContainer::WhenAnswered(
    Engine::Ref<Overlay> prompt, std::function<void(Overlay::OverlayResultButtonType)> react) {
    _protocol = Overlays::PushProtocol(
        {.DidDismissOverlay = [this, asked = prompt.Get(), react](Overlay& overlay, auto button) {
            // Other overlays can be dismissed while this prompt is open, and their answers must
            // not count. The pointer is only compared, not followed.
            if (&overlay != asked) return;
            // A copy, because this callback is destroyed together with the protocol.
            const auto reaction = react;
            // Popped before the reaction, because the reaction may open another prompt and store
            // its protocol in the same member. Popping afterwards would remove the new one.
            _protocol.PopProtocol();
            reaction(button);
        }});
}

}  // namespace Slots
