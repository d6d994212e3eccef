#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "services/backend/book/RecordShelf.h"
#include "services/backend/book/Records.h"

namespace Services {

struct TownState {
    std::uint64_t seed = 0;
    Seconds playedUntil = 0;
    std::map<std::string, Seconds> summoned;  // additional visits, by person
};
BOOST_DESCRIBE_STRUCT(TownState, (), (seed, playedUntil, summoned))
constexpr Shared<TownState> kTown{"town"};
constexpr std::string_view kTheTown = "quay";

// A random number that is always the same for the same arguments.
constexpr std::uint64_t LuckOf(std::uint64_t seed, std::string_view name, Seconds moment) {
    for (const char letter : name) seed = (seed ^ std::uint8_t(letter)) * 0x100000001b3u;
    seed += std::uint64_t(moment) * 0x9e3779b97f4a7c15u;
    seed = (seed ^ seed >> 30) * 0xbf58476d1ce4e5b9u;
    seed = (seed ^ seed >> 27) * 0x94d049bb133111ebu;
    return seed ^ seed >> 31;
}

}  // namespace Services
