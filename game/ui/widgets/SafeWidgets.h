#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Button;
class Label;
class Toggle;
}  // namespace Engine

// For buttons, toggles and labels that a dialog of a machine may have or not. If asked to, a missing one is
// logged, with the name of the object that misses it.
namespace Slots {

namespace ButtonExtensions {

// The action goes with the button; it is tied to its owner by the caller.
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
