/*
 * Leads the clicks of all buttons to `CycleButtons`, which picks the next index, while
 * `SetCurrentButtonIndex` swaps the visible button.
 */
#include "game/ui/widgets/CycleButtonGroup.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(CycleButtonGroup, Component);

void CycleButtonGroup::Initialize() {
    for (const auto& button : _cycleButtons) button->OnClick().Add(this, &CycleButtonGroup::CycleButtons);
}

void CycleButtonGroup::CycleButtons() {
    OnButtonTapped();
    const bool hasNext = currentCycleIndex < int(_cycleButtons.size()) - 1;
    // With three buttons the index goes 0, 1, 2 and back to 0.
    SetCurrentButtonIndex(hasNext && ShouldCycleButton() ? currentCycleIndex + 1 : 0);
}

void CycleButtonGroup::SetCurrentButtonIndex(int index) {
    if (index < 0 || index >= int(_cycleButtons.size())) return;
    // Has to run before the index changes, because `GetCurrentButton` looks the button up by that
    // index.
    GetCurrentButton().SetActive(false);
    currentCycleIndex = index;
    GetCurrentButton().SetActive(true);
}

Engine::SceneObject& CycleButtonGroup::GetCurrentButton() const {
    return _cycleButtons.at(std::size_t(currentCycleIndex))->Host();
}

}  // namespace Slots
