#pragma once

#include <string>
#include <string_view>

#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "engine/render/Color.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

// What the screens of the rewards have in common.
namespace Slots::RewardTools {

inline constexpr Engine::Color kWarningRed{255, 80, 70, 255};  // of what cannot be had

void PlaySound(std::string_view event);

// The placeholder is seen until the download has ended; after a failure nothing is.
Engine::Routine ShowPicture(std::string url, Engine::Ref<Engine::Image> image,
                            Engine::Ref<Engine::SceneObject> placeholder);

// ---- Reports ----
void TellTutorialStep(const std::string& action, const std::string& hintType);
void TellAnswer(const std::string& popType, const std::string& action);

}  // namespace Slots::RewardTools
