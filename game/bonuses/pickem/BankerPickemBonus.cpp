/*
 * Runs a pick bonus whose prizes are already settled in the spin result. While the reels spin, it
 * counts the bonus symbols that land and plays their sounds. Once the bonus is won, `LightSymbols`
 * lights the symbols and reports the end of the intro, and `EnterPicking` opens the board with the
 * list from `Prizes`. `TotalWin` adds up the paying part of the same list, so the total agrees
 * with what the picks show.
 */
#include "game/bonuses/pickem/BankerPickemBonus.h"

#include <numeric>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/BankerPickemGame.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BonusFrame.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {

// Adds nothing to its base, but gives the mapping below a type of its own to tie to this bonus.
class BankerPickemBonusConfig : public BaseMachineConfig {};

DESCRIBED(BankerPickemBonusConfig, BaseMachineConfig);
DESCRIBED(BankerPickemBonus, BoardBonus);

static const FeatureMappingAttribute<BankerPickemBonusConfig, BankerPickemBonus> bankerPickemMapping;
static const ClaimsBonus<BankerPickemBonus> bankerPickemClaim(
    BonusStep::BankerPickem, &SpinModel::SpinResult::PaylineToWeightedPayoutResult,
    &BankerPickemBonus::SetMessage);
static const FramesBonus<BankerPickemBonus> bankerPickemFrame({.beginsItsMusic = true});

constexpr std::size_t kBankerPicks = 3;

void BankerPickemBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                   std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
    pickemGame = &MakeBoard<BankerPickemGame>(slotGame, "/Bonuses/Pickem/Prefabs/PickemGame");
    slotGame.ReelManager()->ReelBounce.Add(this, &BankerPickemBonus::OnReelBounce);
    // The count covers a single spin, so it starts again whenever the reels do.
    slotGame.ReelManager()->ReelsStarted.Add(this, [this] { _countSymbol = 0; });
}

// The symbols that have won the bonus light up, one after another.
Engine::Routine BankerPickemBonus::LightSymbols() {
    constexpr float kStep = 0.25f;
    const auto visible = _slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter);
    // Holds references of its own, because the routine pauses between symbols and one may be gone
    // by its turn; the loop checks for that.
    const std::vector<Engine::Ref<Symbol>> symbols(visible.begin(), visible.end());
    // Without symbols the intro still lasts one step before it is reported as finished.
    if (symbols.empty()) co_await Engine::Seconds(kStep);
    for (const auto& symbol : symbols) {
        if (auto* animator = symbol ? symbol->Get<Engine::Animator>() : nullptr)
            animator->Play("Base Layer.Awarding_Active");
        co_await Engine::Seconds(kStep);
    }
    IntroFinished();
}

// ---- The prizes ----

// A pick without a payout in the result shows 0, so that it never shows an amount that is not paid.
std::vector<std::uint64_t> BankerPickemBonus::Prizes() const {
    std::vector<std::uint64_t> prizes;
    // The paying amounts come first and are padded to three before the others follow. Payouts of
    // 500 and other amounts of 100 and 200 give 500, 0, 0, 100, 200. Without the padding, 100
    // would move into a paying place.
    for (const auto& amounts : {Message->Payouts, Message->NonPayingAmounts}) {
        if (amounts)
            for (const auto& amount : *amounts) prizes.push_back(std::uint64_t(amount.value_or(0)));
        prizes.resize(std::max(prizes.size(), kBankerPicks));
    }
    return prizes;
}

void BankerPickemBonus::EnterPicking() { pickemGame->Show(Prizes(), WhenBoardHasHidden()); }

std::uint64_t BankerPickemBonus::TotalWin() const {
    const auto prizes = Prizes();
    // Adding three entries is valid because `Prizes` never returns fewer. In the example above the
    // sum is 500.
    return std::accumulate(prizes.begin(), prizes.begin() + kBankerPicks, std::uint64_t(0));
}

// ---- The sound of bonus symbols that land ----

void BankerPickemBonus::OnReelBounce(IReel* reel) {
    constexpr std::uint32_t kNeeded = 3;
    const bool hasLanded = reel->IsSymbolVisible("BONUS");
    // Adds at most one for each reel, however many bonus symbols it shows.
    _countSymbol += hasLanded;
    const auto& anticipations = _slotGame->AnticipationManager();
    if (!anticipations) return;

    const auto index = std::int32_t(reel->Index());
    AudioManager& audio = *AudioManager::Instance();
    // Only the first three symbols have a sound; the count picks it, so the second one plays the
    // event with `02`.
    if (hasLanded && _countSymbol <= kNeeded &&
        _slotGame->CanTriggerSymbolSound(*reel, "BONUS", kNeeded, _countSymbol) &&
        anticipations->CanPlayBonusLandSoundForReel(index))
        audio.TriggerOneShot(Format("bonus_inv01_Banker_bonus_symbol_0{0}_event", _countSymbol));
    // Judged at the reel with the highest index, for example index 4 of 5, and so relies on that
    // reel stopping last, when the count is complete.
    if (index + 1 == _slotGame->ReelManager()->ReelCount() && _countSymbol >= kNeeded &&
        anticipations->ShouldBonusAward())
        audio.TriggerOneShot("slots_shared_scatter_bonus_win_alarm_event");
}

}  // namespace Slots
