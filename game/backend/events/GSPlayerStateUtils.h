#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Services {
class GSData;
}

namespace Slots {

struct PlayerInventoryItemResponse;

// The player's account at the backend. Callbacks may be empty, and are called exactly once, on the main
// thread. If the backend fails, they get null, false or an empty text.
namespace GSPlayerStateUtils {

void GetPlayerState(std::function<void(const Services::GSData&)> callback);
void UpdatePlayerState(const Services::GSData& data);  // makes these data the current player state

// Updates the jackpots that all players share.
void UpdatePlayerGlobalProgressiveState(std::function<void()> callback);

void UnlockMachine(const std::string& machineName, std::function<void(bool)> callback);  // costs keys

// `typeFilter` is "avatar" or "ring".
void GetPlayerInventory(const std::string& playerId, bool markAsSeen, const std::string& typeFilter,
                        std::function<void(std::shared_ptr<PlayerInventoryItemResponse>)> callback);

void SetPlayerDisplayName(const std::string& displayName, std::function<void(const std::string&)> callback);
void FinishedOnboarding(std::function<void(bool)> callback);
void SetRWRFTUEComplete(std::function<void()> callback);  // ends the tutorial of the real-world rewards

}  // namespace GSPlayerStateUtils
}  // namespace Slots
