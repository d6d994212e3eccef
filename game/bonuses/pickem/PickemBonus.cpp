/*
 * Hands the prizes of a spin to the board, and reports the win of that spin when the board has
 * hidden. ShouldActivate keeps the spin result, the claim passes the pick'em result to SetMessage,
 * and EnterPicking then needs both Message and the config. The kept result serves TotalWin and is
 * dropped in EnterReset.
 */
#include "game/bonuses/pickem/PickemBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/PickemGame.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/BonusFrame.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/PickemBonus.h"
#include "game/state/GameState.h"

namespace Slots {

DESCRIBED(PickemBonusConfig, BaseMachineConfig);
DESCRIBED(PickemBonus, BoardBonus);

static const FeatureMappingAttribute<PickemBonusConfig, PickemBonus> pickemMapping;
static const ClaimsBonus<PickemBonus> pickemClaim(BonusStep::Pickem, &SpinModel::SpinResult::PickemResult,
                                                  &PickemBonus::SetMessage);
static const FramesBonus<PickemBonus> pickemFrame({
    .paysItsSpin = true,
    .beginsItsMusic = true,
    .atTrigger =
        [](GameViewUIController&, PickemBonus&) {
            FreeSpinBonus::AddToShownWin(SlotsEngineGetCurrentGame()->GetPayoutWithScatter());
            AudioManager::Instance()->TriggerThemedOneShot("pick_em_bonus", TheGameState().GetCurrentTheme(),
                                                           "triggered");
        },
});

void PickemBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                             std::shared_ptr<BaseMachineConfig> config) {
    // The cast gives null for any other config type, and EnterPicking reads the config unchecked,
    // so the machine has to supply a PickemBonusConfig.
    _config = std::dynamic_pointer_cast<PickemBonusConfig>(config);
    pickemGame = &MakeBoard<PickemGame>(slotGame, "/Pickem/Prefabs/PickemGame");
}

// Only remembers the result: the bonus is queued by its claim.
bool PickemBonus::ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) {
    _baseSpinResult = argSpinResult;
    return false;
}

void PickemBonus::Resume() {
    if (!IsPaused()) Engine::Log(Engine::LogLevel::Info, "PickemBonus", "Trying to resume when not paused");
    BoardBonus::Resume();
}

void PickemBonus::EnterPicking() {
    std::vector<std::uint64_t> values;
    // A missing payout counts as 0, and a 0 ends the picking: 500, none, 200 becomes 500, 0, 200,
    // so the second pick is the last one and 200 is only shown afterwards.
    if (Message->Payouts)
        for (const auto& payout : *Message->Payouts) values.push_back(std::uint64_t(payout.value_or(0)));
    pickemGame->Show(std::move(values), _config->LargePrizesCount(),
                     std::uint64_t(Message->TotalPayout.value_or(0)), WhenBoardHasHidden());
}

// This is the total of the whole spin, not the pick'em payout that the board displays.
std::uint64_t PickemBonus::TotalWin() const {
    return _baseSpinResult ? std::uint64_t(_baseSpinResult->TotalPayout.value_or(0)) : 0;
}

// Also runs inside MakeBoard during Initialize, when pickemGame is not set yet, so it must not use
// the board.
void PickemBonus::EnterReset() {
    _baseSpinResult = nullptr;
    BoardBonus::EnterReset();
}

}  // namespace Slots
