/*
 * Shows the vault's fill and turns presses, bets and pokes into messages, animations and sounds.
 * Growth takes two steps: Feed adds the value and plays the feeding animation, and the state rises
 * when the animator enters "FeedingFinished". In between, OnFrame shows the old state, because it
 * can only lower it. The vault is looked up at each use and may be absent.
 */
#include "game/machine_view/VavurController.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/events/AnimatorStates.h"
#include "game/core/text/Format.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/Credit.h"
#include "game/state/player/VavurEngine.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(VavurController, Engine::Component);
DESCRIBED(VavurNotification, Engine::Component);

void VavurController::OnStarted() {
    Button->OnClick().Add(this, &VavurController::OnPressed);
    HearStateEntries(*Figure, this, &VavurController::OnFigureState);
}

void VavurController::OnFrame() {
    if (TapOnVavurCooldownTimer > 0) TapOnVavurCooldownTimer -= Engine::Time().delta;
    const auto& vault = TheGameState().VavurEngine;
    if (!vault) return;
    // A restored purchase may have emptied the vault without its dialog.
    vault->VavurState = std::min(vault->VavurState, vault->DerivedVavurState());
    // Parts are numbered from 1: state 2 shows the first two and hides the rest, and state 0 hides
    // them all.
    for (int state = 1; const auto& coins : FillStates) coins->SetActive(state++ <= vault->VavurState);
}

void VavurController::Feed(std::int64_t amount) {
    if (const auto& vault = TheGameState().VavurEngine) vault->AddVavurValue(amount);
    Figure->Play("Feeding");
}

void VavurController::OnFigureState(const Engine::StateInfo& state) {
    const auto& vault = TheGameState().VavurEngine;
    // Entries into other animator states arrive here too, and a feeding that does not fill the
    // next stage changes nothing.
    if (!state.IsName("FeedingFinished") || !vault || !vault->ReadyToEvolve()) return;
    vault->UpdateVavurState();
    // Read after the update, so 1 means that the first step has just been made.
    AudioManager::Instance()->TriggerOneShot(vault->VavurState == 1 ? "vavur_fattening_stage01_to_02_event"
                                                                    : "vavur_fattening_stage02_to_03_event");
}

void VavurController::Poke() {
    // Pokes during the cooldown are dropped; OnFrame counts it down, even without a vault.
    if (TapOnVavurCooldownTimer > 0) return;
    TapOnVavurCooldownTimer = 1;
    AudioManager::Instance()->TriggerOneShot("vavur_tapping_on_random_event");
}

void VavurController::OnPressed() {
    SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_SHOW_VAVUR,
                                                               UIAction::Button);
}

void VavurController::ShowPurchaseDialog(UIAction uiAction) {
    // The stack can hold empty entries, hence the check before the name is read.
    const bool isOpen = std::ranges::any_of(
        OverlayManager::Instance()->OverlayStack(),
        [](const auto& dialog) { return dialog && dialog->Host().Name() == "VavurPrompt"; });
    // A request that comes at the wrong time is dropped, not kept for later.
    if (TheGameState().VavurEngine && !isOpen && !IsAMachineBusy())
        Overlays::ShowVavurPrompt({}, {}, uiAction);
}

void VavurNotification::Show() {
    const auto& vault = TheGameState().VavurEngine;
    if (!vault) return;
    CoinsText->SetText(ToText(vault->GetCurrentVavurValueWithLeagueBonus(), "n0"));
    MessageText->SetText(vault->IsFull() ? "It's full! Open your Vault to get" : "Open your Vault to get");
    Animator->Play("Show");
}

}  // namespace Slots
