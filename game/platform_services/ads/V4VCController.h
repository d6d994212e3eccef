#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/object/Event.h"

namespace Slots {

enum class V4VCSource;
struct VideoStoreItem;

// Shows a film that pays coins, and has the backend credit them. `value` is what the player was promised; he
// is told, and gets, what the backend pays. The callback comes once: before the prompt with the coins, or
// after that of a failure.
namespace V4VCController {

void HandleV4VC(std::int64_t value, std::shared_ptr<VideoStoreItem> videoStoreItem, V4VCSource source,
                std::function<void()> videoFinishedDialogCallback = {});
inline Engine::Event<bool> WatchingChanged;  // whether the player watches one

// For a film that has been seen.
void CollectV4VCAward(V4VCSource source, std::int64_t value, std::shared_ptr<VideoStoreItem> videoStoreItem,
                      std::function<void()> videoFinishedDialogCallback = {});

// Nothing of the game is heard during a film, until the answer is called, or dropped. The player's settings
// stay as they are.
[[nodiscard]] std::function<void()> MuteGame();

}  // namespace V4VCController
}  // namespace Slots
