/*
 * Reads the settings from JSON files when Offers is constructed, and answers questions about them
 * afterwards. Property sets and documents are loaded first, because the economy and the machines
 * are built from them. Lookups by name return an empty object for what is missing, so readers such
 * as TextIn and NumbersIn fall back to empty values without a check by the caller. A machine whose
 * models or bets cannot be used stays in the list without slots, while the others are read as
 * usual.
 */
#include "services/backend/offers/Offers.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/object/Log.h"
#include "services/backend/spins/MachineModels.h"
#include "services/backend/spins/Members.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

// Lookups return references, so what stands for a missing object has to live as long as the
// program.
const object kNothing;
// This file is a list, and is read by the analytics service.
constexpr const char* kOfTheAnalytics = "campaigns";

// Changes only the letters A to Z, whatever the locale is.
std::string InLowerCase(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}

std::vector<BetTier> ReadBets(const array& written) {
    std::vector<BetTier> bets;
    for (const auto& entry : written) {
        const auto& tier = entry.as_object();
        bets.push_back({NumberIn<Coins>(tier, "betAmount"), NumberIn<double>(tier, "boostAmount", 1),
                        NumberIn<int>(tier, "unlockLevel", 1)});
    }
    return bets;
}

// The written order is kept, because DropBetsAboveJackpots goes by the first tier that is left.
array SwitchedOn(const array& tiers) {
    array on;
    for (const auto& tier : tiers)
        if (IsSwitchedOn(tier.as_object())) on.push_back(tier);
    return on;
}

std::vector<JackpotTier> ReadJackpots(const array& written) {
    std::vector<JackpotTier> tiers;
    for (const auto& entry : written) {
        const auto& json = entry.as_object();
        JackpotTier tier;
        tier.name = TextIn(json, "name");
        tier.isShared = TextIn(json, "scope") == "global";
        tier.minBetIndex = NumberIn<int>(json, "minBetIndex");
        tier.maxBetIndex = NumberIn<int>(json, "maxBetIndex");
        tier.growsWithTime = TextIn(json, "accRate") == "perSecond";
        tier.increments = NumbersIn(json, "coinIncArray");
        tier.min = NumberIn<Coins>(json, "min");
        tier.max = NumberIn<Coins>(json, "max");
        tier.coinsPerSecond = NumberIn<double>(json, "coinInc");
        tier.percentPerSecond = NumberIn<double>(json, "percentInc");
        // All players see the same number, whatever they bet.
        if (tier.isShared && (!tier.growsWithTime || tier.coinsPerSecond < 1))
            throw std::runtime_error("the shared jackpot " + tier.name + " needs coins per second");
        // For other tiers, minBets and maxBets keep their defaults, even if the file has values
        // for them.
        if (tier.growsWithTime && !tier.isShared) {
            tier.minBets = NumberIn<int>(json, "minMult");
            tier.maxBets = NumberIn<int>(json, "maxMult");
        }
        tiers.push_back(std::move(tier));
    }
    return tiers;
}

// Levels beyond the end of a table have its last entry.
Coins Entry(const std::vector<Coins>& table, int index) {
    // Has to come before the clamp, whose upper limit would be -1 for an empty table.
    if (table.empty()) return 0;
    return table[std::size_t(std::clamp(index, 0, int(table.size()) - 1))];
}

// Bets that are large compared with a jackpot would win it every few spins, so they are removed.
void DropBetsAboveJackpots(OfferedMachine& machine) {
    if (machine.jackpots.empty()) return;
    // The index counts from 0, so a maxBetIndex of 4 leaves five bets. It is taken from the first
    // jackpot alone.
    const auto count = std::size_t(machine.jackpots.front().maxBetIndex) + 1;
    if (machine.betsAsWritten.size() > count) machine.betsAsWritten.resize(count);
}

// Throws if a bet cannot be divided by the lines or ways of the machine, because coins would get lost.
void CheckBets(const OfferedMachine& machine) {
    for (const auto& bet : machine.bets)
        if (!machine.slots->Takes(bet.betAmount))
            throw std::runtime_error(machine.name + ": a bet of " + std::to_string(bet.betAmount) +
                                     " does not fit its lines, or its prizes");
}

// Works on its own copy of the machine and returns it complete or throws. So a failure halfway,
// even in the last check, leaves the caller's machine without slots and bets.
OfferedMachine WithMath(OfferedMachine machine, const std::filesystem::path& folder, const array& bets,
                        const array& jackpots) {
    const MachineModels models(folder);
    machine.slots = std::make_shared<const SlotMachine>(models.models, models.outcomes);
    auto& names = machine.profile["MathModels"].emplace_array();
    for (const auto& model : models.models) {
        names.push_back(model.at("id"));
        machine.mathModels.push_back(model);
    }
    machine.betsAsWritten = bets;
    machine.jackpotsAsWritten = jackpots;
    machine.jackpots = ReadJackpots(jackpots);
    // Needs the jackpots from the line above, and must come before ReadBets, so that the written
    // bets and the parsed ones remain the same list.
    DropBetsAboveJackpots(machine);
    machine.bets = ReadBets(machine.betsAsWritten);
    CheckBets(machine);
    return machine;
}

}  // namespace

// Files are known by their names without the extension. The folder of property sets must exist, or
// the iterator throws.
Offers::Offers(const std::filesystem::path& settings, const std::filesystem::path& machines) {
    for (const auto& entry : std::filesystem::directory_iterator(settings / "property_sets"))
        _propertySets[entry.path().stem().string()] = ReadJsonFile(entry.path());
    for (const auto& entry : std::filesystem::directory_iterator(settings))
        if (entry.path().extension() == ".json" && entry.path().stem() != kOfTheAnalytics)
            _documents[entry.path().stem().string()] = ReadJsonFile(entry.path());
    ReadEconomy();
    _store = Document("store");
    // Unlike the values of the economy, this list is required: without it the construction fails.
    _firstItems = Document("items").at("firstItems").as_array();
    ReadMachines(Document("machines"), machines);
}

void Offers::ReadEconomy() {
    const auto& start = GameConfig("EconomyConfiguration");
    _economy.firstCoins = NumberIn<Coins>(start, "NewPlayerCoinAward");
    _economy.facebookAward = NumberIn<Coins>(start, "FacebookConnectAward");

    _economy.experience = NumbersIn(GameConfig("ExperiencePerLevel"), "xpTable");
    // Without the first entry, index 0 belongs to level 1. A table of 0, 100, 250 becomes 100,
    // 250, so level 1 needs 100 and level 2 needs 250.
    if (!_economy.experience.empty()) _economy.experience.erase(_economy.experience.begin());
    _economy.coinsForLevel = NumbersIn(GameConfig("CoinsAwardedPerLevel"), "CoinsAwardedPerLevel");
    _economy.keysForLevel = NumbersIn(GameConfig("KeyConfig"), "KeysPerLevel");

    const auto& lobby = GameConfig("EconomyLobbyCoins");
    _economy.lobbyCoins = NumbersIn(lobby, "Coins");
    _economy.secondsToLobbyCoins = NumberIn<std::int64_t>(lobby, "IntervalInSeconds");

    // Without this entry, the vault keeps the defaults of Economy.
    if (const auto* written = PropertySet("Vavur_Config").if_contains("Vavur_Configuration")) {
        const auto& vault = written->as_object();
        _economy.vaultStart = NumberIn<Coins>(vault, "startValue");
        _economy.vaultLimit = NumberIn<Coins>(vault, "maxValue");
        _economy.vaultShare = NumberIn<float>(vault, "earnRate");
    }

    const auto& videos = GameConfig("Store_NewData_V4VC");
    _economy.coinsForVideo = NumberIn<Coins>(videos, "Value");
    _economy.videoLimit = NumberIn<int>(videos, "VideoLimit");
    _economy.secondsToVideo = NumberIn<std::int64_t>(videos, "RechargeSeconds");
}

std::int64_t Economy::ExperienceFor(int level) const {
    // Levels outside the table get the largest number there is, which no real amount of experience
    // exceeds. So the last level has no end, where Entry would repeat the last step.
    constexpr auto never = std::numeric_limits<std::int64_t>::max();
    return level >= 1 && level <= int(experience.size()) ? experience[std::size_t(level - 1)] : never;
}
// The first entry belongs to level 2. Level 1 gets it as well, because Entry raises index -1 to 0.
Coins Economy::CoinsFor(int level) const { return Entry(coinsForLevel, level - 2); }
Coins Economy::LobbyCoinsAt(int level) const { return Entry(lobbyCoins, level - 1); }
// The level itself is the index here, and levels beyond the table get no keys instead of the last
// entry.
std::int64_t Economy::KeysFor(int level) const {
    return level >= 0 && level < int(keysForLevel.size()) ? keysForLevel[std::size_t(level)] : 0;
}

void Offers::ReadMachines(const object& json, const std::filesystem::path& machines) {
    const auto& switches = PropertySet("MachinesConfig");
    const auto* jackpots = switches.if_contains("JackpotConfig");
    const bool allowsJackpots = jackpots && jackpots->at("enabled").as_bool();
    for (const auto& entry : json.at("machines").as_array()) {
        const auto& written = entry.as_object();
        // A machine may have its own value in place of the one for all machines.
        const auto own = [&](const char* member) -> const array& {
            // If neither the machine nor the document has the member, at throws. For the bets that
            // happens within the try below and closes one machine; for the jackpots it is outside
            // and ends the loading.
            const auto* value = written.if_contains(member);
            return (value ? *value : json.at(member)).as_array();
        };
        // Three switches must agree: the one for all machines, the one of this machine and the one
        // of the tier. Without the first two, the tiers are not even looked up.
        const array jackpots = allowsJackpots && MemberOr(written, "jackpotEnabled", false)
                                   ? SwitchedOn(own("jackpotTiers"))
                                   : array();
        OfferedMachine machine;
        machine.name = TextIn(written, "name");
        machine.keyCost = NumberIn<int>(written, "keyCost");
        // A machine that costs keys and has no written level gets none, and its profile shows 0.
        // One that costs no keys opens at level 1 unless the file says otherwise.
        if (written.contains("opensAtLevel") || machine.keyCost == 0)
            machine.opensAtLevel = NumberIn<int>(written, "opensAtLevel", 1);
        machine.profile = {{"name", machine.name},
                           {"displayName", written.at("displayName")},
                           {"machineDescription", written.at("machineDescription")},
                           {"unlockLevel", 1},
                           {"opensAtLevel", machine.opensAtLevel.value_or(0)},
                           {"keyCost", machine.keyCost},
                           {"priorityIndex", int(_machines.size())},
                           {"showInLobby", true},
                           {"jackpotEnabled", !jackpots.empty()},
                           {"assetBundles", array{boost::json::string(InLowerCase(machine.name))}}};
        // Written values replace the defaults from above, such as the bundle named after the
        // machine in lower case.
        for (const char* member : {"topBannerType", "topBannerText", "assetBundles"})
            if (written.contains(member)) machine.profile[member] = written.at(member);

        const auto folder = machines / machine.name / "models";
        // A machine without a folder of models is no error. It is listed, but has no slots.
        if (std::filesystem::exists(folder)) try {
                // The machine is passed as a copy, not moved, because it is still needed if this
                // throws.
                machine = WithMath(machine, folder, own("betTiers"), jackpots);
            } catch (const std::exception& error) {  // the machine is closed, and all others stay open
                Engine::LogError(machine.name + " is out of order: " + error.what());
            }
        // Has to follow the attempt above, since only a success there sets the slots.
        machine.profile["isComingSoon"] = !machine.slots;
        _machines.push_back(std::move(machine));
    }
}

// A machine that is found may still be closed, so callers have to look at its slots before a spin.
// The pointer leads into the list, which grows only in ReadMachines.
const OfferedMachine* Offers::FindMachine(std::string_view name) const {
    const auto found = std::ranges::find(_machines, name, &OfferedMachine::name);
    return found == _machines.end() ? nullptr : &*found;
}

const object& Offers::PropertySet(std::string_view shortCode) const {
    const auto found = _propertySets.find(shortCode);
    return found == _propertySets.end() ? kNothing : found->second;
}

const object& Offers::Document(std::string_view name) const {
    const auto found = _documents.find(name);
    return found == _documents.end() ? kNothing : found->second;
}

// A member that is not an object counts as missing. Callers that use at on the result still get an
// exception then.
const object& Offers::GameConfig(std::string_view member) const {
    const auto* found = PropertySet("GameConfig").if_contains(member);
    return found && found->is_object() ? found->get_object() : kNothing;
}

std::string TextIn(const object& json, std::string_view name) {
    const auto* value = json.if_contains(name);
    return value && value->is_string() ? std::string(value->get_string()) : std::string();
}

// A missing member or one of another type gives an empty list, but an entry that can't be
// converted to Coins throws.
std::vector<Coins> NumbersIn(const object& json, std::string_view name) {
    const auto* value = json.if_contains(name);
    return value && value->is_array() ? boost::json::value_to<std::vector<Coins>>(*value)
                                      : std::vector<Coins>();
}

// Fills the first gap only; a text without the gap stays as it is.
void FillGap(std::string& text, std::string_view gap, const std::string& value) {
    if (const auto at = text.find(gap); at != std::string::npos) text.replace(at, gap.size(), value);
}

std::string NumberText(std::int64_t number) {
    std::string text = std::to_string(number);
    // Goes from right to left, so that a new comma does not shift the places still to come:
    // 1234567 becomes 1234,567 and then 1,234,567. At place 0 it stops, so 123 gets no comma in
    // front.
    for (int place = int(text.size()) - 3; place > 0; place -= 3) text.insert(std::size_t(place), ",");
    return text;
}

}  // namespace Services
