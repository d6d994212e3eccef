#pragma once

#include "engine/object/Event.h"
#include "services/backend/client/GSMessage.h"

// Messages that this game's backend sends without a request. Each kind of message has its own listeners:
//
//     ScriptMessage_SpecialOffer::Listener.Add(this, &SpecialOfferManager::OnReceiveSpecialOffer);
namespace Slots {

template <class Message>
class ScriptMessage : public Services::GSMessage {
public:
    using GSMessage::GSMessage;

    static inline Engine::Event<const Message&> Listener;
    void NotifyListeners() override { Listener(static_cast<const Message&>(*this)); }
};

// A jackpot that all players share was won, so its counter starts anew. The data are "internalMachineName",
// "tierName" and "resetTimestamp". The machine's state has taken them over when the listeners are called.
class ScriptMessage_ProgressiveJackpot : public ScriptMessage<ScriptMessage_ProgressiveJackpot> {
public:
    using ScriptMessage::ScriptMessage;
    ScriptMessage_ProgressiveJackpot(std::string_view machineName, std::string_view tierName,
                                     std::string_view resetTimestamp);
    void NotifyListeners() override;
};

class ScriptMessage_BalanceUpdate : public ScriptMessage<ScriptMessage_BalanceUpdate> {
    using ScriptMessage::ScriptMessage;
};
class ScriptMessage_DailyChallengesUpdate : public ScriptMessage<ScriptMessage_DailyChallengesUpdate> {
    using ScriptMessage::ScriptMessage;
};
class ScriptMessage_SpecialOffer : public ScriptMessage<ScriptMessage_SpecialOffer> {
    using ScriptMessage::ScriptMessage;
};
class ScriptMessage_VIPUpdate : public ScriptMessage<ScriptMessage_VIPUpdate> {
    using ScriptMessage::ScriptMessage;
};
class ScriptMessage_jtest01 : public ScriptMessage<ScriptMessage_jtest01> {  // for testing the connection
    using ScriptMessage::ScriptMessage;
};

}  // namespace Slots
