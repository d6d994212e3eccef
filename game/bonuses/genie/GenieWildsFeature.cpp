/*
 * Turns reels wild while the genie performs, and flies effects to the spin counter when free spins
 * are retriggered. The base game enters through CheckForBaseGameGenieWilds and free spins through
 * FreeSpinStateAssigned; both lead to SeqGenieWilds, which follows the genie through
 * idxCharacterWildReel and uses TurnWild for each reel. Work in free spins is passed to HoldFor of
 * _freeSpins. Initialize makes the counter and the effects beforehand, so that later steps only
 * show and hide them.
 */
#include "game/bonuses/genie/GenieWildsFeature.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/genie/GenieCharacterFeature.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/BottomBarController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GenieFreeSpinsMultiplierCounter, Component);
DESCRIBED(GenieWildsFeatureConfig, BaseMachineConfig);
DESCRIBED(GenieWildsFeature, Component);

static const FeatureMappingAttribute<GenieWildsFeatureConfig, GenieWildsFeature> genieWildsMapping;

void GenieFreeSpinsMultiplierCounter::Show(int multiplier) {
    MultiplierText->SetText(Format("x{0}", multiplier));
    Animator->SetBool("show", true);
}
void GenieFreeSpinsMultiplierCounter::Hide() { Animator->SetBool("show", false); }

void GenieWildsFeature::Initialize(SlotGame& game, std::shared_ptr<SpinModel::MathModel>,
                                   std::shared_ptr<BaseMachineConfig> ownConfig) {
    slotGame = &game;
    config = std::static_pointer_cast<GenieWildsFeatureConfig>(ownConfig);
    multiplierCounter = &Engine::Content::Copy(*config->GenieFreeSpinsMultiplierCounter, &Host());
    _freeSpins.Follow(game);
    _freeSpins.StateAssigned.Add(this, &GenieWildsFeature::FreeSpinStateAssigned);
    // One effect is made for each reel and kept hidden. Their number also limits how many scatters
    // the retrigger can animate.
    for (int reel = 0; reel < game.ReelManager()->ReelCount(); ++reel) {
        freeSpinsRetriggerEffectList.emplace_back(
            &Engine::Content::Copy(*config->FreeSpinsRetriggerEffect, &Host()));
        freeSpinsRetriggerEffectList.back()->SetActive(false);
    }
    Activate();
}

// ---- When the genie comes ----

static bool CallsGenie(const std::shared_ptr<SpinModel::SpinResult>& spin) {
    // Both kinds of result are needed, and a missing spin counts as no call. SeqGenieWilds relies
    // on this check when it takes the first replacement result.
    return spin && SpinModel::HasAny(spin->PaylineResults) &&
           SpinModel::HasAny(spin->ReelWindowReplacementResults);
}

bool GenieWildsFeature::ShouldExecute() const {
    return _isActive && CallsGenie(slotGame->CurrentSpinResult());
}

void GenieWildsFeature::CheckForBaseGameGenieWilds() {
    if (CallsGenie(slotGame->CurrentSpinResult())) StartRoutine(SeqBaseGame());
}

// The other steps after the spin wait until the genie has finished, and so does what the machine shows next.
Engine::Routine GenieWildsFeature::SeqBaseGame() {
    // A multiplier of 1 selects the base game animation and leaves the counter hidden.
    co_await SeqGenieWilds(slotGame->CurrentSpinResult(), 1);
    ExecutionCompleted(this);
}

void GenieWildsFeature::FreeSpinStateAssigned(FreeSpinStates state) {
    if (!_isActive) return;
    // The counter stays up after the wilds and goes away when the next spin or the outro begins.
    if (state == FreeSpinStates::Spinning || state == FreeSpinStates::Outro) multiplierCounter->Hide();
    if (state == FreeSpinStates::Retriggering) ProcessFreeSpinsRetrigger();
    const auto& spin = _freeSpins->CurrentSpin();
    // An absent multiplier compares as less than 2, so the dereference in the next line has a
    // value.
    if (state == FreeSpinStates::SpinningFinished && CallsGenie(spin) && spin->PaylineMultiplierResult >= 2)
        StartRoutine(_freeSpins.HoldFor(SeqGenieWilds(spin, *spin->PaylineMultiplierResult)));
}

// ---- The genie's wilds ----

// The genie's animation sends an event for each reel that he reaches. If he leaves early, the remaining reels
// turn wild without him.
Engine::Routine GenieWildsFeature::SeqGenieWilds(std::shared_ptr<SpinModel::SpinResult> spin,
                                                 int multiplierResult) {
    constexpr int kStartsAtReel = 4;
    const auto genie = GenieCharacterFeature::GenieCharacter();
    while (genie->IsPlaying()) co_await Engine::NextFrame();
    // Set after any earlier animation has ended and before the new one starts, so that the events
    // of this run count from 4.
    idxCharacterWildReel = kStartsAtReel;
    const auto onReel = Tied(this, [this] { OnCharacterWildReel(); });
    multiplierResult == 1 ? genie->PlayGenieWilds(onReel) : genie->PlayFreeSpinsGenieWilds(onReel);

    const auto& reels = spin->ReelWindowReplacementResults->front()->Replacements;
    // Goes through reels 3, 2 and 1, from right to left; reel 0 is left alone. The wait comes
    // before the check for replacements, so the loop keeps pace with the genie even on reels that
    // do not change.
    for (int reel = kStartsAtReel - 1, turned = 0; reel >= 1; --reel) {
        while (idxCharacterWildReel > reel && genie->IsPlaying()) co_await Engine::NextFrame();
        // Reels without replacements are skipped before the sound counter goes up. If only reels 3
        // and 1 change, the sounds are still "01" and "02".
        if (!reels || reel >= std::ssize(*reels) || !(*reels)[reel] || (*reels)[reel]->empty()) continue;
        AudioManager::Instance()->TriggerThemedOneShot("stack", slotGame->MachineName(),
                                                       Format("0{0}", ++turned));
        co_await TurnWild(reel);
    }
    if (multiplierResult >= 2) {
        while (idxCharacterWildReel > 0 && genie->IsPlaying()) co_await Engine::NextFrame();
        // Shown once the genie's reel count is down to 0, or at once if he has stopped playing.
        multiplierCounter->Show(multiplierResult);
    }
    while (genie->IsPlaying()) co_await Engine::NextFrame();
}

Engine::Routine GenieWildsFeature::TurnWild(int reelIndex) {
    const Engine::Ref<IReel> reel = slotGame->ReelManager()->GetReel(reelIndex);
    // Replaces the whole visible height, one row a frame. SymbolBuffer is added because the reel's
    // symbols are counted from before the visible part: with a buffer of 1 and a height of 3,
    // symbols 1 to 3 are replaced.
    for (std::uint32_t row = 0; row < reel->SymbolHeight(); ++row) {
        Symbol* const wild = slotGame->SymbolPool().GetSymbol("WILD");
        reel->ReplaceSymbol(std::int32_t(reel->SymbolBuffer() + row), wild);
        const Engine::Ref<PaylineSymbolPresentation> look = wild->SymbolPresentation();
        look->HandleRevealingSymbol();
        look->EnableRenderers(false);  // hidden until its animation has begun
        co_await Engine::NextFrame();
        look->EnableRenderers(true);
    }
}

// ---- More free spins ----

void GenieWildsFeature::ProcessFreeSpinsRetrigger() {
    if (_freeSpins) StartRoutine(_freeSpins.HoldFor(SeqFreeSpinsRetrigger()));
}

Engine::Routine GenieWildsFeature::SeqFreeSpinsRetrigger() {
    const auto bar = BottomBarController::Instance();
    // The bar gives the effects their target, so without it the animation is left out.
    if (!bar) co_return;
    const Engine::Vector target = bar->SpinsLeftModule->WorldPosition();
    std::vector<Engine::Vector> starts;
    // Scatters beyond the number of effects get none, which keeps the index in the animation below
    // within the list.
    for (const Symbol* scatter : slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter))
        if (starts.size() < freeSpinsRetriggerEffectList.size())
            starts.push_back(scatter->Host().WorldPosition());

    AudioManager::Instance()->TriggerThemedOneShot("scatter_retrigger", slotGame->MachineName(), "in");
    // The lambda refers to starts and target, which live on in this routine while it awaits the
    // tween.
    co_await Engine::Tween(
        config->FreeSpinsRetriggerEffectDuration, config->FreeSpinsRetriggerTrajectoryCurve, [&](float part) {
            for (std::size_t i = 0; i < starts.size(); ++i) {
                // Each effect is placed before it is switched on, so it does not appear where the
                // last flight ended. At a part of 0.25 it is a quarter of the way to the counter.
                freeSpinsRetriggerEffectList[i]->SetWorldPosition(Lerp(starts[i], target, part));
                freeSpinsRetriggerEffectList[i]->SetActive(true);
            }
        });
    AudioManager::Instance()->TriggerThemedOneShot("retrigger", slotGame->MachineName(), "");
    // Switches off the whole list, including effects that had no scatter this time.
    for (const auto& effect : freeSpinsRetriggerEffectList) effect->SetActive(false);
}

}  // namespace Slots
