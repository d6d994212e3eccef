/*
 * Moves the player to another location, with a log line and a navigation report. Both ways of
 * moving start with BeginMove, which turns down a move to the current location, so that such a
 * move is neither logged nor reported. BeginMove doesn't change the location; its callers do.
 */
#include <boost/describe/enum_to_string.hpp>

#include "engine/object/Log.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"

// Moves between screens, which are reported to the analytics.
namespace Slots {

bool GameState::BeginMove(GameLocation newLocation, UIAction uiAction) {
    if (newLocation == CurrentLocation) return false;
    const auto name = [](auto value) { return boost::describe::enum_to_string(value, ""); };
    Engine::Log(Engine::LogLevel::Info, "GameState",
                Format("Location changed: {0} to {1} via action: {2}", name(CurrentLocation),
                       name(newLocation), name(uiAction)));
    return true;
}

void GameState::ChangeLocation(GameLocation newLocation, UIAction uiAction) {
    if (!BeginMove(newLocation, uiAction)) return;
    // Comes before the assignment, so that currentLocation in the report still names the place the
    // player is leaving.
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateNavigationEvent(newLocation, uiAction));
    CurrentLocation = newLocation;
}

Engine::Routine GameState::ChangeLocationAfterDelay(GameLocation newLocation, float delaySeconds,
                                                    UIAction uiAction) {
    if (!BeginMove(newLocation, uiAction)) co_return;
    // The move itself doesn't wait for the delay; only the report does.
    CurrentLocation = newLocation;
    co_await AnalyticsDispatcher::DispatchAfterDelay(
        AnalyticsDispatcher::CreateNavigationEvent(newLocation, uiAction), delaySeconds);
}

}  // namespace Slots
