/*
 * Lets the player pick elements of a filmed scene, and hands out the slots in the order of the
 * picks. ResetState reads the targets of all slots, and ScreenPoke turns a touch into a pick until
 * none remain. Then a routine activates the picked elements and gives the others the next slots.
 * GrandTotal sums the tallies of the picked slots, which the base compares with the target.
 */
#include "game/bonuses/pickem/filmed/PickemMasterController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "game/bonuses/pickem/filmed/PickemElementController.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(PickemMasterController, FilmedSceneController);

std::vector<PickemElementController*> PickemMasterController::Elements() const {
    return Host().GetAllInChildren<PickemElementController>();
}

void PickemMasterController::Init() {
    FilmedSceneController::Init();
    for (PickemElementController* element : Elements()) element->ResetElementState();
    EVENT_AvatarSetState("Idle");
}

void PickemMasterController::ResetState() {
    FilmedSceneController::ResetState();
    currentPickIndex = 0;
    remainingPicks = totalPicks;
    prizeTargets.clear();
    grandTotalTarget = 0;
    for (int slot = 0; slot < maxValues; ++slot) {
        prizeTargets.push_back(SceneValues::Get(SceneValues::Target(slot)));
        // Only the picked slots are won. With three picks and the targets 100, 50, 20 and 500, the
        // scene waits for 170; the 500 is merely shown as missed.
        if (slot < totalPicks) grandTotalTarget += prizeTargets.back();
    }
    UpdatePromptText();
}

// ---- The picks ----

void PickemMasterController::UpdatePromptText() const {
    // The index also runs on while the remaining elements get their slots. Beyond the end of the
    // list the last prompt stays.
    if (currentPickIndex < std::ssize(promptsPerPickem))
        MiscTools::EZPropertyString::Add("BONUS_PROMPT", promptsPerPickem[currentPickIndex]);
}

int PickemMasterController::AdvancePickIndex() {
    ++currentPickIndex;
    UpdatePromptText();
    return currentPickIndex;
}

// No element is free while a prompt lies above the film: touches belong to the prompt.
std::vector<PickemElementController*> PickemMasterController::FreeElements() const {
    if (State() != BonusState::UserInput || remainingPicks < 1 || !m_pCamera ||
        OverlayManager::Instance()->TopOverlay())
        return {};
    auto elements = Elements();
    // Elements that have a slot drop out, so none can be picked twice.
    std::erase_if(elements, [layer = Engine::LayerOf("BonusGame")](const PickemElementController* element) {
        return !element->isAvailableForPicking() || element->Host().Layer() != layer;
    });
    return elements;
}

Engine::Vector PickemMasterController::PixelOf(const PickemElementController& element) const {
    return m_pCamera->WorldToScreen(element.Host().WorldPosition());
}

void PickemMasterController::ScreenPoke() {
    const auto& touches = Engine::TheInput().Touches();
    if (touches.empty()) return;
    const Engine::Touch& touch = touches.front();
    // Only the first touch counts. The mouse picks when it is pressed, whatever phase is authored
    // for fingers.
    if (touch.phase != (touch.finger == Engine::kMouse ? Engine::TouchPhase::Began : touchPhase)) return;
    for (PickemElementController* element : FreeElements()) {
        // The touch is in pixels of the screen and the area in the world of the scene. The film's
        // camera can convert between them because PrepareFilm makes the film as large as the
        // screen.
        if (!element->Host().Area().Contains(m_pCamera->ScreenToWorld(touch.position))) continue;
        element->OnMouseDown(SceneValues::kTallyPrefix, currentPickIndex);
        AdvancePickIndex();
        if (ReducePicksRemaining() == 0) StartPostPick();
        return;
    }
}

// ---- After the picks ----

void PickemMasterController::StartPostPick() {
    // Leaves the state UserInput, so FreeElements returns nothing from here on, and PrizeTally
    // begins to watch the total.
    FilmedSceneController::StartPostPick();
    StartRoutine(StartPostPickSequence());
}

Engine::Routine PickemMasterController::StartPostPickSequence() {
    StateController().Play("Phase01");
    co_await Engine::Seconds(1);
    for (PickemElementController* element : Elements()) {
        if (element->IsSelected()) {
            element->Activate();
            continue;
        }
        // The index already stands behind the last pick: after three picks the first element
        // without a slot gets slot 3, and the next one slot 4.
        element->Deselect(SceneValues::kTallyPrefix, currentPickIndex);
        AdvancePickIndex();
    }
}

int PickemMasterController::GrandTotal() const {
    int total = 0;
    for (int slot = 0; slot < totalPicks; ++slot) total += SceneValues::Get(SceneValues::Tally(slot));
    return total;
}

void PickemMasterController::EVENT_ShowMissedBonuses() {
    // These tallies jump to their targets without counting. The total does not change, as
    // GrandTotal stops before slot totalPicks.
    for (int slot = totalPicks; slot < maxValues; ++slot)
        SceneValues::Set(SceneValues::Tally(slot), prizeTargets[slot]);
    for (PickemElementController* element : Elements()) element->RevealMissedPick();
}

}  // namespace Slots
