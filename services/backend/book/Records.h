#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include <boost/describe.hpp>
#include <boost/json.hpp>

namespace Services {

using Coins = std::int64_t;
using Seconds = std::int64_t;  // since 1970, in universal time; 0 for never

constexpr Seconds kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;  // a player's day: see Days.h

// The values of a player that every spin changes.
struct Balances {
    Coins coins = 0;
    std::int64_t experience = 0;  // within the level
    int level = 1;
    Coins vault = 0;
    std::int64_t keys = 0;
    std::int64_t leaguePoints = 0;
    std::int64_t rewardPoints = 0;  // "qbucks"
    int vaultsOpened = 0;

    bool operator==(const Balances&) const = default;
};
BOOST_DESCRIBE_STRUCT(Balances, (),
                      (coins, experience, level, vault, keys, leaguePoints, rewardPoints, vaultsOpened))

struct OwnedItem {
    std::string id;
    Seconds acquired = 0;
    bool seen = false;
    boost::json::object type;
};
BOOST_DESCRIBE_STRUCT(OwnedItem, (), (id, acquired, seen, type))

// Everything else about a player.
struct PlayerDetails {
    std::string displayName;
    std::string friendCode;
    std::string currentMachine;
    bool onboardingComplete = false;
    bool tutorialComplete = false;
    int tutorialsSkippedTo = 0;  // accounts that began at a higher level have no tutorials up to it
    bool showsFavorites = false;
    Seconds created = 0;
    Seconds lastLobbyCollect = 0;
    Seconds nextStoreBonus = 0;
    std::vector<OwnedItem> items;
    std::string facebookId;
    std::string mergedInto;        // the id of the player that this account was merged into
    boost::json::object features;  // small personal settings, by name
};
BOOST_DESCRIBE_STRUCT(PlayerDetails, (),
                      (displayName, friendCode, currentMachine, onboardingComplete, tutorialComplete,
                       tutorialsSkippedTo, showsFavorites, created, lastLobbyCollect, nextStoreBonus, items,
                       facebookId, mergedInto, features))

// How far a player has filled a jackpot tier.
struct JackpotFill {
    Coins coins = 0;    // for tiers that grow with each spin
    Seconds since = 0;  // for tiers that grow with time
};
BOOST_DESCRIBE_STRUCT(JackpotFill, (), (coins, since))

// The state of a machine for a player.
struct MachineState {
    bool unlocked = false;
    int spins = 0;
    int betIndex = 0;
    Seconds unlockedAt = 0;
    Seconds lastEntered = 0;
    Seconds favoriteSince = 0;
    std::map<std::string, JackpotFill> jackpots;
    Coins betsToShare = 0;  // that the town's jackpots have yet to get
};
BOOST_DESCRIBE_STRUCT(MachineState, (),
                      (unlocked, spins, betIndex, unlockedAt, lastEntered, favoriteSince, jackpots,
                       betsToShare))

// A paid spin, as the book keeps it.
struct SpinEntry {
    std::string machine;
    Coins bet = 0;
    Coins win = 0;    // with a jackpot's
    Coins award = 0;  // for challenges and new levels
    std::int64_t experience = 0;
    Seconds at = 0;
};
BOOST_DESCRIBE_STRUCT(SpinEntry, (), (machine, bet, win, award, experience, at))

}  // namespace Services
