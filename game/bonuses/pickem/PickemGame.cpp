/*
 * Runs a board on which the order of the values, not the place of the pick, decides each prize.
 * Show stores the values and locks the picks, and they are unlocked after the intro dialog has
 * closed. A press leads to SelectionStarted, which takes the next value and either schedules the
 * next unlock or marks the last pick. When the reveal of that last pick finishes, EndSequence
 * uncovers the rest, gathers the prizes and opens the outro dialog. Closing it hides the board,
 * and then the stored callback runs.
 */
#include "game/bonuses/pickem/PickemGame.h"

#include <numeric>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/bonuses/pickem/PickemIntroDialog.h"
#include "game/bonuses/pickem/PickemOutroDialog.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/core/collections/Lists.h"
#include "game/core/text/Format.h"
#include "game/effects/CurvePhase.h"
#include "game/free_spins/AnimateSymbolsToPositions.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(PickemGame, BaseDialog);

constexpr auto kPickemBackdropState = Engine::HashOf("BackdropState");

void PickemGame::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    const std::string& machine = slotGame->MachineName();
    const auto* original = slotGame->AssetLoader()->LoadComponent<PickemSelection>(
        machine, machine + "/Pickem/Prefabs/PickemSelection");
    if (!original) throw std::runtime_error("it has no picks");
    for (Engine::SceneObject* container : IconContainers) {
        PickemSelection& pick = Engine::Content::Copy(*original, container);
        pick.SelectionStarted.Add(this, &PickemGame::SelectionStarted);
        pick.SelectionFinished.Add(this, &PickemGame::SelectionFinished);
        pick.Initialize();
        pickemSelections.emplace_back(&pick);
    }
    pickemIntroDialog = &MakeOwnDialog<PickemIntroDialog>("/Pickem/Prefabs/PickemIntro");
    pickemWinOutroDialog = &MakeOwnDialog<PickemOutroDialog>("/Pickem/Prefabs/PickemOutro");
}

void PickemGame::ChangeState(State newState) {
    // The new state is stored before the event, so listeners that ask CurrentState already get it.
    // Setting the same state again raises nothing.
    if (std::exchange(_state, newState) != newState) StateChanged(newState);
}

void PickemGame::SetInteraction(bool interactable) {
    for (PickemSelection* pick : pickemSelections) pick->SetInteractable(interactable);
}

// ---- The beginning ----

void PickemGame::Show(std::vector<std::uint64_t> _values, std::uint32_t _specialsLimit,
                      std::uint64_t _totalPayout, Callback _finished, Callback argOnIntroDialogClosed) {
    Show();
    _onIntroDialogClosed = std::move(argOnIntroDialogClosed);
    finished = std::move(_finished);
    totalPayout = _totalPayout;
    values = std::move(_values);
    specialsLimit = _specialsLimit;
    SetInteraction(false);
    SetData();
    StartRoutine(AnimateSymbols());
}

void PickemGame::SetData() {
    // A mismatch is only logged. Play goes on and ends at the smaller of the two counts, see
    // SelectionStarted.
    if (pickemSelections.size() != values.size())
        Engine::LogError(Format("Mismatch of pickemSelections, IconContainers, values: {0}/{1}/{2}",
                                pickemSelections.size(), IconContainers.size(), values.size()));
    selectedIndex = 0;
    _lastPick = nullptr;
    FindLowestBigWin();

    // The icons are dealt like cards, so that none appears much more often than the others.
    std::vector<std::size_t> deck(std::max<std::size_t>(1, pickemSelections.at(0)->IconCount()));
    std::iota(deck.begin(), deck.end(), 0);
    for (std::size_t index = 0; index < pickemSelections.size(); ++index) {
        // With 8 picks and 3 icons the deck is shuffled at 0, 3 and 6, so each icon appears two or
        // three times.
        if (index % deck.size() == 0) Shuffle(deck);
        pickemSelections[index]->SetIdle(deck[index % deck.size()]);
    }
}

// Finds the value from which a prize counts as a big win. For 500, 100, 0, 900, 200 and a limit of
// 2, the sorted list starts with 900, 500, so the threshold is 500. Equal values are not told
// apart: if the list holds 900, 500, 500, a limit of 2 marks all three.
void PickemGame::FindLowestBigWin() {
    lowestBigWinValue.reset();
    if (specialsLimit == 0) return;
    // Signed, so that a list of fewer than two values gives a negative limit and not a huge one.
    // Below three values there is no big win.
    const std::int64_t largestLimit = std::ssize(values) - 2;
    if (specialsLimit > largestLimit)
        Engine::LogError(Format("Invalid specialsLimit: {0}/{1}", specialsLimit, largestLimit));
    const std::int64_t limit = std::min<std::int64_t>(specialsLimit, largestLimit);
    if (limit < 1) return;
    auto falling = values;
    std::ranges::sort(falling, std::greater());
    lowestBigWinValue = falling[limit - 1];
}

// Show does not wait for this routine, so the intro dialog follows the end of the showing, not the
// end of the flight.
Engine::Routine PickemGame::AnimateSymbols() {
    std::vector<AnimatingSymbol> symbols;
    for (Symbol* symbol : _slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Special1))
        symbols.emplace_back(symbol->Host(), symbol->GetInChildren<RendererSorter>());
    const auto play = [&symbols](const char* state) {
        for (const AnimatingSymbol& flown : symbols)
            if (auto* own = flown.Symbol ? flown.Symbol->Get<Engine::Animator>() : nullptr) own->Play(state);
    };
    co_await AnimateSymbolsToPositions->Animate(symbols);
    play("SpecialAnimation");
    co_await Engine::Seconds(WaitForSymbolAnimationToFinish);
    play("Idle");
    AnimateSymbolsToPositions->Reset();
}

void PickemGame::ShowingFinished() {
    BaseDialog::ShowingFinished();
    ChangeState(State::Intro);
    pickemIntroDialog->Host().SetActive(true);
    pickemIntroDialog->Show(Tied(this, [this] {
        if (_onIntroDialogClosed) _onIntroDialogClosed();
        pickemIntroDialog->Host().SetActive(false);
        // A derived board that overrides this step has to call IntroFinished at some point, or the
        // picks stay locked.
        OnIntroDialogClosed();
    }));
}

void PickemGame::IntroFinished() {
    ViewAnimator->Host().SetActive(true);
    ViewAnimator->Play("Show");
    BackdropAnimator->SetInteger(kPickemBackdropState, 1);
    ChangeState(State::Picking);
    SetInteraction(true);
    for (PickemSelection* pick : pickemSelections) pick->ShowIntro();
}

// ---- Picking ----

void PickemGame::SetPickemSelectionData(PickemSelection& pick) {
    // With no value left, the pick keeps the 0 from SetIdle, which SelectionStarted treats as the
    // end.
    if (selectedIndex >= values.size())
        return Engine::LogError(Format("Invalid selectedIndex: {0}/{1}", selectedIndex, values.size()));
    const std::uint64_t value = values[selectedIndex++];
    pick.SetData(value, lowestBigWinValue && value >= *lowestBigWinValue);
}

// If no value is 0, the game ends with the last value or the last pick.
void PickemGame::SelectionStarted(PickemSelection* pick) {
    // Comes first, since the event and the test for the end read the new Value and selectedIndex.
    SetPickemSelectionData(*pick);
    SetInteraction(false);
    _slotGame->TriggeredEvent(SlotGameEvent(pick->Value > 0 ? SlotGameEventType::WinningPickemOptionSelected
                                                            : SlotGameEventType::LosingPickemOptionSelected));
    // With 9 values and 9 picks, and no value of 0, selectedIndex is 9 after the ninth press. No
    // further unlock is scheduled then, so the board stays locked.
    if (pick->Value == 0 || selectedIndex == std::min(values.size(), pickemSelections.size()))
        _lastPick = pick;
    else
        StartRoutine(AllowNextPick());
}

Engine::Routine PickemGame::AllowNextPick() {
    co_await Engine::Seconds(TimeUntilNextPick);
    // This also unlocks picks that are already revealed, but Reveal ignores a press on them.
    SetInteraction(true);
}

void PickemGame::SelectionFinished(PickemSelection* pick) {
    // The next pick may be unlocked before an earlier reveal has finished, so reveals can overlap.
    // Only the pick marked as last starts the end.
    if (pick == _lastPick.Get()) StartRoutine(EndSequence());
}

// ---- The end ----

Engine::Routine PickemGame::EndSequence() {
    BackdropAnimator->SetInteger(kPickemBackdropState, 2);
    for (PickemSelection* pick : pickemSelections) {
        if (pick->Revealed) continue;
        // Has to precede Reveal, which reads Value for a pick that was not selected. The values go
        // on at selectedIndex: with 300, 0, 700 and two picks made, the third one shows 700.
        SetPickemSelectionData(*pick);
        pick->Reveal();
    }
    AnnounceEnd();
    ChangeState(State::Lost);
    co_await Engine::Seconds(HoldDuration);

    BackdropAnimator->SetInteger(kPickemBackdropState, 0);
    co_await GatherPrizes();
    for (PickemSelection* pick : pickemSelections) pick->ResetState();
    ShowPickemFinishedDialog();
}

void PickemGame::AnnounceEnd() {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::PickemLostTriggered));
}

// The prizes fly to the middle pick, and are put back when they have faded with all the others.
Engine::Routine PickemGame::GatherPrizes() {
    constexpr double kFade = 0.25;  // seconds
    std::vector<AnimatingSymbol> prizes;
    for (PickemSelection* pick : pickemSelections)
        if (pick->WasSelected && pick->Value > 0) prizes.emplace_back(pick->Host(), nullptr);
    // Of 9 picks this is the one at index 4. Its position is read before the flight, because that
    // pick may be among the prizes.
    const Engine::Vector middle = pickemSelections[pickemSelections.size() / 2]->Host().WorldPosition();
    co_await CurvePhase(AnimateToCenterDuration, AnimateToCenterAnimationCurve, [&](float progress) {
        for (const AnimatingSymbol& prize : prizes)
            prize.Symbol->SetWorldPosition(Lerp(prize.StartingPosition, middle, progress));
    });
    ViewAnimator->Play("Hide");
    co_await Engine::Seconds(kFade);
    for (AnimatingSymbol& prize : prizes) prize.Reset();
}

void PickemGame::ShowPickemFinishedDialog() {
    ChangeState(State::Outro);
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::PickemFinishedDialogShown));
    pickemWinOutroDialog->Host().SetActive(true);
    ShowTotal(*pickemWinOutroDialog, totalPayout, Tied(this, [this] {
        pickemWinOutroDialog->Host().SetActive(false);
        OnOutroDialogClosed();
    }));
}

void PickemGame::ShowTotal(PickemOutroDialog& outro, std::uint64_t total, Callback closed) {
    outro.Show(total, std::move(closed));
}

void PickemGame::HidingFinished() {
    BaseDialog::HidingFinished();
    // Taken out of the member first, so it runs once for each Show. The state is still Outro
    // during the call and turns Idle after it.
    if (const auto done = std::exchange(finished, nullptr)) done();
    ChangeState(State::Idle);
}

}  // namespace Slots
