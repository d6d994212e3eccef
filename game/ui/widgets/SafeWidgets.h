#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
class Toggle;
}  // namespace Engine

// Set up buttons, toggles and labels that some machines' dialogs don't have. With `logMessage`, a missing one
// is logged with the name of `context`.
namespace Slots {

namespace ButtonExtensions {

// The action is removed with the button. The caller has to tie it to its own object.
void SafeAddOnClickListener(Engine::Button* button, std::function<void()> action, bool logMessage = false,
                            const Engine::Component* context = nullptr);
void SafeAddOnValueChangedListener(Engine::Toggle* toggle, std::function<void(bool)> action,
                                   bool logMessage = false, const Engine::Component* context = nullptr);

}  // namespace ButtonExtensions

namespace TextLabelExtensions {

void SafeSetText(Engine::Label* label, std::string text, bool logMessage = false,
                 const Engine::Component* context = nullptr);

}  // namespace TextLabelExtensions
}  // namespace Slots
