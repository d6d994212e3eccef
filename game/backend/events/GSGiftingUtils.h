#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

struct FriendGiftData;

// Gifts between friends. Callbacks may be empty, and are called exactly once.
namespace GSGiftingUtils {

void GetGiftingData(std::function<void(bool)> callback);    // updates the current player state
void ResetGiftingData(std::function<void(bool)> callback);  // for developers

// The callback gets the coins, which are credited by then, or nothing if there were none to collect.
void CollectGiftData(const FriendGiftData& gift, std::function<void(std::optional<std::int64_t>)> callback);

void SendGiftData(const std::optional<std::vector<std::string>>& facebookIds,
                  std::function<void(bool)> callback);

}  // namespace GSGiftingUtils
}  // namespace Slots
