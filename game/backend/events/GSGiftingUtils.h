#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

struct FriendGiftData;

// Gifts between friends. Each callback may be none, and comes exactly once.
namespace GSGiftingUtils {

void GetGiftingData(std::function<void(bool)> callback);    // into the current player state
void ResetGiftingData(std::function<void(bool)> callback);  // for developers

// With the coins, which are credited by then, or with none if there were none to collect.
void CollectGiftData(const FriendGiftData& gift, std::function<void(std::optional<std::int64_t>)> callback);

void SendGiftData(const std::optional<std::vector<std::string>>& facebookIds,
                  std::function<void(bool)> callback);

}  // namespace GSGiftingUtils
}  // namespace Slots
