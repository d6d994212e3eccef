/*
 * Runs the daily wheel scene as a chain of callbacks. The free wheel is loaded, and its result
 * opens the rewards bar, whose end leads to the premium wheel; there the player must accept the
 * offer before the wheel can be spun. The premium rewards, a refusal or the lack of a premium spin
 * lead to Finished, which ends the scene through Leave. Manager supplies the data and is told of
 * the start, the end and certain events in between. Beside the chain, OnFrame watches the
 * fireworks for new particles.
 */
#include "game/retention/daily_wheel/DailySpinController.h"

#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "game/core/events/AnimatorStates.h"
#include "game/retention/daily_wheel/DailyRetentionBar.h"
#include "game/retention/daily_wheel/DailySpinPremiumPrompt.h"
#include "game/retention/daily_wheel/DailySpinWheelController.h"
#include "game/retention/daily_wheel/RewardsBar.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"

namespace Slots {

DESCRIBED(DailySpinController, Engine::Component);

static void BringOn(Engine::Animator& animator) {
    animator.Host().SetActive(true);
    animator.Play("Show");
}

void DailySpinController::OnStarted() {
    Manager->Started();
    if (DebugButton) {
        DebugButton->Host().SetActive(Manager->DebugMode());
        DebugButton->OnClick().Add(this, &DailySpinController::Leave);
    }
    // Without data for the free wheel the scene ends at once, and the premium wheel is not offered
    // either.
    if (!Manager->GetNormalDailySpinData()) return Leave();
    StartRoutine(OfferNormalWheel());
}

// ---- The free wheel ----

Engine::Routine DailySpinController::OfferNormalWheel() {
    constexpr float kUntilArrived = 0.75f;  // seconds
    const auto data = Manager->GetNormalDailySpinData();
    data->Setup();
    // The button stays off until a new player's introduction is over, so the wheel cannot be spun
    // while the prompt is up.
    NormalWheel->SpinButton->SetInteractable(false);
    const auto started = [this] {
        NormalWheel->SpinButton->SetInteractable(false);
        SpinHint->Play("Hide");
    };
    NormalWheel->Load(data, *Manager, started, [this](const auto& wedge) { ShowNormalRewards(wedge); });
    RetentionBar->Load(*Manager, *data, Manager->GetCurrentConsecutiveDay(),
                       Manager->GetPreviousConsecutiveDay());

    if (TheGameState().Onboarding) {
        RetentionPrompt->Host().SetActive(true);
        co_await Engine::Seconds(IntroDelay);
        RetentionPrompt->Hide();
    }
    NormalWheel->SpinButton->SetInteractable(true);
    BringOn(*SpinHint);
    co_await TheGameState().ChangeLocationAfterDelay(GameLocation::DailyWheel, kUntilArrived,
                                                     UIAction::Unknown);
}

void DailySpinController::ShowNormalRewards(const DailySpinWedge& wedge) {
    NormalRewardsBar->Host().SetActive(true);
    NormalRewardsBar->Show(
        {.DailySpinManager = Manager,
         .LoginBonus = Manager->GetNormalDailySpinData()->BonusOfDay(Manager->GetCurrentConsecutiveDay()),
         .DailySpinWedge = wedge,
         .NumberOfActiveFriends = Manager->GetActiveFriendsCount(),
         .CoinBonusFromFriends = Manager->GetCoinBonusFromFriends(),
         .CoinBonusFromLeague = Manager->GetCoinBonusFromLeague(),
         .Finished = [this] { ShowPremiumWheel(); }});
}

// ---- The premium wheel ----

void DailySpinController::ShowPremiumWheel() {
    TheGameState().ChangeLocation(GameLocation::PremiumWheel, UIAction::Button);
    if (!Manager->CanSpinPremium()) return Finished();
    const auto data = Manager->GetPremiumDailySpinData();
    data->Setup();
    PremiumWheel->SpinButton->SetInteractable(false);
    const auto started = [this] {
        PremiumWheel->SpinButton->SetInteractable(false);
        PremiumSpinHint->Play("Hide");
    };
    PremiumWheel->Load(data, *Manager, started, [this](const auto& wedge) { ShowPremiumRewards(wedge); });
    BringOn(*PremiumAnimator);
    HearStateEntries(*PremiumAnimator, this, &DailySpinController::OnPremiumState);
    Manager->EventOccurred(DailySpinEvent::ShowPremium);
}

// Other states of the animator are ignored, so the offer waits until the wheel has appeared. A
// purchase unlocks the button that ShowPremiumWheel turned off; a refusal ends the scene.
void DailySpinController::OnPremiumState(const Engine::StateInfo& state) {
    if (!state.IsName("ShowFinished")) return;
    PremiumPrompt->Load(*Manager, [this](bool bought) {
        if (!bought) return Finished();
        PremiumPrompt->Hide();
        PremiumWheel->SpinButton->SetInteractable(true);
        BringOn(*PremiumSpinHint);
    });
    PremiumPrompt->Show();
}

void DailySpinController::ShowPremiumRewards(const DailySpinWedge& wedge) {
    PremiumRewardsBar->Host().SetActive(true);
    PremiumRewardsBar->Show({.DailySpinManager = Manager,
                             .Premium = true,
                             .DailySpinWedge = wedge,
                             .Multiplier = Manager->GetPremiumDailySpinData()->multiplier,
                             .CoinBonusFromLeague = Manager->GetCoinBonusFromLeague(),
                             .Finished = [this] { Finished(); }});
}

// ---- The end ----

void DailySpinController::Finished() { StartRoutine(End()); }

// Only a new player gets the closing prompt and its delay; otherwise the routine reaches Leave
// without a pause.
Engine::Routine DailySpinController::End() {
    if (TheGameState().Onboarding) {
        BringOn(*EndPrompt);
        co_await Engine::Seconds(DailySpinEndDelay);
    }
    Leave();
}

void DailySpinController::Leave() {
    // The debug button can call this while the closing prompt is still waiting, so the flag makes
    // sure that Manager is told once.
    if (!std::exchange(_isLeaving, true)) Manager->Finished();
}

// A rise in a firework's particle count is taken as an explosion: 40 to 90 counts, 90 to 70 does
// not. New entries start at zero, so particles present in the first frame count as well. Several
// explosions in one frame give a single event.
void DailySpinController::OnFrame() {
    _sparks.resize(Fireworks.size());
    bool hasExploded = false;
    for (std::size_t index = 0; index < Fireworks.size(); ++index) {
        const std::size_t sparks = Fireworks[index]->ParticleCount();
        // Unlike ||, the compound assignment evaluates its right side each time, so the stored
        // count is updated even after an explosion has been found.
        hasExploded |= std::exchange(_sparks[index], sparks) < sparks;
    }
    if (hasExploded) Manager->EventOccurred(DailySpinEvent::FireworkExploded);
}

}  // namespace Slots
