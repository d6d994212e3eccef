/*
 * Each function does its work and returns if its widget is there. Otherwise it changes nothing,
 * and logs a warning only on request, so callers need no null checks of their own.
 */
#include "game/ui/widgets/SafeWidgets.h"

#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace Slots {

static void LogMissing(const std::string& what, const Engine::Component* context) {
    // Without a context, the message is logged without an object's name.
    Engine::LogWarning(context ? what + " on " + context->Host().Name() : what);
}

void ButtonExtensions::SafeAddOnClickListener(Engine::Button* button, std::function<void()> action,
                                              bool logMessage, const Engine::Component* context) {
    // An empty `std::function` counts as missing too, so it is not added as a listener, where
    // calling it would throw.
    if (button && action) return button->OnClick().Add(button, std::move(action));
    if (logMessage) LogMissing("Button or it's action was null", context);
}

void ButtonExtensions::SafeAddOnValueChangedListener(Engine::Toggle* toggle, std::function<void(bool)> action,
                                                     bool logMessage, const Engine::Component* context) {
    if (toggle && action) return toggle->OnValueChanged().Add(toggle, std::move(action));
    if (logMessage) LogMissing("Toggle or it's action was null", context);
}

void TextLabelExtensions::SafeSetText(Engine::Label* label, std::string text, bool logMessage,
                                      const Engine::Component* context) {
    // Only a null label counts as missing. An empty text is still passed on and clears the label.
    if (label) return label->SetText(std::move(text));
    if (logMessage) LogMissing("TextComponent was null", context);
}

}  // namespace Slots
