/*
 * Runs a board on which the player chooses the place but not the prize. `Initialize` builds the
 * picks, and `Show` with a result lays out a random mix of prizes and starts `Play`, which goes
 * through intro, picking and outro. For each pick the next prize of the result is put under the
 * chosen place, so that the reveal at the end agrees with what was opened. A press reaches the
 * waiting routine through `selectedPickIdx`, and `HidingFinished` reports the end to the caller.
 */
#include "game/bonuses/doors/MysteryDoorPickemGame.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/doors/MysteryDoorPickemBonus.h"
#include "game/core/collections/Lists.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(MysteryDoorPickemGame, BaseDialog);

// Has to run once, before the first `Show` with a result: it appends to `pickInstList`, so another
// call would add the levels a second time.
void MysteryDoorPickemGame::Initialize(SlotGame* slotGame,
                                       std::shared_ptr<MysteryDoorPickemBonusConfig> config,
                                       MysteryDoorPickemIntroDialog& intro,
                                       MysteryDoorPickemOutroDialog& outro) {
    Initialize(slotGame);
    bonusConfig = std::move(config);
    introDialog = &intro;
    outroDialog = &outro;
    intro.Initialize(slotGame);
    outro.Initialize(slotGame);

    int made = 0;
    for (const MysteryDoorPickemGameLevel& level : PickLevels) {
        // The last level is known by its address, so `level` must stay a reference; a copy would
        // never match.
        const auto& prefab =
            &level == &PickLevels.back() ? bonusConfig->FinalPickPrefab : bonusConfig->RegularPickPrefab;
        auto& picks = pickInstList.emplace_back();
        for (const auto& place : level.PickPlaceholders) {
            auto& pick = Engine::Content::Copy(*prefab, place);
            // The first number is the place within the level, the second counts through the whole
            // board. With levels of 3 and 2 places, the first pick of the second level gets 0 and
            // 3. The size must be read before the pick is added.
            pick.Initialize(int(picks.size()), made++);
            pick.beginPicking.Add(this, [this](int idxPick) {
                // The first press wins. Later ones change nothing until `SeqPick_Select` sets the
                // index back to -1.
                if (selectedPickIdx < 0) selectedPickIdx = idxPick;
            });
            picks.emplace_back(&pick);
        }
    }
}

void MysteryDoorPickemGame::Show(std::shared_ptr<SpinModel::MysteryDoorPickResult> result,
                                 std::function<void()> finished) {
    // Must be stored before `Play` starts, which reads the prizes and the total from it.
    Result = std::move(result);
    actionFinished = std::move(finished);
    GenerateLocalPickPrizePopulation();
    Show();
    StartRoutine(Play());
}

// ---- What lies under the picks ----

// Fills the board from the math model. A place for which the model has no prize stays empty.
void MysteryDoorPickemGame::GenerateLocalPickPrizePopulation() {
    const auto bet = std::int64_t(_slotGame->CurrentBetAmount());
    const auto doors =
        MathModelExtensions::GetEvaluation<SpinModel::MysteryDoorBonusEvaluation>(*_slotGame->MathModel());
    LocalPickPrizePopulation.assign(pickInstList.size(), {});
    for (std::size_t level = 0; level < pickInstList.size(); ++level) {
        auto& prizes = LocalPickPrizePopulation[level];
        if (doors && doors->PickemLevels && level < doors->PickemLevels->size())
            for (const auto& kind : (*doors->PickemLevels)[level])
                for (int copy = 0; copy < kind->Count.value_or(0); ++copy) {
                    const int fixed = kind->PrizeAbsolute.value_or(0), least = kind->PrizeMin.value_or(0);
                    // Keeps the range from being empty or reversed when the maximum is missing or
                    // too small: a `PrizeMin` of 5 without a `PrizeMax` gives the bounds 5 and 6.
                    const int beyond = std::max(least + 1, kind->PrizeMax.value_or(0));
                    // Prizes are multiples of the bet, and a fixed multiple of at least 1 goes
                    // before the range. With a bet of 200, a `PrizeAbsolute` of 3 gives 600.
                    prizes.push_back(
                        {bet * (fixed >= 1 ? fixed : Engine::RandomInteger(least, beyond)), kind->PrizeType});
                }
        // Shuffled before the cut, so that chance decides which prizes drop out when the model has
        // more of them than the level has places.
        Shuffle(prizes);
        prizes.resize(pickInstList[level].size());
    }
}

// Puts the real prize under the pick and keeps the level's mix of prizes: what lay there moves to another
// closed place, whose prize was of the real one's type.
void MysteryDoorPickemGame::SwapLocalPrizeWithRealPrize(int idxLevel, int idxPick, const Prize& realPrize) {
    // Example: the places hold PRIZE 100, STOP, PRIZE 300, and the player opens the middle one for
    // a real PRIZE 500. The first two change places, then 500 overwrites the 100, which leaves
    // STOP, PRIZE 500, PRIZE 300. Opened places are passed over, as they hold real prizes already.
    // If no closed place has the right type, the prize there is just overwritten.
    auto& prizes = LocalPickPrizePopulation[idxLevel];
    for (std::size_t place = 0; place < prizes.size() && prizes[idxPick].PrizeType != realPrize.PrizeType;
         ++place)
        if (prizes[place].PrizeType == realPrize.PrizeType &&
            pickInstList[idxLevel][place]->CurrentState() != LevelPick::State::Selected)
            std::swap(prizes[place], prizes[idxPick]);
    prizes[idxPick] = realPrize;
}

// The prizes that the result has for this level, but no more than the level has places.
std::vector<MysteryDoorPickemGame::Prize> MysteryDoorPickemGame::RealPrizes(int idxLevel) const {
    // Null entries are skipped and take up no place. A level beyond the results gives an empty
    // list, which `SeqPicking` treats as a stop.
    std::vector<Prize> prizes;
    if (Result->PickLevelResults && idxLevel < std::ssize(*Result->PickLevelResults))
        for (const auto& prize : (*Result->PickLevelResults)[idxLevel])
            if (prize && prizes.size() < pickInstList[idxLevel].size()) prizes.push_back(*prize);
    return prizes;
}

// ---- The game ----

Engine::Routine MysteryDoorPickemGame::Play() {
    _state = State::Intro;
    introDialog->Host().SetActive(true);
    // The callback switches the host off once the dialog is done, and that is what the loop below
    // waits for.
    introDialog->Show(Tied(this, [this] { introDialog->Host().SetActive(false); }));
    while (introDialog && introDialog->Host().IsActive()) co_await Engine::NextFrame();

    _state = State::Picking;
    co_await SeqPicking();

    _state = State::Outro;
    outroDialog->Host().SetActive(true);
    // The wait below ends when the outro begins to hide, not when it has gone, so the board hides
    // along with it. A missing total is shown as 0.
    outroDialog->Show(std::uint64_t(Result->TotalPayout.value_or(0)),
                      Tied(this, [this] { outroDialog->Host().SetActive(false); }));
    while (outroDialog && !outroDialog->IsHiding()) co_await Engine::NextFrame();
    Hide();
}

// If the result has no further prize to open, the game ends as it does at a stop.
Engine::Routine MysteryDoorPickemGame::SeqPicking() {
    // Example with three levels and the results PRIZE, COLLECT, then COLLECT, then WIN: the first
    // level takes two picks and is disabled, the second takes one and is revealed together with
    // the first, and the win on the third ends the game.
    const int finalLevel = int(pickInstList.size()) - 1;
    for (int level = 0; level <= finalLevel; ++level) {
        co_await SeqPicks_Enable(level, true);
        SpinModel::Text wayOut;
        for (const Prize& prize : RealPrizes(level)) {
            co_await SeqPick_Select(level, prize);
            wayOut = prize.PrizeType;
            if (wayOut == MysteryDoorPickemBonus::PickType_Win) co_return co_await SeqReveal_Win(level);
            if (wayOut == MysteryDoorPickemBonus::PickType_Collect ||
                wayOut == MysteryDoorPickemBonus::PickType_Stop)
                break;
        }
        // `wayOut` is still empty if the level had no prize, and PRIZE if its prizes ran out; both
        // end the game. So does a COLLECT on the last level, which has no level after it.
        if (wayOut != MysteryDoorPickemBonus::PickType_Collect || level == finalLevel)
            co_return co_await SeqReveal_Stop(level);
        if (level + 1 == finalLevel)
            co_await SeqReveal_BeforeFinalLevel(finalLevel);
        else
            co_await SeqPicks_Enable(level, false);
    }
}

// The wait follows disabling as well as enabling. A level without an audio event of its own gets
// the machine's themed sound.
Engine::Routine MysteryDoorPickemGame::SeqPicks_Enable(int idxLevel, bool isEnable) {
    if (isEnable) {
        if (idxLevel < std::ssize(RevealNextRowAudioEvent) && RevealNextRowAudioEvent[idxLevel])
            AudioManager::Instance()->Trigger(RevealNextRowAudioEvent[idxLevel]);
        else
            PlaySound("new_row");
    }
    for (const auto& pick : pickInstList[idxLevel]) pick->Enable(isEnable);
    co_await Engine::Seconds(bonusConfig->TimeToWaitAfterPicksEnabled);
}

void MysteryDoorPickemGame::Picks_EnableInput(int idxLevel, bool isEnable) {
    for (const auto& pick : pickInstList[idxLevel]) pick->EnableInput(isEnable);
}

// Waits until the player has picked, and for what the pick shows if it leads away from this level.
Engine::Routine MysteryDoorPickemGame::SeqPick_Select(int idxLevel, Prize realPrize) {
    Picks_EnableInput(idxLevel, true);
    // Drops the choice of the pick before, which has blocked further presses since it was made.
    selectedPickIdx = -1;
    while (selectedPickIdx < 0) co_await Engine::NextFrame();
    Picks_EnableInput(idxLevel, false);
    SwapLocalPrizeWithRealPrize(idxLevel, selectedPickIdx, realPrize);

    const auto pick = pickInstList[idxLevel][selectedPickIdx];
    pick->Select(realPrize);
    // A prize that leads away from the level is waited for in full. An ordinary one is shown
    // alongside, so that the player can pick again after a tenth of a second.
    if (realPrize.PrizeType != MysteryDoorPickemBonus::PickType_Prize)
        co_return co_await SeqPick_Show(pick, realPrize);
    constexpr double kUntilNextPick = 0.1;  // seconds
    StartRoutine(SeqPick_Show(pick, realPrize));
    co_await Engine::Seconds(kUntilNextPick);
}

// Takes pick and prize by value, because for an ordinary prize it goes on after `SeqPick_Select`
// has ended. The wait comes twice: with 0.5 seconds, the sound plays after 0.5 and the routine
// ends after 1.
Engine::Routine MysteryDoorPickemGame::SeqPick_Show(Engine::Ref<MysteryDoorPickemPick> pick, Prize prize) {
    co_await Engine::Seconds(bonusConfig->TimeToWaitAfterPickSelected);
    pick->PlaySelectSound(prize);
    co_await Engine::Seconds(bonusConfig->TimeToWaitAfterPickSelected);
}

// ---- What was not picked is shown ----

Engine::Routine MysteryDoorPickemGame::SeqReveal_BeforeFinalLevel(int finalLevel) {
    if (RevealTopAwardAudioEvent) AudioManager::Instance()->Trigger(RevealTopAwardAudioEvent);
    // The level has to be disabled before the reveal, since `Reveal` opens only disabled picks.
    // The same order holds after a stop and a win.
    co_await SeqPicks_Enable(finalLevel - 1, false);
    PlaySound("reveal");
    co_await SeqReveal(0, finalLevel);
    Animator->SetTrigger("trg_StateFinal");
    co_await Engine::Seconds(bonusConfig->TimeTransitionToFinalLevel);
}

Engine::Routine MysteryDoorPickemGame::SeqReveal_Stop(int idxLevel) {
    Animator->SetTrigger("trg_StateFail");
    co_await SeqPicks_Enable(idxLevel, false);
    co_await Engine::Seconds(bonusConfig->TimeTransitionToGameOver);
    PlaySound("reveal");
    // Covers the whole board, with the levels that the player has not reached. Picks that are
    // already open keep their state.
    co_await SeqReveal(0, int(pickInstList.size()));
}

Engine::Routine MysteryDoorPickemGame::SeqReveal_Win(int idxLevel) {
    if (TopAwardPickedAudioEvent) AudioManager::Instance()->Trigger(TopAwardPickedAudioEvent);
    co_await SeqPicks_Enable(idxLevel, false);
    co_await SeqReveal(idxLevel, idxLevel + 1);
}

// Reveals the levels from `fromLevel` up to but without `beyondLevel`: 0 and 2 stand for the first
// two levels.
Engine::Routine MysteryDoorPickemGame::SeqReveal(int fromLevel, int beyondLevel) {
    co_await Engine::Seconds(bonusConfig->TimeToWaitBeforeReveal);
    for (int level = fromLevel; level < beyondLevel; ++level)
        for (std::size_t place = 0; place < pickInstList[level].size(); ++place)
            pickInstList[level][place]->Reveal(LocalPickPrizePopulation[level][place]);
    co_await Engine::Seconds(bonusConfig->TimeToWaitAfterReveal);
}

void MysteryDoorPickemGame::PlaySound(const char* suffix) const {
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", _slotGame->MachineName(), suffix);
}

void MysteryDoorPickemGame::HidingFinished() {
    BaseDialog::HidingFinished();
    _state = State::Idle;
    // The callback is taken out before it is called, so it runs once, and a new `Show` from within
    // it can store its own callback without losing it.
    SafeInvoke(std::exchange(actionFinished, nullptr));
}

}  // namespace Slots
