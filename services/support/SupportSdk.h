#pragma once

#include <functional>
#include <string>

#include <boost/json/object.hpp>

// The client library of the support desk, with frequent questions and a conversation. On this machine nobody
// answers. Messages of the player are written to "services/support/conversation.jsonl" among the game's
// files. The player sees a line with an "answer" that somebody adds there.
namespace Services::SupportSdk {

struct Settings {
    std::string apiKey, domain, appId;  // identify the game's support desk
};

// Called on the main thread.
struct Delegate {
    std::function<void(const std::string&)> SessionBegan, SessionEnded;
    std::function<void(const std::string&)> ReceivedUnreadMessagesCount;  // "2"
};

void Install(Settings settings, Delegate delegate);

// Opens the desk. Data under "hs-custom-metadata" in the configuration are added to each message.
void ShowFAQs(boost::json::object configuration);
void ShowConversation(boost::json::object configuration);
bool IsOpen();

// Stands in for opening the device's mail program. The draft is written to "services/support/mails.jsonl".
void KeepMail(const std::string& address, const std::string& subject, const std::string& body);

}  // namespace Services::SupportSdk
