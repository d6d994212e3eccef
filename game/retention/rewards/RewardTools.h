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

// Functions and values that all screens of the rewards share.
namespace Slots::RewardTools {

inline constexpr Engine::Color kWarningRed{255, 80, 70, 255};  // marks what cannot be bought

void PlaySound(std::string_view event);

// Shows the placeholder until the download has ended. After a failure nothing is shown.
Engine::Routine ShowPicture(std::string url, Engine::Ref<Engine::Image> image,
                            Engine::Ref<Engine::SceneObject> placeholder);

// ---- Reports ----
void TellTutorialStep(const std::string& action, const std::string& hintType);
void TellAnswer(const std::string& popType, const std::string& action);

}  // namespace Slots::RewardTools
