/*
 * Connects the class names of the backend's messages with C++ types while static objects are being
 * initialised. It also gives the jackpot message an extra step, which writes the reset time into
 * the player's machine state before the listeners hear of it.
 */
#include "game/state/ScriptMessages.h"

#include "game/state/player/SlotsGSPlayerState.h"
#include "services/backend/client/GS.h"

namespace Slots {
namespace {

// Registers a factory for one class name. The message type needs a constructor that takes the
// data, which is why the subclasses inherit theirs.
template <class Message>
bool Register(const char* className) {
    return Services::GS::RegisterMessage(
        className, [](Services::GSData message) { return std::make_unique<Message>(std::move(message)); });
}

// Nobody reads these results: initialising the array is what makes the calls. A new kind of
// message needs its own line here.
[[maybe_unused]] const bool areRegistered[] = {
    Register<ScriptMessage_ProgressiveJackpot>(".ScriptMessage_ProgressiveJackpot"),
    Register<ScriptMessage_BalanceUpdate>(".ScriptMessage_BalanceUpdate"),
    Register<ScriptMessage_DailyChallengesUpdate>(".ScriptMessage_DailyChallengesUpdate"),
    Register<ScriptMessage_SpecialOffer>(".ScriptMessage_SpecialOffer"),
    Register<ScriptMessage_VIPUpdate>(".ScriptMessage_VIPUpdate"),
    Register<ScriptMessage_jtest01>(".ScriptMessage_jtest01"),
};

}  // namespace

ScriptMessage_ProgressiveJackpot::ScriptMessage_ProgressiveJackpot(std::string_view machineName,
                                                                   std::string_view tierName,
                                                                   std::string_view resetTimestamp)
    : ScriptMessage(boost::json::object{{"data",
                                         {{"resetTimestamp", resetTimestamp},
                                          {"tierName", tierName},
                                          {"internalMachineName", machineName}}}}) {}

void ScriptMessage_ProgressiveJackpot::NotifyListeners() {
    // A member that is absent reads as an empty text, which then matches no tier.
    const auto text = [data = Data()](const char* key) { return data.GetString(key).value_or(""); };
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto machine = player ? player->GetMachineState(text("internalMachineName")) : nullptr;
    const auto reset = SlotsGSMachineState::ResetOf(text("tierName"));
    // The reset is a pointer to a member, so "Major" overwrites the machine's Major. Without a
    // player, a known machine or a known tier nothing is written, but the listeners are still
    // called.
    if (machine && reset) (*machine).*reset = text("resetTimestamp");
    ScriptMessage::NotifyListeners();
}

}  // namespace Slots
