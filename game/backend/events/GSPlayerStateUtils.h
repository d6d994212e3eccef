#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Services {
class GSData;
}

namespace Slots {

struct PlayerInventoryItemResponse;

// The player's account at the backend. Each callback may be none, and comes exactly once, on the main thread:
// with none, false or an empty text if the backend fails.
namespace GSPlayerStateUtils {

void GetPlayerState(std::function<void(const Services::GSData&)> callback);
void UpdatePlayerState(const Services::GSData& data);  // what that brings becomes the current state

void UpdatePlayerGlobalProgressiveState(std::function<void()> callback);  // jackpots that all players share

void UnlockMachine(const std::string& machineName, std::function<void(bool)> callback);  // costs keys

// `typeFilter`: "avatar" or "ring".
void GetPlayerInventory(const std::string& playerId, bool markAsSeen, const std::string& typeFilter,
                        std::function<void(std::shared_ptr<PlayerInventoryItemResponse>)> callback);

void SetPlayerDisplayName(const std::string& displayName, std::function<void(const std::string&)> callback);
void FinishedOnboarding(std::function<void(bool)> callback);
void SetRWRFTUEComplete(std::function<void()> callback);  // the tutorial of the real-world rewards

}  // namespace GSPlayerStateUtils
}  // namespace Slots
