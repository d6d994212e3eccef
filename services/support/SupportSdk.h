#pragma once

#include <functional>
#include <string>

#include <boost/json/object.hpp>

// The support desk's client library: pages with answers, and a conversation with somebody who has more of
// them. On this machine nobody sits there: what players write lies in "services/support/conversation.jsonl"
// among the game's files, and a line with an "answer" that is added there is read by the player.
namespace Services::SupportSdk {

struct Settings {
    std::string apiKey, domain, appId;  // of the maker's desk
};

// Called on the main thread. The texts are for the desk's own purposes.
struct Delegate {
    std::function<void(const std::string&)> SessionBegan, SessionEnded;
    std::function<void(const std::string&)> ReceivedUnreadMessagesCount;  // "2"
};

void Install(Settings settings, Delegate delegate);

// Opens the pages. What the configuration holds under "hs-custom-metadata" goes with every message.
void ShowFAQs(boost::json::object configuration);
void ShowConversation(boost::json::object configuration);

// A letter that the player writes in his own mail program: its draft is kept in
// "services/support/mails.jsonl".
void KeepMail(const std::string& address, const std::string& subject, const std::string& body);

}  // namespace Services::SupportSdk
