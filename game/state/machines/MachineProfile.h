#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "game/state/EconomyRecords.h"

namespace Slots {

// The banner at the top of a machine's tile in the lobby.
enum class TopBannerType {
    Unlocked,
    New,
    Featured,
    Hot,
    Text,
    Premium,
    EarlyAccess,
    ProgressiveJackpot,
    GlobalJackpot,
    FTUE,
    Dummy01,
    Dummy02,
    Dummy03,
    Dummy04,
    Dummy05,
    Dummy06,
    Dummy07,
    Dummy08,
    Dummy09,
    None
};
BOOST_DESCRIBE_ENUM(TopBannerType, Unlocked, New, Featured, Hot, Text, Premium, EarlyAccess,
                    ProgressiveJackpot, GlobalJackpot, FTUE, Dummy01, Dummy02, Dummy03, Dummy04, Dummy05,
                    Dummy06, Dummy07, Dummy08, Dummy09, None)

// A slot machine as the lobby shows it: who may play it, and what it needs.
struct MachineProfile {
    enum class JackpotTier { Grand, Major, Minor };

    static constexpr int MAX_DESCRIPTION_SIZE = 4;

    // Whether the player may enter the machine: because of the level, a limited offer or a purchase. If the
    // tutorial leads to a certain machine, that is the only one.
    bool CanPlay() const;
    bool IsJackpotEnabled() const;

    bool HasValidExpiration() const;  // whether the machine is open to every level for a limited time
    Engine::TimeSpan TimeUntilExpires() const;
    Engine::Instant GetExpirationDate() const;  // `Engine::Instant{}` if there is none

    TopBannerType GetTopBannerType() const;
    bool IsTallOverride() const { return isTall; }
    bool Same(const MachineProfile* machineProfile) const;

    std::string name;  // identifies the machine; its scene has the same name
    int coinsPerLine = 0, maxBetMultiplier = 0;
    std::int64_t ante = 0;
    int unlockLevel = 0;
    int opensAtLevel = 0;  // opens at this level without a key; 0 for never
    int keyCost = 1;       // keys that open it earlier; 0 if keys cannot open it
    std::string expirationDate;
    std::string displayName;
    std::vector<std::string> machineDescription;  // lines, at most `MAX_DESCRIPTION_SIZE`
    bool isTall = false;
    std::string newMachineText, topBannerText, topBannerType;
    bool isComingSoon = false;
    int priorityIndex = 0;
    bool isPremium = false;
    int VIPTier = 0;
    bool jackpotEnabled = false;
    std::optional<float> autoSpinStopTiming;
    std::vector<std::string> assetBundles;
    std::vector<POCO_OneBetMultiplier> betOverrides;
    bool showInLobby = false, IsNew = false;
    std::int64_t BannerMin = 0, BannerMax = 0, BannerRateInc = 0;  // the growing jackpot that the tile shows
    std::string BannerAccRate;
    std::vector<std::string> MathModels;
};

}  // namespace Slots
