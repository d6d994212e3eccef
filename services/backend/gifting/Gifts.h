#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "services/backend/friends/Inbox.h"

// Coins that friends send each other. A gift waits in the inbox for a week, and costs the sender nothing. The
// player opens it there or in the window "Gifts": a day allows one from each friend, and a number in all.
namespace Services {

// What a player has done on a certain day. Counts only on that day.
struct GiftingDay {
    std::int64_t day = 0;
    bool hasHouseGift = false;
    std::vector<std::string> recipients{}, givers{};  // who got a gift, and whose gifts were opened
};
BOOST_DESCRIBE_STRUCT(GiftingDay, (), (day, hasHouseGift, recipients, givers))
inline constexpr Mark<GiftingDay> kGiftingDay{"gifting day"};
GiftingDay TodayOf(const Act& act);

// A number of "GiftingConfig", such as "friendGiftCoins".
Coins GiftingNumber(const Act& act, std::string_view name);

// Does nothing and answers false if the friend has already had today's gift.
bool SendGift(Act& act, Player& recipient);

// Puts a gift into the inbox without asking whether it is allowed.
void PostGift(const Act& act, Player& recipient, const std::string& sender);

// One from each friend whose gift was not opened today, the newest first. The others wait for another day.
std::vector<const Mail*> WaitingGifts(const Act& act);
// As many of them as the player may still open today.
std::vector<const Mail*> GiftsOfToday(const Act& act);

struct OpenedGift {
    Coins coins = 0, paid = 0;  // without and with the bonus of the league
};
std::optional<OpenedGift> OpenGift(Act& act, std::string_view id);  // no value if it is none of today's

}  // namespace Services
