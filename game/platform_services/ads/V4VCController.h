#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/object/Event.h"

namespace Slots {

enum class V4VCSource;
struct VideoStoreItem;

// Shows a video that pays coins, and lets the backend credit them. `value` is the promised amount; the player
// is shown, and gets, the amount that the backend pays. The callback runs exactly once: on success before the
// prompt with the coins, after a failure when its prompt has closed.
namespace V4VCController {

void HandleV4VC(std::int64_t value, std::shared_ptr<VideoStoreItem> videoStoreItem, V4VCSource source,
                std::function<void()> videoFinishedDialogCallback = {});
inline Engine::Event<bool> WatchingChanged;  // carries whether the player is watching a video

// Collects the coins of a video that the player has watched.
void CollectV4VCAward(V4VCSource source, std::int64_t value, std::shared_ptr<VideoStoreItem> videoStoreItem,
                      std::function<void()> videoFinishedDialogCallback = {});

// Mutes the game until the returned function is called or destroyed. The player's sound settings are not
// changed.
[[nodiscard]] std::function<void()> MuteGame();

}  // namespace V4VCController
}  // namespace Slots
