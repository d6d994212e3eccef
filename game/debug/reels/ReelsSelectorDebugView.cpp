/*
 * Builds one `DebugReel` per machine reel and collects their stops for `DebugState`. `Show` picks
 * the math model and reel set for the mode, `MakeColumns` creates the columns, and
 * `UpdateDebugReelSelectorForMultipleReels` fills them with strips, also after each change of reel
 * set. For free spins, `ChangeView` stores the current stops before it moves to another spin.
 * `LeaveView` writes the choice out, so closing is what commits it.
 */
#include "game/debug/reels/ReelsSelectorDebugView.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonusEvaluationAdapter.h"
#include "game/reels/IReel.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/HauntedBonus.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/VuzezezoDaVav.h"
#include "game/spin_service/model/WalkingWilds.h"
#include "game/state/GameState.h"

namespace Slots {

DESCRIBED(ReelsSelectorDebugView, DebugTool);

namespace {

constexpr const char* NUM_CUSTOM_REELS = "Current Spin Index: {0}\nNumber of Custom Spins: {1}";
constexpr const char* CUSTOM_SPIN_ADDED_MSG = "Spin #{0} Added!";
constexpr const char* CUSTOM_SPIN_UPDATED_MSG = "Spin #{0} Updated!";
constexpr float TIME_BEFORE_FADE_MSG = 5;

// The general `FreeSpinsEvaluation` is not sufficient: it covers neither cascades nor walking wilds, and
// names the base model for watermarks. If a machine has both mystery doors and the haunted bonus, the free
// spins use the model of the latter.
std::optional<std::string> NameOfFreeSpinModel(const SpinModel::MathModel& base) {
    using MathModelExtensions::GetEvaluation;
    if (const auto watermarks = GetEvaluation<SpinModel::VuzezezoDaVavEvaluation>(base))
        return watermarks->MathModelIdToSpin;
    if (const auto haunted = GetEvaluation<SpinModel::HauntedBonusEvaluation>(base))
        return haunted->MathModelIdToSpin;
    if (const auto common = FreeSpinBonusEvaluationAdapter::GetEvaluation(base))
        return common->MathModelIdToSpin;
    if (const auto cascades = GetEvaluation<SpinModel::FreeSpinsCascadeEvaluation>(base))
        return cascades->MathModelIdToSpin;
    if (const auto walking = GetEvaluation<SpinModel::WalkingWildBonusEvaluation>(base))
        return walking->FreeSpinMathModelName;
    return std::nullopt;
}

// The two free spin modes look up the model that the base model names. If there is no name or the
// repository has no such model, the base model is shown instead.
std::shared_ptr<SpinModel::MathModel> ModelToShow(const SlotGame& machine, ReelsSelectorMode mode) {
    const auto& base = machine.MathModel();
    if (mode == ReelsSelectorMode::View || mode == ReelsSelectorMode::Customize) return base;
    const auto name = NameOfFreeSpinModel(*base);
    const auto model = name ? MathModelRepository::GetMathModel(machine.MachineName(), *name) : nullptr;
    return model ? model : base;
}

// Returns the centre between the top and the bottom visible row, in world coordinates.
Engine::Vector MiddleOfReel(const IReel& reel) {
    const auto& rows = reel.DefaultSymbolPositions();
    // Only the outer rows count: positions 300, 100 and -100 give a centre of 100.
    const float y = rows.empty() ? 0 : (rows.front().y + rows.back().y) / 2;
    return reel.Host().Area().toWorld({0, y});
}

// Uses the positions of the symbols, because both scrolling and cascading reels have them.
std::optional<float> RowHeightOfReel(const IReel& reel) {
    const auto& rows = reel.DefaultSymbolPositions();
    if (rows.size() < 2) return std::nullopt;
    // Divides by the number of gaps, not of rows: 162, 0 and -162 give 324 / 2 = 162. A single row
    // has no gap, hence the empty value above.
    return std::abs(rows.front().y - rows.back().y) / float(rows.size() - 1);
}

}  // namespace

void ReelsSelectorDebugView::OverlayAwake() {
    BackButton->OnClick().Add(this, &ReelsSelectorDebugView::LeaveView);
    NextSpinButton->OnClick().Add(this, [this] { ChangeView(ChangeSelectorViewDirection::Forward); });
    PrevSpinButton->OnClick().Add(this, [this] { ChangeView(ChangeSelectorViewDirection::Backward); });
    NextReelsetButton->OnClick().Add(this, &ReelsSelectorDebugView::NextReelSet);
    PreviousReelsetButton->OnClick().Add(this, &ReelsSelectorDebugView::PreviousReelSet);
}

void ReelsSelectorDebugView::Show(ReelsSelectorMode mode, std::function<void()> onCompleteAction) {
    reelsSelectorMode = mode;
    onLeaveAction = std::move(onCompleteAction);
    ShowCounter();
    customSpinAddedText->SetAlpha(0);
    for (auto* ofFreeSpins : {&currentSpinText->Host(), &NextSpinButton->Host(), &PrevSpinButton->Host()})
        ofFreeSpins->SetActive(mode == ReelsSelectorMode::FreeSpinCustomize);

    _slotGame = SlotsEngineGetCurrentGame();
    if (!_slotGame) return;
    if (const auto model = ModelToShow(*_slotGame, mode); model->ReelSets) _reelSetData = *model->ReelSets;
    for (const auto& button : {NextReelsetButton, PreviousReelsetButton})
        button->Host().SetActive(_reelSetData.size() > 1);
    if (_reelSetData.empty()) return;

    // Starts with the last choice of the developer.
    const DebugState& debug = TheGameState().DebugState;
    // The set is found by name, so that the last stops, which the columns take over later, meet
    // the strips they were chosen on. Without a match the index stays as it was.
    if (mode == ReelsSelectorMode::Customize && debug.LastCustomStops)
        for (std::size_t i = 0; i < _reelSetData.size(); ++i)
            if (_reelSetData[i]->Name == debug.CustomReelSetName) _reelSetIndex = i;

    std::vector<Engine::Vector> places;
    for (const auto& reel : _slotGame->ReelManager()->Children()) places.push_back(MiddleOfReel(*reel));
    MakeColumns(*DebugReelPrefab, DebugUIReelsParent.Get(), *_reelSetData[_reelSetIndex], places);
}

void ReelsSelectorDebugView::SetDebugReelSelectorForMultipleReels(
    const ReelSet& reelSet, const std::vector<Engine::Vector>& visualReels, SlotGame& slotGame) {
    for (const auto& button : {NextReelsetButton, PreviousReelsetButton}) button->Host().SetActive(true);
    // `MakeColumns` reads the reels from `_slotGame`, so the machine must be set first.
    _slotGame = &slotGame;
    MakeColumns(*DebugReelShortPrefab, UIPanel.Get(), reelSet, visualReels);
}

// Creates a column for each reel of the machine, in the size of that reel.
void ReelsSelectorDebugView::MakeColumns(const DebugReel& column, Engine::SceneObject* parent,
                                         const ReelSet& reelSet, const std::vector<Engine::Vector>& places) {
    const auto& reels = _slotGame->ReelManager()->Children();
    // Strips, places and reels may differ in number. The smallest count keeps every index in the
    // loop valid; a reel set without strips gives no columns.
    const std::size_t count =
        std::min({reelSet.ReelStrips ? reelSet.ReelStrips->size() : 0, places.size(), reels.size()});
    for (std::size_t i = 0; i < count; ++i) {
        const Engine::Vector place = places[i] + Engine::Vector{0, ReelYOffset};
        Engine::SceneObject& anchor = DebugReelsParent->AddChild("Reel" + std::to_string(i));
        anchor.SetWorldPosition(place);

        const int rows = int(reels[i]->SymbolHeight());
        DebugReel& reel = Engine::Content::Copy(column, parent);
        reel.Host().SetName("Column" + std::to_string(i));
        reel.Host().SetWorldPosition(place);
        reel.SymbolYGap = RowHeightOfReel(*reels[i]).value_or(reel.SymbolYGap);
        // `DebugReel` puts row `rows / 2` at `SymbolY`. For 4 rows with a gap of 100 the top row
        // would be at 200 and the bottom one at -100; the shift of -50 makes that 150 and -150.
        reel.SymbolY = rows % 2 == 0 ? -reel.SymbolYGap / 2 : 0;
        reel.Host().place.size.y = reel.SymbolYGap * float(rows);
        // Starts with an empty strip, so no symbols are created yet. The update after the loop
        // supplies strips and stops for all columns at once.
        reel.SetReel(reelsSelectorMode, &anchor, {}, 0, rows, {LayerName, SortingLayerName, SortingOrder});
        debugReels.emplace_back(&reel);
    }
    UpdateDebugReelSelectorForMultipleReels(reelSet);
}

DebugState::Stops ReelsSelectorDebugView::CurrentStops() const {
    DebugState::Stops stops;
    for (const auto& reel : debugReels) stops.push_back(reel->StopIndex());
    return stops;
}

// The choice is stored before the callback runs, so the callback can already use it. The view is
// dismissed last.
void ReelsSelectorDebugView::LeaveView() {
    DebugState& debug = TheGameState().DebugState;
    if (reelsSelectorMode == ReelsSelectorMode::FreeSpinCustomize) {
        // Includes the free spin on display, which `ChangeView` has not stored if the developer
        // closes the view without moving on.
        AddCurrentToFreeSpinCustom();
        debug.FreeSpinCustomStops = freeSpinDebugSpins;
        debug.FreeSpinCustomReelSetName = _reelSetName;
        // `ChosenSpin` compares this name with the current machine and ignores the free spin stops
        // on any other.
        debug.FreeSpinCustomMachineName = SlotsEngineMachineName();
    } else if (reelsSelectorMode == ReelsSelectorMode::Customize) {
        // `ChosenSpin` resets `CustomStops` once the spin is sent, while `LastCustomStops` remains
        // as the starting point for the next opening.
        debug.CustomStops = debug.LastCustomStops = CurrentStops();
        debug.CustomReelSetName = _reelSetName;
    }
    if (onLeaveAction) onLeaveAction();
    Dismiss();
}

// ---- From one free spin to another ----

void ReelsSelectorDebugView::ChangeView(ChangeSelectorViewDirection changeDirection) {
    const bool goesBack = changeDirection == ChangeSelectorViewDirection::Backward;
    // Also keeps the unsigned index from wrapping below zero.
    if (goesBack && customFreeSpinIndex == 0) return;
    AddCurrentToFreeSpinCustom();
    goesBack ? --customFreeSpinIndex : ++customFreeSpinIndex;
    ShowCounter();
    // Past the last stored spin the columns keep their stops as a starting point. Going forward
    // from the third spin when two are stored adds it, and the counter then shows index 4 and 3
    // spins.
    if (customFreeSpinIndex >= freeSpinDebugSpins.size()) return;
    for (std::size_t i = 0; i < debugReels.size(); ++i)
        debugReels[i]->SetReel(freeSpinDebugSpins[customFreeSpinIndex][i]);
}

void ReelsSelectorDebugView::AddCurrentToFreeSpinCustom() {
    // Must be decided before anything is appended. The index never exceeds the number of stored
    // spins, because `ChangeView` stores the current one before it advances, so an appended entry
    // lands exactly at the index.
    const bool isUpdate = customFreeSpinIndex < freeSpinDebugSpins.size();
    (isUpdate ? freeSpinDebugSpins[customFreeSpinIndex] : freeSpinDebugSpins.emplace_back()) = CurrentStops();
    // Ends a message that is still waiting or fading, which would otherwise change the opacity of
    // the new one.
    StopRoutines();
    StartRoutine(ShowCustomSpinAddedText(isUpdate));
}

void ReelsSelectorDebugView::ShowCounter() {
    currentSpinText->SetText(
        Format(NUM_CUSTOM_REELS, int(customFreeSpinIndex) + 1, int(freeSpinDebugSpins.size())));
}

Engine::Routine ReelsSelectorDebugView::ShowCustomSpinAddedText(bool isUpdate) {
    customSpinAddedText->SetText(
        Format(isUpdate ? CUSTOM_SPIN_UPDATED_MSG : CUSTOM_SPIN_ADDED_MSG, int(customFreeSpinIndex) + 1));
    customSpinAddedText->SetAlpha(1);
    co_await Engine::Seconds(TIME_BEFORE_FADE_MSG);
    for (float opacity = 1; opacity > 0;) {
        co_await Engine::EndOfFrame();
        // The clamp lets the fade finish at exactly 0, whatever the length of the last frame.
        opacity = std::max(0.f, opacity - Engine::Time().delta);
        customSpinAddedText->SetAlpha(opacity);
    }
}

// ---- From one reel set to another ----

void ReelsSelectorDebugView::NextReelSet() {
    if (++_reelSetIndex >= _reelSetData.size()) _reelSetIndex = 0;
    SetReelSetIndex();
}

void ReelsSelectorDebugView::PreviousReelSet() {
    // From index 0 of 3 sets this gives 3 - 1 = 2. Without any sets the unsigned result wraps to a
    // huge number, which `SetReelSetIndex` turns away.
    _reelSetIndex = (_reelSetIndex == 0 ? _reelSetData.size() : _reelSetIndex) - 1;
    SetReelSetIndex();
}

void ReelsSelectorDebugView::SetReelSetIndex() {
    if (_reelSetIndex >= _reelSetData.size()) return;
    // All chosen free spins use the same reel set, so a change of the set removes the previous choices.
    freeSpinDebugSpins.clear();
    customFreeSpinIndex = 0;
    ShowCounter();
    UpdateDebugReelSelectorForMultipleReels(*_reelSetData[_reelSetIndex]);
}

// Keeps the columns and exchanges only their content. A column without a strip gets an empty one
// and shows no symbols. In `Customize` mode the last stops are applied after a change of set too;
// `DebugReel` wraps those that exceed the new strip.
void ReelsSelectorDebugView::UpdateDebugReelSelectorForMultipleReels(const ReelSet& reelSet) {
    _reelSetName = reelSet.Name.value_or("");
    if (_debugHeaderText) _debugHeaderText->SetText(_reelSetName);
    const auto& last = TheGameState().DebugState.LastCustomStops;
    const auto& reels = _slotGame->ReelManager()->Children();
    for (std::size_t i = 0; i < debugReels.size(); ++i) {
        const bool hasStrip = reelSet.ReelStrips && i < reelSet.ReelStrips->size();
        const bool goesOn = reelsSelectorMode == ReelsSelectorMode::Customize && last && i < last->size();
        debugReels[i]->UpdateReel(hasStrip ? (*reelSet.ReelStrips)[i] : DebugReel::Strip(),
                                  goesOn ? (*last)[i] : 0, int(reels[i]->SymbolHeight()));
    }
}

}  // namespace Slots
