/*
 * Turns wheels to prizes that are already decided, and then tells the bonus to go on. When a wheel
 * bonus starts, its prizes are laid out on the wheels. SpinCurrentWheel then runs one coroutine
 * for each spin, which turns the wheel, plays the sound of the hit, collects the slot and scores
 * the prize. _isSpinning stays set from that call until the callback of Score ends the spin and
 * hands control back through SpinFinished.
 */
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusGame.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonus.h"
#include "game/bonuses/wheels/advancing/WheelScoreCounter.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/LastWinController.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {

DESCRIBED(AdvancingWheelBonusGame, Engine::Component);

static void PlaySoundOfWheel(const std::vector<std::shared_ptr<AudioEvent>>& sounds, std::int32_t wheel) {
    if (wheel < std::ssize(sounds)) AudioManager::Instance()->Trigger(sounds[wheel]);
}

// Expects the tiers in ascending order and takes the first whose bound reaches the amount. The
// search leaves out the last tier, which therefore serves all larger amounts: with bounds 5, 20
// and 100, an amount of 12 takes 20, and 500 takes 100.
static void PlaySoundOfAmount(const std::vector<AudioTier>& tiers, std::int64_t amount) {
    if (tiers.empty()) return;
    const auto tier =
        std::find_if(tiers.begin(), tiers.end() - 1, [&](auto& any) { return any.Tier >= amount; });
    AudioManager::Instance()->Trigger(tier->AudioEvent);
}

// ---- Before the spins ----

void AdvancingWheelBonusGame::OnStarted() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    machine.BonusController().StartNewBonus.Add(this, &AdvancingWheelBonusGame::BonusStarted);
    const auto evaluation =
        MathModelExtensions::GetEvaluation<SpinModel::AdvancingWheelBonusEvaluation>(*machine.MathModel());
    if (!evaluation || !evaluation->WheelDetails) return;
    for (std::size_t tier = 0; tier < std::min(Wheels.size(), evaluation->WheelDetails->size()); ++tier)
        Wheels[tier]->Initialize(*(*evaluation->WheelDetails)[tier]);
}

// A bet of 100 on 20 lines gives 5. A bet of 10 would give 0 and is raised to 1, as PlayHitSound
// divides by the result.
std::int64_t AdvancingWheelBonusGame::GetBaseBet() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    const auto lines = MathModelExtensions::GetEvaluation<SpinModel::PaylineEvaluation>(*machine.MathModel());
    const std::int64_t count = lines && SpinModel::HasAny(lines->Paylines) ? std::ssize(*lines->Paylines) : 1;
    return std::max<std::int64_t>(1, std::int64_t(machine.CurrentBetAmount()) / count);
}

// Wheels that will not be reached get random prizes too. They are visible, and must not give away the end.
void AdvancingWheelBonusGame::BonusStarted(IBonus* bonus) {
    auto* wheelBonus = dynamic_cast<AdvancingWheelBonus*>(bonus);
    if (!wheelBonus) return;
    _wheelBonus = wheelBonus;
    auto tiers = *wheelBonus->Result.AwardedPrizes;
    // Adds empty tiers for the wheels that are not reached, and drops tiers for which there is no
    // wheel.
    tiers.resize(Wheels.size());
    for (std::size_t tier = 0; tier < tiers.size(); ++tier) Wheels[tier]->SetPrizes(tiers[tier]);
}

void AdvancingWheelBonusGame::OutroFinished() {
    if (_wheelBonus) _wheelBonus->BonusEnd();
}

// ---- A spin ----

void AdvancingWheelBonusGame::SpinCurrentWheel() {
    const Entry* entry = _wheelBonus ? _wheelBonus->GetCurrentPrize() : nullptr;
    // The flag is taken only when there is a prize, because without a spin nothing would clear it
    // again. The coroutine gets its own copy of the entry, as it outlives this call.
    if (entry && !std::exchange(_isSpinning, true)) StartRoutine(Spin(*entry));
}

// A prize that no slot can show is won all the same.
Engine::Routine AdvancingWheelBonusGame::Spin(Entry entry) {
    const std::int32_t tier = _wheelBonus->CurrentTier;
    const Engine::Ref<AdvancingWheelWheel> wheel = tier < std::ssize(Wheels) ? Wheels[tier] : nullptr;
    int slot = wheel ? wheel->GetPrizeIndex(entry) : -1;
    if (wheel && slot < 0) slot = wheel->MakeRoomFor(entry);
    if (slot >= 0) {
        PlaySoundOfWheel(_wheelBonus->Config->WheelStartsSpinningAudio, tier);
        co_await TurnTo(wheel, slot);
        // Asks whether the slot was already collected, so it has to come before Collect.
        PlayHitSound(*wheel->Prizes[slot], entry);
    }
    const auto bar = BottomBarController::Instance();
    if (bar && PrizeTypeOf(entry) == PrizeType::Payout)
        bar->LastWinController->IncrementTotalWin(entry.Value.value_or(0));
    if (slot >= 0) co_await wheel->Prizes[slot]->Collect(entry);
    Score(entry);
}

// Turns the wheel on from its current angle, for at least the shortest time at its usual speed.
Engine::Routine AdvancingWheelBonusGame::TurnTo(Engine::Ref<AdvancingWheelWheel> wheel, int slot) {
    const auto config = _wheelBonus->Config;
    const float from = wheel->Rotation(), slotAngle = 360.f / float(wheel->Prizes.size()) * float(slot);
    // Kept at 1 degree or more because the duration below is divided by it.
    const float least = std::max(1.f, config->WheelSpinSpeed * config->WheelSpinMinimumLength * 360);
    // With 8 slots, slot 3 lies at 135 degrees. From 90, with a least turn of 720, the target
    // grows to 495 and then to 855, the first that is at least 720 ahead.
    float target = slotAngle;
    while (target - from < least) target += 360;
    const float duration = target / least * config->WheelSpinMinimumLength;

    const auto &loop = config->WheelSpinningAudio, &finish = config->WheelFinishSpinningAudio;
    // The closing sound starts this many seconds before the planned stop, so that it ends about
    // when the wheel does.
    const float lead = finish ? AudioManager::Instance()->GetClipLength(finish->id) : 0;
    bool hasBegun = false, isFinishing = false;
    for (float elapsed = 0; elapsed < duration;) {
        co_await Engine::NextFrame();
        elapsed += Engine::Time().delta;
        const float part = config->WheelSpinCurve.Evaluate(std::min(1.f, elapsed / duration));
        if (part > 0 && !isFinishing && !std::exchange(hasBegun, true) && loop)
            AudioManager::Instance()->TriggerLoopedSFX(loop->id);
        wheel->Rotate(from + (target - from) * part, SpinAxis);
        // The exchange lets the change of sounds happen once. On the last frame elapsed has
        // reached the duration, so the loop is stopped even with a lead of 0.
        if (elapsed < duration - lead || std::exchange(isFinishing, true)) continue;
        if (loop) AudioManager::Instance()->StopSound(loop->id);
        AudioManager::Instance()->Trigger(finish);
    }
    // The target without its whole turns, exact even if the curve does not end at 1.
    wheel->Rotate(slotAngle, SpinAxis);
}

void AdvancingWheelBonusGame::PlayHitSound(const AdvancingWheelPrizeController& slot,
                                           const Entry& entry) const {
    const AdvancingWheelBonusConfig& config = *_wheelBonus->Config;
    const std::int64_t value = entry.Value.value_or(0);
    // A payout is measured in bets of a line, so 600 at a line bet of 5 looks up 120. A multiplier
    // is looked up by its own value, and an advance by the wheel.
    if (slot.Collected())
        AudioManager::Instance()->Trigger(config.WheelXHitAudio);
    else if (slot.IsPayout())
        PlaySoundOfAmount(config.WheelPrizeHitAudio, value / GetBaseBet());
    else if (slot.PrizeName() == PrizeName::MULTIPLIER)
        PlaySoundOfAmount(config.WheelMultiplierHitAudio, value);
    else if (slot.PrizeName() == PrizeName::ADVANCE)
        PlaySoundOfWheel(config.WheelArrowHitAudio, _wheelBonus->CurrentTier);
}

void AdvancingWheelBonusGame::Score(const Entry& entry) {
    const std::function<void()> finished = Tied(this, [this] {
        // Cleared first, since SpinFinished may lead to the next SpinCurrentWheel at once, which
        // would be ignored with the flag still set.
        _isSpinning = false;
        _wheelBonus->SpinFinished();
    });
    const PrizeType type = PrizeTypeOf(entry);
    if (type == PrizeType::Advance || type == PrizeType::Multiplier)
        SendTo(_wheelBonus->Config->WheelParticlEventIdentifier, int(type == PrizeType::Advance));
    WheelScoreCounter* counter = _wheelBonus->WheelScoreCounter();
    if (counter && type == PrizeType::Payout) return counter->SetCounter(entry.Value.value_or(0), finished);
    if (counter && type == PrizeType::Multiplier)
        return counter->SetMultiplier(entry.Value.value_or(0), finished);
    // Reached by an advance, and by other prizes when there is no counter: nothing has to be
    // counted, so the bonus goes on at once.
    finished();
}

}  // namespace Slots
