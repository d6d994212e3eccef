#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "game/state/machines/SlotsGSMachineState.h"

namespace Services {
class GSData;
}

namespace Slots {

struct GiftingData;
struct LeagueData;
struct ProgressiveInfo;

// What the backend knows about the player: balances, level, machines and flags. Every reply that concerns the
// player brings a new object, which replaces the current one; an old object that is still held never changes.
//
//     const auto& player = SlotsGSPlayerState::CurPlayerState;
//     if (player && player->showDailySpin) ...
class SlotsGSPlayerState {
public:
    // Null before the first reply.
    static inline auto& CurPlayerState = Engine::OfThisRun<std::shared_ptr<SlotsGSPlayerState>>();
    static inline Engine::Event<> GameStateUpdatedDelegate;
    static void WasUpdated() { GameStateUpdatedDelegate(); }

    // ---- Updates from replies: SlotsGSPlayerStateBackend.cpp ----

    // Makes the state in a reply's script data the current one. If there is none that can be read, it returns
    // null and changes nothing.
    static std::shared_ptr<SlotsGSPlayerState> UpdatePlayerStateFromGameSparksResponse(
        const Services::GSData& responseScriptData);
    static std::shared_ptr<SlotsGSPlayerState> UpdatePlayerStateFromGameSparksResponseInner(
        const Services::GSData& player);
    static std::shared_ptr<SlotsGSPlayerState> CreateFromPlayerResponse(const Services::GSData& player);

    // The player's jackpots on one machine after a spin, and those that all players share.
    static void UpdatePlayerProgressiveJackpotValues(const ProgressiveInfo* progressiveInfo,
                                                     std::string_view machineName);
    static void UpdateGlobalProgressiveJackpotData(const Services::GSData& responseScriptData);

    // ---- Access ----

    std::shared_ptr<SlotsGSMachineState> GetMachineState(std::string_view machineName) const;
    int CountUnlockedMachines() const;
    int CountFavoriteMachines() const;
    void SetTempFavoriteStatus(const std::string& machineName, bool status);  // until the next reply

    Engine::Instant GetServerTime() const;  // the device's time if the backend has sent none
    Engine::Instant GetNextHourlyBonusCollectionTime() const;

    bool CanCollectFriendsGifts() const;
    bool CanCollectAnyGifts() const;
    int GiftsRemaining() const;

    static bool ParseLong(const Services::GSData& player, std::string_view key, std::int64_t& value);
    static bool ParseInt(const Services::GSData& player, std::string_view key, std::int32_t& value);
    static bool ParseDate(std::string_view text, Engine::Instant& value);

    // ---- The player ----

    std::string userId, displayName;
    std::int64_t Coins = -1, Xp = -1;
    std::int32_t Level = -1;
    std::int64_t Keys = 0;
    std::int32_t isQAAccount = 0;
    bool onboardingComplete = false, ClientFTUECompleted = false;
    bool facebookAuthenticated = false, hadFacebookAward = false;
    std::string GDPRClaimCode;
    std::string serverTime;

    // ---- Machines ----

    std::map<std::string, std::shared_ptr<SlotsGSMachineState>, std::less<>> Machines;
    std::vector<std::shared_ptr<SlotsGSMachineState>> DebugMchinesList;  // in the backend's order
    // The last machine that the player has entered.
    std::string currentMachineName;
    bool isFavoriteView = false;  // the lobby shows only favourites

    // ---- Rewards ----

    Engine::Instant LobbyCollectTimestamp;
    std::string voucher;  // that the player can redeem these days; empty if there is none
    std::string lastLobbyCollectTime, lobbyCollectTime;
    std::string lastOpenedDailyChallenges, dailyChallengesExpirationDate;
    bool showDailySpin = false;
    std::int32_t previousConsecutiveDay = -1, currentConsecutiveDay = -1;
    std::int64_t lastDailySpin = 0, lastDailySpinCoins = 0;  // in seconds since 1970, and what it has won
    bool v4vcAvailable = false;                              // the player can watch a video for coins
    float v4vcMultiplier = 1;
    std::int64_t VavurCoins = -1;  // coins in the vault
    std::int32_t VavurPurchases = -1;

    // ---- Friends and leagues ----

    std::shared_ptr<GiftingData> giftingData;
    std::shared_ptr<Slots::LeagueData> LeagueData;
    std::int64_t LeaguePoints = 0;
    std::vector<std::string> PerksUnlocked;

private:
    // Adds a new one if the machine is unknown.
    SlotsGSMachineState& MachineNamed(const std::string& machineName);

    mutable Engine::Instant _lastLobbyCollect;
    mutable std::string _lastLobbyCollectText;  // the text from which `_lastLobbyCollect` was read
};
std::string OwnPlayerId();  // empty before the first reply

}  // namespace Slots
