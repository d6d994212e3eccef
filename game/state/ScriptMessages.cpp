#include "game/state/ScriptMessages.h"

#include "services/backend/client/GS.h"

namespace Slots {
namespace {

template <class Message>
bool Register(const char* className) {
    return Services::GS::RegisterMessage(
        className, [](Services::GSData message) { return std::make_unique<Message>(std::move(message)); });
}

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

}  // namespace Slots
