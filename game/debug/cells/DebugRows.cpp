/*
 * Builds row data for the debug menu by wrapping plain values and functions in the callbacks that
 * cells use; the other factories end in Titled, which adds the title callback to the same object
 * and returns it.
 */
#include "game/debug/cells/DebugRows.h"

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace Slots {

namespace DebugRows {

Row Heading(std::string title) { return Titled(std::move(title), std::make_shared<DebugTitleData>()); }

Row Button(std::string title, std::function<void()> pressed) {
    auto row = std::make_shared<DebugSingleButtonData>();
    row->ButtonPressed = std::move(pressed);
    return Titled(std::move(title), row);
}

Row Buttons(std::string title, std::string first, std::string second, std::function<void(bool)> pressed) {
    auto row = std::make_shared<DebugDoubleButtonData>();
    row->firstCaption = std::move(first);
    row->secondCaption = std::move(second);
    row->ButtonPressed = std::move(pressed);
    return Titled(std::move(title), row);
}

Row Switch(std::string title, std::function<bool()> isOn, std::function<void(bool)> set) {
    auto row = std::make_shared<DebugToggleData>();
    // Calls isOn each time it runs, so the switch shows the state at that moment and not the one
    // at the row's creation.
    row->SetToggle = [isOn = std::move(isOn)](Engine::Toggle& toggle) { toggle.Set(isOn(), false); };
    row->Toggled = [set = std::move(set)](Engine::Toggle& toggle) { set(toggle.IsOn()); };
    return Titled(std::move(title), row);
}

Row Titled(std::string title, Row row) {
    row->UpdateText = [title = std::move(title)](Engine::Label& label) { label.SetText(title); };
    return row;
}

}  // namespace DebugRows

}  // namespace Slots
