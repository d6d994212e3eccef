/*
 * Copies the player's situation into the keys of the crash reports. Each Initialize method
 * subscribes to events of other parts of the game, and the listeners overwrite a key with the
 * latest value. InitializeGameUiView needs an existing OverlayManager, as it uses the instance
 * without a check.
 */
#include "game/platform_services/CrashlyticsExtender.h"

#include "engine/app/Application.h"
#include "engine/object/OfThisRun.h"
#include "game/core/device/LowMemoryObserver.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/crash_reports/Crashlytics.h"

namespace Slots {

CrashlyticsExtender& CrashlyticsExtender::Instance() {
    // The static reference keeps the result of the first lookup for later calls.
    static auto& extender = Engine::OfThisRun<CrashlyticsExtender>();
    return extender;
}

void CrashlyticsExtender::AddKey(const std::string& argKey, const std::string& argVal) {
    Services::Crashlytics::SetKeyValue(argKey, argVal);
}

template <class... Args, class Listener>
void CrashlyticsExtender::ListenOnce(Engine::Event<Args...>& event, Listener listener) {
    // Removing this object's earlier listener first keeps a repeated call from adding a second
    // one.
    event.RemoveListenersOf(this);
    event.Add(this, listener);
}

void CrashlyticsExtender::InitializeSlotUtils() {
    ListenOnce(SlotsUtils::CrashlyticOnSceneLoad,
               [](const std::string& scene) { AddKey("Location", scene); });
    ListenOnce(V4VCController::WatchingChanged,
               [](bool isWatching) { AddKey("Is_Watching_V4VC", isWatching ? "true" : "false"); });
    // Gives the key a value for reports made before the first change.
    AddKey("Is_Watching_V4VC", "false");
    ListenOnce(Engine::TheApplication().MemoryIsLow, [] {
        if (const auto& observer = LowMemoryObserver::Instance())
            AddKey("Low_Memory_Count", std::to_string(observer->ObservationCount));
    });
}

void CrashlyticsExtender::InitializeGameUiView() {
    ListenOnce(GameViewBonuses::CrashlyticsBonusStarted,
               [](const std::string& bonus) { AddKey("Bonus", bonus); });
    ListenOnce(OverlayManager::Instance()->OnOverlaysShowing,
               [](const std::string& dialog) { AddKey("Overlay_Visible", dialog); });
    AddKey("Overlay_Visible", "false");
}

}  // namespace Slots
