/*
 * Connects the gimme bonus with the reels and the result of the spin. While the reels stop,
 * OnReelBounce counts scatters, plays their sounds and announces the bonus. BonusStart fixes the
 * payout, DelayedBonusStart gives the scatters time for their award, and EnterPicking shows the
 * prize on the board. Message supplies the prize until EnterReset drops it, and the count of
 * scatters lasts until then or until the next spin.
 */
#include "game/bonuses/pickem/gimme/BankerGimmeBonus.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/gimme/BankerGimmeView.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/scatter/BaseScatterController.h"
#include "game/machine_view/BonusFrame.h"
#include "game/reels/IReel.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/spin_service/model/PickemBonus.h"

namespace Slots {

class BankerGimmeBonusConfig : public BaseMachineConfig {
public:
    float minDelayBeforeBonusStarts = 2;  // in seconds; with more than three scatters it takes longer

    AUTHORED(BankerGimmeBonusConfig, minDelayBeforeBonusStarts)
};

DESCRIBED(BankerGimmeBonusConfig, BaseMachineConfig);
DESCRIBED(BankerGimmeBonus, BoardBonus);

static const FeatureMappingAttribute<BankerGimmeBonusConfig, BankerGimmeBonus> gimmeMapping;
static const ClaimsBonus<BankerGimmeBonus> gimmeClaim(BonusStep::BankerGimme,
                                                      &SpinModel::SpinResult::GimmeResult,
                                                      &BankerGimmeBonus::SetMessage);
static const FramesBonus<BankerGimmeBonus> gimmeFrame({.paysItsSpin = true, .beginsItsMusic = true});

void BankerGimmeBonus::Initialize(SlotGame& _slotGame, std::shared_ptr<SpinModel::MathModel>,
                                  std::shared_ptr<BaseMachineConfig> config) {
    slotGame = &_slotGame;
    _minDelayBeforeStart =
        std::static_pointer_cast<BankerGimmeBonusConfig>(config)->minDelayBeforeBonusStarts;
    viewObj = &MakeBoard<BankerGimmeView>(_slotGame, "/Bonuses/Gimme/Prefabs/GimmeView");
    slotGame->ReelManager()->ReelBounce.Add(this, &BankerGimmeBonus::OnReelBounce);
    // Without this, the scatters of a spin that wins no bonus would be counted into the next one.
    slotGame->ReelManager()->ReelsStarted.Add(this, [this] { _countSymbol = 0; });
}

std::int64_t BankerGimmeBonus::Prize() const {
    // Gives 0 without a message, without a payout or for a negative payout, so that the
    // conversions to unsigned in the callers cannot wrap around.
    return Message ? std::max<std::int64_t>(0, Message->Payout.value_or(0)) : 0;
}

void BankerGimmeBonus::BonusStart() {
    const SpinModel::SpinResult& spin = *slotGame->CurrentSpinResult();
    const std::uint64_t ownWin = FreeSpinBonus::CalculateReward(spin.PaylineResults, spin.ScatterResults);
    // Only the spin's own win is added to the shown win here, while _totalPayout also includes the
    // prize: an own win of 200 and a prize of 1000 add 200 here and make a payout of 1200.
    FreeSpinBonus::AddToShownWin(std::int64_t(ownWin));
    _totalPayout = ownWin + std::uint64_t(Prize());
    BoardBonus::BonusStart();
}

// The scatters play their award, which takes longer with more of them.
Engine::Routine BankerGimmeBonus::DelayedBonusStart() {
    for (Symbol* scatter : slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter))
        if (auto* presentation = scatter->SymbolPresentation()) presentation->HandleSpecialAwarding();
    // With the default delay of 2 seconds, three scatters wait 2, four 2.25 and five 3 seconds.
    co_await Engine::Seconds(_minDelayBeforeStart + (_countSymbol == 5 ? 1 : _countSymbol == 4 ? 0.25f : 0));
    IntroFinished();
}

void BankerGimmeBonus::EnterPicking() { viewObj->Show(std::uint64_t(Prize()), WhenBoardHasHidden()); }

void BankerGimmeBonus::EnterReset() {
    // From here on Prize returns 0, until another message is set.
    Message = nullptr;
    _countSymbol = 0;
    BoardBonus::EnterReset();
}

// ---- The sound of scatters that land ----

void BankerGimmeBonus::OnReelBounce(IReel* reelObj) {
    constexpr std::uint32_t kNeeded = 3, kSounds = 5;
    const bool hasLanded = reelObj->IsSymbolVisible("SCATTER");
    // Counts reels rather than symbols: a reel that shows two scatters still adds 1.
    _countSymbol += hasLanded;
    // The count becomes part of the event's name, so the third scatter asks for number 03, and the
    // limit keeps the number from going beyond 05.
    if (hasLanded && _countSymbol <= kSounds &&
        slotGame->CanTriggerSymbolSound(*reelObj, "SCATTER", kNeeded, _countSymbol))
        AudioManager::Instance()->TriggerOneShot(
            Format("bonus_scat01_Banker_symbol_hit0{0}_event", _countSymbol));

    // Goes on only at the last reel and with at least three scatters. On a machine with five reels
    // that is index 4, as 4 + 1 equals the number of reels; hasLanded then tells whether this last
    // reel shows a scatter itself.
    if (_countSymbol < kNeeded || std::int32_t(reelObj->Index()) + 1 != slotGame->ReelManager()->ReelCount())
        return;
    BaseScatterController::AnnounceBonus(slotGame, hasLanded);
}

}  // namespace Slots
