/*
 * Places a dialog by its template name and drives it through the operations its class describes.
 * When the template or a fitting operation is missing, GiveUp drops the dialog and queues the
 * callback; Show and Call then do nothing. A working dialog never uses the stored callback.
 */
#include "game/ui/dialogs/NamedDialog.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

NamedDialog::NamedDialog(std::string name, std::function<void()> closed)
    : _name(std::move(name)), _closed(std::move(closed)) {
    if (Engine::Content::HasTemplate(_name))
        _dialog = Engine::Content::Place(_name, OverlayManager::Instance()->Views()).Get<Overlay>();
    if (_dialog) return;
    Engine::LogWarning("The game does not have the dialog " + _name);
    GiveUp();
}

NamedDialog& NamedDialog::Show() {
    if (_dialog) Overlays::ShowOverlay(*_dialog);
    return *this;
}

void NamedDialog::Call(std::string_view operation, std::span<const Given> values) {
    if (!_dialog) return;
    const auto& operations = Engine::ClassOf(*_dialog).operations;
    const auto found = std::ranges::find_if(operations, [&](const Engine::Operation& known) {
        // Types have to match exactly: an int given for a float parameter finds nothing.
        return known.name == operation &&
               std::ranges::equal(known.arguments, values, [](const auto* type, const Given& given) {
                   return *type->type == *given.type;
               });
    });
    if (found == operations.end()) {
        Engine::LogError(_name + " has no operation " + std::string(operation) + " for these values");
        return GiveUp();
    }

    // Pointers to the caller's values, not copies, so they are good for this call only.
    std::vector<const void*> arguments;
    for (const Given& given : values) arguments.push_back(given.value);
    found->call(*_dialog, arguments.data());
}

void NamedDialog::GiveUp() {
    if (_dialog) Overlays::RemoveCurrentOverlay(*_dialog);
    _dialog = nullptr;
    // The exchange empties _closed, so a second GiveUp can't answer twice.
    AnswerInNextFrame(std::exchange(_closed, nullptr));
}

static Engine::Routine CallInNextFrame(std::function<void()> callback) {
    co_await Engine::NextFrame();
    callback();
}
void NamedDialog::AnswerInNextFrame(std::function<void()> closed) {
    // The manager runs the routine, as the NamedDialog may be gone by the next frame.
    if (closed) OverlayManager::Instance()->StartRoutine(CallInNextFrame(std::move(closed)));
}

}  // namespace Slots
