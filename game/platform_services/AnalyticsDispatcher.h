#pragma once

#include <memory>
#include <string>

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "game/platform_services/AnalyticsEvent.h"

namespace Slots {

enum class GameLocation;
enum class UIAction;
struct PurchaseReceipt;

// Makes the reports about what happens in the game, and hands them to whoever listens.
//
//     AnalyticsDispatcher::Dispatch(
//         AnalyticsDispatcher::CreateBasicEvent("machineEntered").AddParameter("machineId", machine));
namespace AnalyticsDispatcher {

inline Engine::Event<const AnalyticsEvent&> DispatchAction;
inline Engine::Event<const PurchaseReceipt&> TransactionDispatchAction;

AnalyticsEvent CreateBasicEvent(const std::string& eventName);
// A step in a tutorial; what is empty is left out.
AnalyticsEvent CreateFTUEEvent(const std::string& ftueAction, const std::string& ftueType,
                               const std::string& hintType, const std::string& ftueID);
AnalyticsEvent CreateNavigationEvent(GameLocation destination, UIAction uiAction);
AnalyticsEvent CreateUserInfoEvent(const std::string& fireType);  // `fireType`: "Initial Loading"

void Dispatch(const AnalyticsEvent& analyticsEvent);
Engine::Routine DispatchAfterDelay(AnalyticsEvent analyticsEvent, float delaySeconds);
void DispatchTransactionEvent(const PurchaseReceipt& purchaseReceipt);

}  // namespace AnalyticsDispatcher
}  // namespace Slots
