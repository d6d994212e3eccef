/*
 * Chooses a celebration by the class of the win, puts a copy of it on the overlay canvas and
 * reports completion when that copy has finished. As a step after a spin, SetupForExecution works
 * out the class before Execute uses it; Celebrate sets it through OverrideReelResultType instead.
 * SetupForExecution replaces the class, so an override has to come after it. An overridden amount
 * lasts for one celebration.
 */
#include "game/machine_view/big_win/BigWinManager.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BigWinManager, Component);

namespace {

ReelsResultType ClassOfLastWin() {
    const auto view = GameViewUIController::Instance();
    const auto slotGame = SlotsEngineGetCurrentGame();
    if (!view || !slotGame) return ReelsResultType::None;
    // Called before the first cascade has been shown, and before a feature has added its win.
    const auto* const feature = view->Wins()->GetPostSpinPayoutFeature();
    // A triggered feature counts with both its parts: a default payout of 200 and a payout of 800
    // are classed as 1,000. Cascading reels take precedence over that.
    const std::int64_t win = SlotsEngineIsCascadingReels() ? SlotsEngineCurrentGamePreviousReelsResult()
                             : feature && feature->IsTriggered()
                                 ? feature->DefaultPayout() + feature->Payout()
                                 : view->Wins()->PreviousReelsWin();
    return ReelResultInfo::GetReelsResultPayoutType(win, GameUtils::Convert(slotGame->CurrentBetAmount()));
}

}  // namespace

bool BigWinManager::ShouldExecute() const { return IsBigWin(ClassOfLastWin()); }
void BigWinManager::SetupForExecution() { _reelResultType = ClassOfLastWin(); }

void BigWinManager::OverrideReelResultType(ReelsResultType argResultType,
                                           std::optional<std::int64_t> argWinAmount) {
    _reelResultType = argResultType;
    // 0 makes the controller show and pay the win of the reels.
    _overridenWinAmount = argWinAmount.value_or(0);
}

void BigWinManager::Execute() {
    // Any class other than epic and mega gets the plain big win.
    const auto& original = _reelResultType == ReelsResultType::EpicWin   ? _epicWinPrefab
                           : _reelResultType == ReelsResultType::MegaWin ? _megaWinPrefab
                                                                         : _bigWinPrefab;
    OverlayManager& overlays = *OverlayManager::Instance();
    // No controller will exist to pay the win, so it is paid here, and the step still completes so
    // that nothing waits for it forever.
    if (!original || !overlays.OverlayCanvas()) {
        Engine::LogError("BigWinManager: this machine has no celebration for its big wins");
        if (const auto view = GameViewUIController::Instance()) view->Wins()->PayoutCoins({});
        return CompletedExecution();
    }
    auto& celebration = Engine::Content::Copy(*original, &overlays.OverlayCanvas()->Host());
    _bigWinController = celebration.Get<BigWinController>();
    _bigWinController->OverrideWinAmount(_overridenWinAmount);
    _bigWinController->BigWinFinished.Add(this, &BigWinManager::CompletedExecution);
}

Engine::Routine BigWinManager::Celebrate(std::optional<std::int64_t> win) {
    // Needs a game view, so call this only while a machine is shown.
    const auto type = GameViewUIController::Instance()->Wins()->GetReelsResultPayoutType(win);
    if (!IsBigWin(type)) co_return;
    OverrideReelResultType(type, win);
    // If there is no celebration to copy, this completes at once, the controller stays null and
    // the loop below does not wait.
    Execute();
    while (_bigWinController) co_await Engine::NextFrame();
}

void BigWinManager::CompletedExecution() {
    // This ends the loop in Celebrate. Both fields are reset before completion is reported, so
    // listeners find the manager ready for another win.
    _bigWinController = nullptr;
    _overridenWinAmount = 0;
    ExecutionCompleted(this);
}

}  // namespace Slots
