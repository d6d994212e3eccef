#pragma once

#include <string>
#include <vector>

#include "services/backend/events/Event.h"

namespace Services {

// What waits in an inbox, for a week at most. A friend request is nothing but its message.
struct Mail {
    enum Kind { kAnnouncement, kLetter, kFriendRequest, kGift };  // a letter is opened to be read

    int kind = kAnnouncement;
    std::string header{},
        body{};  // requests and gifts have none: they are told with the sender's present name
    std::string sender{};
    Coins coins = 0;
    std::string id{};  // these two are given when it is posted
    Seconds sent = 0;
};
BOOST_DESCRIBE_STRUCT(Mail, (), (kind, header, body, sender, coins, id, sent))

// `Post(member, {.header = "Welcome aboard", .body = "..."}, act.now)`. A full inbox loses its oldest.
void Post(Player& recipient, Mail mail, Seconds now);

std::vector<const Mail*> MailOf(const Player& player, Seconds now);  // the newest first; until it is changed
void RemoveMail(Player& player, const std::function<bool(const Mail&)>& isMeant);

}  // namespace Services
