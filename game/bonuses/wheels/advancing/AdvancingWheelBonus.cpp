/*
 * Steps through a row of wheels whose prizes are known beforehand: CurrentTier picks the wheel and
 * SpinIndex the spin on it. Closing the first dialog sends the play event, the scene turns the
 * wheel and reports back through SpinFinished, and this repeats until GetCurrentPrize returns
 * null. SetResult has to run before that, as it prepares the prizes. Then the end dialog shows the
 * total, and BonusEnd finishes the bonus once that dialog has gone. The reel handlers work apart
 * from this sequence.
 */
#include "game/bonuses/wheels/advancing/AdvancingWheelBonus.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/wheels/advancing/WheelScoreCounter.h"
#include "game/core/text/Format.h"
#include "game/free_spins/scatter/BaseScatterController.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(AdvancingWheelBonusConfig, BaseMachineConfig);
DESCRIBED(AdvancingWheelBonus, SimpleBonus);

static const FeatureMappingAttribute<AdvancingWheelBonusConfig, AdvancingWheelBonus> advancingWheelMapping;
static const ClaimsBonus<AdvancingWheelBonus> advancingWheelClaim(
    BonusStep::AdvancingWheel, &SpinModel::SpinResult::AdvancingWheelBonusResult,
    &AdvancingWheelBonus::SetResult);

// ---- Building ----

void AdvancingWheelBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                     std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    Config = std::static_pointer_cast<AdvancingWheelBonusConfig>(config);
    // Without an identifier the counter stays null. The Slots:: prefix is needed because inside
    // the class the plain name means the method WheelScoreCounter().
    if (const auto& identifier = Config->BonusScoreRetrievalIdentifier)
        _scoreCounter = identifier->RetrieveObject<Slots::WheelScoreCounter>();
    slotGame.ReelManager()->ReelBounce.Add(this, &AdvancingWheelBonus::OnReelBounce);
    slotGame.ReelManager()->ReelsStarted.Add(this, &AdvancingWheelBonus::OnReelsStart);

    BeginDialog = &MakePart(*Config->BeginDialog);
    BeginDialog->Initialize(&slotGame);
    BeginDialog->OnShowing.Add(this, &AdvancingWheelBonus::BeginDialogShowing);
    BeginDialog->OnHidingFinished.Add(this, &AdvancingWheelBonus::BeginDialogDismissed);
    EndDialog = &MakePart(*Config->EndDialogPrefab);
    EndDialog->Initialize(&slotGame);
    EndDialog->OnHidingFinished.Add(this, &AdvancingWheelBonus::OnEndDialogHidingFinishes);
    RebindTimelines();
}

// The timelines of a scene are authored for the machine's template, and have to animate the copy that is
// played.
void AdvancingWheelBonus::RebindTimelines() {
    const auto objects = _slotGame->Host().GetAllInChildren<Engine::Component>(true);
    for (auto* timeline : Engine::TheScenes().Active().GetAllInChildren<Engine::Animator>(true)) {
        const Engine::SceneObject& root = timeline->Root();
        // A timeline that drives its own object, or one already below the machine's host, stays as
        // it is. The others are matched by the name of their root, so renaming an object in only
        // one of the two places breaks the link.
        if (&root == &timeline->Host() || root.IsBelow(_slotGame->Host())) continue;
        for (const Engine::Component* part : objects)
            if (part->Host().Name() == root.Name()) timeline->SetRoot(&part->Host());
    }
}

WheelScoreCounter* AdvancingWheelBonus::WheelScoreCounter() const { return _scoreCounter; }

// The first tier without a prize ends the row of wheels.
void AdvancingWheelBonus::SetResult(const std::shared_ptr<SpinModel::AdvancingWheelBonusResult>& result) {
    Result = *result;
    auto& tiers = Result.AwardedPrizes ? *Result.AwardedPrizes : Result.AwardedPrizes.emplace();
    // Null entries go first, so that a tier of nothing but nulls counts as empty below. With 2, 1,
    // 0 and 3 prizes left, only the tiers with 2 and 1 stay.
    for (auto& prizes : tiers) std::erase(prizes, nullptr);
    tiers.erase(std::ranges::find_if(tiers, [](const auto& prizes) { return prizes.empty(); }), tiers.end());
}

// ---- From the first dialog to the last ----

void AdvancingWheelBonus::BonusStart() {
    constexpr float kStingersFade = 0.5f;
    CurrentTier = SpinIndex = 0;
    if (_scoreCounter) _scoreCounter->Reset();
    BeginDialog->Host().SetActive(true);
    AudioManager::Instance()->FadeActiveAudioStyle(kStingersFade, eAudioEventId::Stinger);
    AudioManager::Instance()->MusicStop();
    SendTo(Config->BonusGameTransitionEvent);
    if (const auto bar = BottomBarController::Instance()) bar->SetSpinButtonEnabled(false);
}

void AdvancingWheelBonus::BeginDialogShowing() {
    AudioManager::Instance()->TriggerThemedMusic("Music", _slotGame->MachineName(), "Scatter");
}

void AdvancingWheelBonus::BeginDialogDismissed() {
    if (!GetCurrentPrize()) return ShowTotal();
    SendTo(Config->BonusGamePlayEvent);
}

const AdvancingWheelBonus::Prize* AdvancingWheelBonus::GetCurrentPrize() const {
    const auto& tiers = *Result.AwardedPrizes;
    // SpinIndex needs no check of its own: SetResult leaves no empty tier, and SpinFinished
    // returns it to 0 when it moves to the next one.
    return CurrentTier < std::ssize(tiers) ? tiers[CurrentTier][SpinIndex].get() : nullptr;
}

void AdvancingWheelBonus::SpinFinished() {
    if (!GetCurrentPrize()) return;
    // With tiers of 2 and 1 prizes, the first call pauses for another spin of wheel 0, the second
    // moves on to wheel 1, and the third finds no prize and shows the total.
    if (++SpinIndex < std::ssize((*Result.AwardedPrizes)[CurrentTier]))
        return SendTo(Config->BonusGamePauseEvent);
    ++CurrentTier;
    SpinIndex = 0;
    if (!GetCurrentPrize()) return ShowTotal();
    // The sound for wheel 1 is entry 0, as the first wheel has no transition. Wheels beyond the
    // list change silently.
    if (CurrentTier <= std::ssize(Config->WheelTransitionsAudio))
        AudioManager::Instance()->Trigger(Config->WheelTransitionsAudio[CurrentTier - 1]);
    SendTo(Config->BonusGamePlayEvent);
}

void AdvancingWheelBonus::ShowTotal() {
    SendTo(Config->BonusGameExitEvent);
    EndDialog->Host().SetActive(true);
    // The dialog multiplies the score itself, so it gets both numbers. If no score was counted, it
    // shows the payout of the result as it is.
    if (_scoreCounter && _scoreCounter->CurrentScore() > 0)
        EndDialog->Show(_scoreCounter->CurrentScore(), _scoreCounter->CurrentMultiplier());
    else
        EndDialog->Show(Result.TotalPayout.value_or(0), std::nullopt);
}

void AdvancingWheelBonus::OnEndDialogHidingFinishes() {
    EndDialog->Host().SetActive(false);
    // Has to be set before the exit event below, because BonusEnd ignores calls without it.
    _isCollected = true;
    if (const auto view = GameViewUIController::Instance())
        view->Wins()->CountBonusWin(Result.TotalPayout.value_or(0));  // with the multiplier of the wheels
    SendTo(Config->BonusGameExitEvent);
}

void AdvancingWheelBonus::BonusEnd() {
    // ShowTotal sends the exit event too, before the player has collected, and a BonusEnd that
    // follows it must not finish the bonus. The exchange also clears the flag for the next one.
    if (!std::exchange(_isCollected, false)) return;
    AudioManager::Instance()->MusicStop();
    BeginDialog->Host().SetActive(false);
    Finish(Result.TotalPayout.value_or(0));
}

// ---- The sound of scatters that land ----

void AdvancingWheelBonus::OnReelBounce(IReel* reel) {
    constexpr std::uint32_t kEnough = 3;
    const bool landed = std::ranges::any_of(reel->VisibleSymbols(), [](const auto& symbol) {
        return symbol && symbol->ReelStripName() == "SCATTER";
    });
    // The count rises only if a scatter has landed, since && skips the call otherwise. A reel with
    // several scatters adds 1.
    if (landed && _slotGame->CanTriggerSymbolSound(*reel, "SCATTER", kEnough, ++_countSymbol))
        AudioManager::Instance()->TriggerOneShot(
            Format("bonus_scatter_Farm_01_symbol_0{0}_event", _countSymbol));

    // Waits for the last reel: with scatters on reels 0, 1 and 2 of five, the announcement comes
    // when reel 4 bounces, with landed false.
    if (_countSymbol < kEnough || std::int32_t(reel->Index()) + 1 != _slotGame->ReelManager()->ReelCount())
        return;
    BaseScatterController::AnnounceBonus(_slotGame, landed);
}

}  // namespace Slots
