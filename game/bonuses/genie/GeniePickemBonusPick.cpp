#include "game/bonuses/genie/GeniePickemBonusPick.h"

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/machine_view/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GeniePickemBonusPick, Component);

static void PlayTileSound(const char* suffix) {
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", SlotsEngineMachineName(), suffix);
}

void GeniePickemBonusPick::Initialize(int index, int indexGlobal) {
    selectionIndex = index;
    globalIndex = indexGlobal;
    Button->OnClick().Add(this, [this] { beginPicking(selectionIndex); });
}

void GeniePickemBonusPick::OnEnabled() {
    Enter(State::Disabled);
    const int count = int(VisualVariants.size());
    if (count == 0) return;
    using enum VisualVariantSelectionType;
    const int shown = VisualVariantSelection == ByGlobalIndex ? globalIndex % count
                      : VisualVariantSelection == ByRowIndex  ? selectionIndex % count
                                                              : Engine::RandomInteger(0, count);
    for (const auto& variant : VisualVariants)
        for (const auto& element : variant.VisualElements) element->SetActive(false);
    for (const auto& element : VisualVariants[shown].VisualElements) element->SetActive(true);
}

void GeniePickemBonusPick::Enable(bool enable) {
    if (_state != State::Selected && _state != State::Revealed)
        Enter(enable ? State::Enabled : State::Disabled);
}

void GeniePickemBonusPick::Select(bool isStop) {
    Open(State::Selected, isStop, "trg_Select");
    PlayTileSound("select");
}
void GeniePickemBonusPick::PlaySelectSound(bool isStop) { PlayTileSound(isStop ? "stop" : "collect"); }

void GeniePickemBonusPick::Reveal(bool isStop) {
    if (_state == State::Disabled) Open(State::Revealed, isStop, "trg_Reveal");
}

void GeniePickemBonusPick::Open(State state, bool isStop, const char* trigger) {
    IconRootStop->SetActive(isStop);
    IconRootCollect->SetActive(!isStop);
    Enter(state);
    Animator->SetTrigger(trigger);
}

void GeniePickemBonusPick::Enter(State state) {
    _state = state;
    Button->SetInteractable(state == State::Enabled);
}

}  // namespace Slots
