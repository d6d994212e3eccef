#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

struct BetTier {
    Coins betAmount = 0;
    double boostAmount = 1;  // factor for the experience that a bet earns
    int unlockLevel = 1;
};

// A tier of a machine's jackpots. It can be won with bets from `minBetIndex` to `maxBetIndex`.
struct JackpotTier {
    std::string name;
    bool isShared = false;  // belongs to the whole town; the others are personal
    int minBetIndex = 0, maxBetIndex = 0;
    bool growsWithTime = false;  // if false, it grows with each spin
    std::vector<Coins> increments;
    Coins min = 0, max = 0;
    double coinsPerSecond = 0, percentPerSecond = 0;
    int minBets = 0, maxBets = 0;  // limits in bets, used in place of `min` and `max` if they are set

    Coins Lowest(Coins bet) const { return minBets > 0 ? minBets * bet : min; }
    Coins Highest(Coins bet) const { return maxBets > 0 ? maxBets * bet : max; }
    double PerSecond(Coins bet) const {
        return coinsPerSecond >= 1 ? coinsPerSecond
                                   : percentPerSecond / 100 * (maxBets - minBets) * double(bet);
    }
};

// A machine of the lobby. A machine without math models is still being built, and only announced there.
struct OfferedMachine {
    std::string name;
    boost::json::object profile;  // as the client reads it
    boost::json::array mathModels;
    std::shared_ptr<const SlotMachine> slots;
    std::vector<BetTier> bets;
    boost::json::array betsAsWritten;
    std::vector<JackpotTier> jackpots;  // the highest first; empty on machines without jackpots
    boost::json::array jackpotsAsWritten;
    int keyCost = 0;                  // 0 if keys cannot open it
    std::optional<int> opensAtLevel;  // no value if only keys open it
};

// Numbers of the economy, read from the game's configuration.
struct Economy {
    Coins firstCoins = 0;  // of a new player
    Coins facebookAward = 0;
    std::vector<std::int64_t> experience;    // entry i is needed to leave level i + 1
    std::vector<Coins> coinsForLevel;        // entry i is paid on reaching level i + 2
    std::vector<std::int64_t> keysForLevel;  // by level
    std::vector<Coins> lobbyCoins;           // by level - 1
    std::int64_t secondsToLobbyCoins = 0;
    Coins vaultStart = 0, vaultLimit = 0;
    float vaultShare = 0;  // the share of each bet that goes to the vault
    Coins coinsForVideo = 0;
    int videoLimit = 0;  // within the time after which the next may be watched
    std::int64_t secondsToVideo = 0;

    std::int64_t ExperienceFor(int level) const;  // none beyond the table: nobody rises there
    Coins CoinsFor(int level) const;
    std::int64_t KeysFor(int level) const;
    Coins LobbyCoinsAt(int level) const;
};

// Everything that authors have written for the backend: the machines with their math, the game's
// configuration, and the store. Does not change while the backend runs.
class Offers {
public:
    // `settings` is content/backend. `machines` has a folder for each machine, with its math in "models".
    Offers(const std::filesystem::path& settings, const std::filesystem::path& machines);

    const std::vector<OfferedMachine>& Machines() const { return _machines; }  // in the lobby's order
    const OfferedMachine* FindMachine(std::string_view name) const;

    // A property set by its short code, and a member of the game's own one; empty if there is none.
    const boost::json::object& PropertySet(std::string_view shortCode) const;
    const boost::json::object& GameConfig(std::string_view member) const;

    // A file of content/backend by its name without ".json"; empty if there is none.
    const boost::json::object& Document(std::string_view name) const;

    const Economy& Money() const { return _economy; }
    const boost::json::object& Store() const { return _store; }
    const boost::json::array& FirstItems() const { return _firstItems; }

private:
    void ReadEconomy();
    void ReadMachines(const boost::json::object& json, const std::filesystem::path& machines);

    std::map<std::string, boost::json::object, std::less<>> _propertySets, _documents;
    Economy _economy;
    std::vector<OfferedMachine> _machines;
    boost::json::object _store;
    boost::json::array _firstItems;
};

// Reads a number of a configuration. Answers `otherwise` if it is missing.
template <class Number>
Number NumberIn(const boost::json::object& json, std::string_view name, Number otherwise = 0) {
    const auto* value = json.if_contains(name);
    return value && value->is_number() ? value->to_number<Number>() : otherwise;
}
inline bool IsSwitchedOn(const boost::json::object& config) {
    const auto* enabled = config.if_contains("enabled");
    return enabled && *enabled == true;
}
std::string TextIn(const boost::json::object& json, std::string_view name);
std::vector<Coins> NumbersIn(const boost::json::object& json, std::string_view name);

// Puts what is known only now into the gap of an author's text, such as "{goal}".
void FillGap(std::string& text, std::string_view gap, const std::string& value);
std::string NumberText(std::int64_t number);  // "12,500"

}  // namespace Services
