#pragma once

#include <string>
#include <vector>

#include "services/backend/events/Event.h"

namespace Services {

constexpr Seconds kMailIsKept = 7 * 24 * 3600;

// A message in an inbox, where it stays for a week at most. A friend request exists only as its message.
struct Mail {
    enum Kind { kAnnouncement, kLetter, kFriendRequest, kGift };  // a letter is opened to be read

    int kind = kAnnouncement;
    std::string header{}, body{};  // empty for requests and gifts, whose texts have the sender's present name
    std::string sender{};
    Coins coins = 0;
    std::string id{};  // `Post` sets these two
    Seconds sent = 0;
    bool seen = false;  // was listed in the open inbox
};
BOOST_DESCRIBE_STRUCT(Mail, (), (kind, header, body, sender, coins, id, sent, seen))

// `Post(member, {.header = "Welcome aboard", .body = "..."}, act.now)`. A full inbox loses its oldest gift,
// or its oldest message if it has none.
void Post(Player& recipient, Mail mail, Seconds now);

// The newest first; valid until the inbox changes.
std::vector<const Mail*> MailOf(const Player& player, Seconds now);
void RemoveMail(Player& player, const std::function<bool(const Mail&)>& isMeant);

}  // namespace Services
