#include "game/platform_services/CrashlyticsExtender.h"

#include "engine/app/Application.h"
#include "game/core/device/LowMemoryObserver.h"
#include "game/lobby/LobbyViewController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/crash_reports/Crashlytics.h"

namespace Slots {
namespace {

constexpr const char *CRASH_KEY_LOCATION = "Location", *CRASH_KEY_MACHINE = "Machine",
                     *CRASH_KEY_BONUS = "Bonus", *CRASH_OVERLAY_VISIBLE = "Overlay_Visible",
                     *CRASH_WATCHING_V4VC = "Is_Watching_V4VC",
                     *CRASH_KEY_LOWMEMORYCOUNT = "Low_Memory_Count";

auto WriteTo(const char* key) {
    return [key](const std::string& value) { CrashlyticsExtender::AddKey(key, value); };
}

}  // namespace

CrashlyticsExtender& CrashlyticsExtender::Instance() {
    static CrashlyticsExtender extender;
    return extender;
}

void CrashlyticsExtender::AddKey(const std::string& argKey, const std::string& argVal) {
    Services::Crashlytics::SetKeyValue(argKey, argVal);
}

// The game may load anew as often as it likes: one listener is enough.
void CrashlyticsExtender::InitializeSlotUtils() {
    SlotsUtils::CrashlyticOnSceneLoad.RemoveListenersOf(this);
    SlotsUtils::CrashlyticOnSceneLoad.Add(this, WriteTo(CRASH_KEY_LOCATION));
    Engine::TheApplication().MemoryIsLow.RemoveListenersOf(this);
    Engine::TheApplication().MemoryIsLow.Add(this, &CrashlyticsExtender::OnMemoryIsLow);
}

void CrashlyticsExtender::OnMemoryIsLow() {
    if (const auto& observer = LowMemoryObserver::Instance())
        AddKey(CRASH_KEY_LOWMEMORYCOUNT, std::to_string(observer->ObservationCount));
}

void CrashlyticsExtender::InitializeLobbyView(LobbyViewController* argLobbyViewController) {
    if (!argLobbyViewController || argLobbyViewController->CrashlyticOnSceneLoad) return;
    argLobbyViewController->CrashlyticOnSceneLoad = WriteTo(CRASH_KEY_LOCATION);
    argLobbyViewController->CrashlyticOnMachineLoadStart = WriteTo(CRASH_KEY_MACHINE);
    argLobbyViewController->CrashlyticIsWatchingVideoAd = WriteTo(CRASH_WATCHING_V4VC);
    AddKey(CRASH_WATCHING_V4VC, "false");
}

void CrashlyticsExtender::InitializeGameUiView(GameViewUIController* argGameViewUiController) {
    if (argGameViewUiController && !argGameViewUiController->CrashlyticsBonusStarted)
        argGameViewUiController->CrashlyticsBonusStarted = WriteTo(CRASH_KEY_BONUS);
    auto& dialogs = OverlayManager::Instance()->OnOverlaysShowing;
    dialogs.RemoveListenersOf(this);
    dialogs.Add(this, WriteTo(CRASH_OVERLAY_VISIBLE));
    AddKey(CRASH_OVERLAY_VISIBLE, "false");
}

}  // namespace Slots
