/*
 * Installs the support SDK with the game's key, the desk's address and the bundle identifier, and
 * passes its session and unread-message events on to `HelpshiftDelegates`. The step then reports
 * success at once, without waiting for an answer from the SDK.
 */
#include "game/startup/loading/HelpShiftObserver.h"

#include "engine/object/Described.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/stores/Secrets.h"
#include "game/platform_services/support/HelpshiftDelegates.h"
#include "services/support/SupportSdk.h"

namespace Slots {

DESCRIBED(HelpShiftObserver, LoadingStep);

Engine::Routine HelpShiftObserver::Work() {
    SetupHelpshift();
    Report(1);
    Succeed();
    // Makes this function a coroutine, since it awaits nothing.
    co_return;
}

void HelpShiftObserver::SetupHelpshift() {
    HelpshiftDelegates* game = HelpshiftDelegates::Instance();
    // Wraps a member function of `HelpshiftDelegates` as a callback tied to that object.
    const auto tell = [game](void (HelpshiftDelegates::*event)(const std::string&)) {
        return Tied(game, [game, event](const std::string& text) { (game->*event)(text); });
    };
    Services::SupportSdk::Install(
        {TheSecrets().supportApiKey, WebAddresses::Find()->supportDesk, DeviceManager::Instance().BundleIdentifier()},
        {.SessionBegan = tell(&HelpshiftDelegates::helpshiftSessionBegan),
         .SessionEnded = tell(&HelpshiftDelegates::helpshiftSessionEnded),
         .ReceivedUnreadMessagesCount = tell(&HelpshiftDelegates::didReceiveUnreadMessagesCount)});
}

}  // namespace Slots
