/*
 * Reads the plain members of the player's state from JSON, and answers questions about machines,
 * gifts and times from them. `Machines`, `DebugMchinesList` and `LeagueData` are not in the
 * record, so reading it doesn't fill them. Times are kept as the text that the backend sent and
 * are parsed on request, with the present as the fallback. Lookups leave the map of machines as it
 * is; only setting a favourite can add to it here.
 */
#include "game/state/player/SlotsGSPlayerState.h"

#include <algorithm>

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/numbers/Times.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/ServerDateTime.h"
#include "game/state/social/GiftingRecords.h"
#include "game/state/social/LeagueRecords.h"
#include "services/backend/client/GSData.h"

namespace Slots {

using Services::GSData;

// JSON has these members under the same names. A reply also has the balances and some others under different
// names, which take precedence.
RECORD(SlotsGSPlayerState, (),
       (LobbyCollectTimestamp, lastLobbyCollectTime, lastOpenedDailyChallenges, dailyChallengesExpirationDate,
        lobbyCollectTime, currentMachineName, onboardingComplete, facebookAuthenticated, hadFacebookAward,
        serverTime, isQAAccount, isFavoriteView, showDailySpin, previousConsecutiveDay, currentConsecutiveDay,
        lastDailySpin, lastDailySpinCoins, giftingData, GDPRClaimCode, ClientFTUECompleted, userId,
        displayName, Coins, Xp, Level, Keys, v4vcAvailable, v4vcMultiplier, VavurCoins, VavurPurchases,
        LeaguePoints, PerksUnlocked, voucher));

// ---- Access ----

std::shared_ptr<SlotsGSMachineState> SlotsGSPlayerState::GetMachineState(std::string_view machineName) const {
    // The map's `std::less<>` lets `find` take a `string_view` without building a string. Unlike
    // `MachineNamed`, this never adds an entry.
    const auto machine = Machines.find(machineName);
    return machine == Machines.end() ? nullptr : machine->second;
}

int SlotsGSPlayerState::CountUnlockedMachines() const {
    return int(
        std::ranges::count_if(Machines, [](const auto& one) { return !one.second->unlocked.empty(); }));
}

int SlotsGSPlayerState::CountFavoriteMachines() const {
    return int(std::ranges::count_if(Machines, [](const auto& one) { return one.second->IsFavorite; }));
}

SlotsGSMachineState& SlotsGSPlayerState::MachineNamed(const std::string& machineName) {
    auto& machine = Machines[machineName];
    // For an unknown name `[]` has just inserted a null pointer. It has to be filled at once,
    // because the counting methods dereference every entry without a check.
    if (!machine) {
        machine = std::make_shared<SlotsGSMachineState>();
        machine->machineName = machineName;
    }
    return *machine;
}

void SlotsGSPlayerState::SetTempFavoriteStatus(const std::string& machineName, bool status) {
    SlotsGSMachineState& machine = MachineNamed(machineName);
    machine.IsFavorite = status;
    machine.FavoriteDate = ToText(Engine::Now(), "ddd MMM dd yyyy HH:mm:ss ");
}

Engine::Instant SlotsGSPlayerState::GetServerTime() const {
    return GameUtils::ParseDateTime(serverTime, Engine::Now());
}

Engine::Instant SlotsGSPlayerState::GetNextHourlyBonusCollectionTime() const {
    // Parsed again only when the text has changed. If it can't be read, the server's time at this
    // call is kept along with the text, so the recharge runs from one fixed moment instead of
    // starting anew with every call.
    if (lastLobbyCollectTime != _lastLobbyCollectText) {
        _lastLobbyCollect = GameUtils::ParseDateTime(lastLobbyCollectTime, ServerDateTime::Instance().Now());
        _lastLobbyCollectText = lastLobbyCollectTime;
    }
    // Added outside the cached part, so a new recharge time counts from the next call on.
    return _lastLobbyCollect + GameUtils::FromSeconds(TheGameInfo().CollectionTimerRechargeTime);
}

bool SlotsGSPlayerState::CanCollectFriendsGifts() const {
    return giftingData && giftingData->giftsAvailable > 0;
}
bool SlotsGSPlayerState::CanCollectAnyGifts() const {
    // `canRedeemVavur` is enough even with 0 gifts, which is the difference from
    // `CanCollectFriendsGifts`.
    return giftingData && (giftingData->giftsAvailable > 0 || giftingData->canRedeemVavur);
}
int SlotsGSPlayerState::GiftsRemaining() const { return giftingData ? giftingData->GiftsRemaining() : 0; }

bool SlotsGSPlayerState::ParseLong(const GSData& player, std::string_view key, std::int64_t& value) {
    const auto number = player.GetLong(key);
    // A missing number overwrites `value` with 0, so a default such as the -1 of `Coins` would be
    // lost. Only the result tells a missing number from a real 0.
    value = number.value_or(0);
    return number.has_value();
}
bool SlotsGSPlayerState::ParseInt(const GSData& player, std::string_view key, std::int32_t& value) {
    const auto number = player.GetInt(key);
    value = number.value_or(0);
    return number.has_value();
}
bool SlotsGSPlayerState::ParseDate(std::string_view text, Engine::Instant& value) {
    const auto moment = GameUtils::ParseDateTime(text);
    // As with the numbers, a text that can't be read resets `value`, here to the default instant.
    value = moment.value_or(Engine::Instant());
    return moment.has_value();
}

std::string OwnPlayerId() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Returned as a copy, so the id outlives the state when the next reply replaces it.
    return player ? player->userId : "";
}

}  // namespace Slots
