/*
 * Puts flame marks on the reels and runs the flame game of one machine. Initialize checks the
 * configuration, makes a hidden copy of the game and follows the states of both the slot game and
 * its free spins. These states write the marks of a result into one buffer generator per reel and
 * clear them again. The flame bonuses start the game through StartFlameFeature; as a step of the
 * machine, the feature starts the next queued bonus instead, and that leads back here.
 */
#include "game/bonuses/flames/FlameFeature.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/scene/Content.h"
#include "game/bonuses/flames/FlameBonuses.h"
#include "game/bonuses/flames/FlameGameAwardController.h"
#include "game/bonuses/flames/FlameGameController.h"
#include "game/bonuses/flames/FlameReelStripBufferGenerator.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/reels/BufferGenerators.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/spin_service/model/Positions.h"

namespace Slots {

DESCRIBED(FlameGameConfig, BaseMachineConfig);
DESCRIBED(FlameFeatureConfig, BaseMachineConfig);
DESCRIBED(FlameFeature, Engine::Component);
static const FeatureMappingAttribute<FlameFeatureConfig, FlameFeature> flameFeatureMapping;

// Throws rather than returning null, so the bonuses can use the result without a check.
FlameFeature& FlameFeature::Of(const SlotGame& slotGame) {
    auto* feature = slotGame.FeatureFactory().GetFeature<FlameFeature>();
    if (!feature) throw std::runtime_error("its flame bonuses need the flame feature");
    return *feature;
}

void FlameFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                              std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    const auto& game = static_cast<const FlameFeatureConfig&>(*config).FlameGameConfig();
    // Checked while the machine is being set up, so that an incomplete configuration fails here
    // and not in the middle of a spin.
    if (!game || !game->FlameReelConfig || !game->FlameReelWindowConfig)
        throw std::runtime_error("it does not say how its flame game is played");
    const auto rule = MathModelExtensions::GetEvaluation<SpinModel::FlameBonusEvaluation>(*mathModel);
    // With 3 spins in the math model and 5 in the paytable, for example, the machine is refused.
    if (!rule || rule->FlameBonusSpins != game->PaytableSpinCount)
        throw std::runtime_error("its paytable promises other rounds than its math model plays");
    _flameGameController = &Engine::Content::Copy(*game->FlameGameControllerPrefab, &slotGame.Host());
    _flameGameController->Initialize(slotGame, game);
    // The copy stays inactive until FeatureSequence switches it on for a game.
    _flameGameController->Host().SetActive(false);

    // In paid spins the marks are set when the result is there and stay after the reels have
    // landed, until the next spin or a reset.
    slotGame.StateAssigned.Add(this, [this](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::SpinningAfterResult)
            SetFlameReelResult(_slotGame->CurrentSpinResult()->FlameBonusResult);
        if (state == SlotGame::SlotStates::Spinning || state == SlotGame::SlotStates::Reset)
            CleanupFlameReelResult();
    });
    _freeSpins.Follow(slotGame);
    // Free spins have states of their own and keep the result in their current spin. Their marks
    // already go when the evaluation is finished.
    _freeSpins.StateAssigned.Add(this, [this](FreeSpinStates state) {
        if (state == FreeSpinStates::SpinningAfterResult)
            SetFlameReelResult(_freeSpins->CurrentSpin()->FlameBonusResult);
        if (state == FreeSpinStates::EvaluatingFinished) CleanupFlameReelResult();
    });
    Activate();
}

// ---- The marks ----

void FlameFeature::Activate() {
    // A second call does nothing; otherwise it would replace the generators and lose the marks
    // they hold.
    if (std::exchange(_isActive, true)) return;
    RequireReelsToFollowStrips(*_slotGame);
    _generators.clear();
    // The feature shares each generator with its reel, so that it can change the marks later. They
    // are stored in the order of the reels, which makes the index of a generator the column of a
    // mark.
    for (IReel* reel : _slotGame->ReelManager()->Children())
        reel->SetBufferGenerator(
            _generators.emplace_back(std::make_shared<FlameReelStripBufferGenerator>(*_slotGame, *reel)));
}

void FlameFeature::SetFlameReelResult(Result result) {
    _featureResult = std::move(result);
    // Every window is first set to the height of its reel without any marks, so nothing remains of
    // an earlier result even if the new one is null or has no marks.
    for (const auto& generator : _generators)
        generator->FlameWindow.assign(generator->Reel().SymbolHeight(), false);
    if (!_featureResult || !_featureResult->FlameMarkPositions) return;
    for (const auto& mark : *_featureResult->FlameMarkPositions) {
        if (!mark) continue;
        // A missing coordinate counts as 0. X 2 and Y 1 mark the second row of the third reel; a
        // negative value becomes huge in the cast, and the check below drops it like any other
        // cell outside the reels.
        const auto reel = std::size_t(mark->X.value_or(0)), row = std::size_t(mark->Y.value_or(0));
        if (reel < _generators.size() && row < _generators[reel]->FlameWindow.size())
            _generators[reel]->FlameWindow[row] = true;
    }
}

// Empties the windows altogether, whereas SetFlameReelResult leaves them at full height with
// unmarked rows.
void FlameFeature::CleanupFlameReelResult() {
    for (const auto& generator : _generators) generator->FlameWindow.clear();
    _featureResult = nullptr;
}

// ---- The game ----

void FlameFeature::StartFlameFeature(Result featureResult, std::function<void()> finishAction) {
    StartRoutine(FeatureSequence(std::move(featureResult), std::move(finishAction)));
}

Engine::Routine FlameFeature::FeatureSequence(Result result, std::function<void()> finishAction) {
    // The game holds back until the view no longer shows a win, looking again each frame.
    while (GameViewUIController::Instance()->Wins()->CurrentReelsResultType != ReelsResultType::None)
        co_await Engine::NextFrame();
    _slotGame->PaylineManager()->StopPaylineCycle();
    _flameGameController->Host().SetActive(true);
    _flameGameController->StartGame(std::move(result));
    // StartGame has to leave Idle before it returns, or this loop would end at once and hide the
    // game.
    while (_flameGameController->CurrentState() != FlameGameController::State::Idle)
        co_await Engine::NextFrame();
    _flameGameController->Host().SetActive(false);
    // The game is hidden before anyone hears of its end. Listeners of the step come first, then
    // the callback of the bonus, which may be empty.
    ExecutionCompleted(this);
    if (finishAction) finishAction();
}

// ---- As a step ----

bool FlameFeature::ShouldExecute() const { return _featureResult && _featureResult->TotalPayout > 0; }

// Takes the result from the paid spin again, so Execute does not depend on marks having been set
// or cleared before.
void FlameFeature::SetupForExecution() { _featureResult = _slotGame->CurrentSpinResult()->FlameBonusResult; }

// A result without rounds has queued no bonus, so there is no end to wait for.
void FlameFeature::Execute() {
    if (!_featureResult || !_featureResult->BonusIterations) return ExecutionCompleted(this);
    // When the queued bonus is FlameBonus, its BonusStart calls StartFlameFeature, and the step is
    // completed at the end of FeatureSequence.
    _slotGame->BonusController().StartNextBonus();
}

}  // namespace Slots
