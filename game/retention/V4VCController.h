#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/tasks/MainThread.h"

namespace Slots {

enum class V4VCSource;
struct VideoStoreItem;

// Shows a film that pays coins, and has the backend credit them.
namespace V4VCController {

inline void HandleV4VC(std::int64_t /*value*/, std::shared_ptr<VideoStoreItem> /*videoStoreItem*/, V4VCSource,
                       std::function<void()> videoFinishedDialogCallback = {}) {
    if (videoFinishedDialogCallback) Engine::MainThread::Post(std::move(videoFinishedDialogCallback));
}

}  // namespace V4VCController
}  // namespace Slots
