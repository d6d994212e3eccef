/*
 * Holds what closed picks on a board share: their state, their button and their look. Enter is the
 * one place that changes the state, and it keeps the button in step with it. Initialize should
 * come before the object is switched on, because OnEnabled chooses the look from the indexes.
 */
#include "game/bonuses/doors/LevelPick.h"

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LevelPick, Component);

void LevelPick::PlaySound(const char* suffix) {
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", SlotsEngineMachineName(), suffix);
}

void LevelPick::Initialize(int index, int indexGlobal) {
    selectionIndex = index;
    globalIndex = indexGlobal;
    Button->OnClick().Add(this, [this] { beginPicking(selectionIndex); });
}

void LevelPick::OnEnabled() {
    Enter(State::Disabled);
    const int count = int(VisualVariants.size());
    if (count == 0) return;
    using enum VisualVariantSelectionType;
    // The remainder repeats the looks along the board: with 3 variants, global index 7 shows
    // variant 1.
    const int shown = VisualVariantSelection == ByGlobalIndex ? globalIndex % count
                      : VisualVariantSelection == ByRowIndex  ? selectionIndex % count
                                                              : Engine::RandomInteger(0, count);
    // Everything goes off before the chosen look goes on, so an element shared by two variants
    // still ends up visible.
    for (const auto& variant : VisualVariants)
        for (const auto& element : variant.VisualElements) element->SetActive(false);
    for (const auto& element : VisualVariants[shown].VisualElements) element->SetActive(true);
}

void LevelPick::Enable(bool enable) {
    // An opened pick keeps its state when its whole level is switched. OnEnabled calls Enter
    // directly and so does close it again.
    if (_state != State::Selected && _state != State::Revealed)
        Enter(enable ? State::Enabled : State::Disabled);
}

void LevelPick::Enter(State state) {
    _state = state;
    Button->SetInteractable(state == State::Enabled);
}

}  // namespace Slots
