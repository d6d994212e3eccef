/*
 * Runs the haunted bonus as a chain of states: Intro, FreeSpins, Outro, Reset and Idle. The claim
 * stores the results of the spin in the bonus, BonusStart turns them into rewards, and Intro
 * gathers the scatters and opens the dialog. Closing the dialog starts an inner free spin bonus,
 * whose end leads to Outro, where the total is reported. A spin without a free spins result skips
 * from Intro to Reset, and one without a matching reward goes to the free spins without a pick.
 */
#include "game/bonuses/haunted/HauntedBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/bonuses/haunted/HauntedAudioController.h"
#include "game/bonuses/haunted/HauntedBonusView.h"
#include "game/bonuses/haunted/HauntedSymbolWildSwitch.h"
#include "game/effects/MoveTransformTo.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/HauntedBonus.h"
#include "game/spin_service/model/WeightedValues.h"

namespace Slots {

DESCRIBED(HauntedBonusConfig, BaseMachineConfig);
DESCRIBED(HauntedBonus, SimpleBonus);

static void ClaimHauntedBonus(SlotGame& slotGame, const SpinModel::SpinResult& result) {
    if (!result.HauntedBonusResult) return;
    // BonusStart reads both results, so they are stored before the bonus runs. The free spins
    // result may be empty, which Intro handles.
    QueueBonus(slotGame, typeid(HauntedBonus), [&](IBonus& bonus) {
        static_cast<HauntedBonus&>(bonus).HauntedBonusResult = result.HauntedBonusResult;
        static_cast<HauntedBonus&>(bonus).FreeSpinBonusResult = result.FreeSpinBonusResult;
    });
}

static const FeatureMappingAttribute<HauntedBonusConfig, HauntedBonus> hauntedMapping;
static const BonusClaim hauntedClaim(BonusStep::Haunted, ClaimHauntedBonus);
static const FramesBonus<HauntedBonus> hauntedFrame({
    .paysItsSpin = true,
    .atSetUp =
        [](GameViewUIController& view, HauntedBonus& bonus) {
            // The free spins begin in the middle of this bonus, so the display waits for the
            // event. The listener is removed at the end, or a later run would start the display
            // twice.
            bonus.FreeSpinsStarted.Add(&view,
                                       [&] { view.BonusSpins()->StartFreeSpins(bonus.FreeSpinBonus()); });
        },
    .atEnd = [](GameViewUIController& view,
                HauntedBonus& bonus) { bonus.FreeSpinsStarted.RemoveListenersOf(&view); },
});

// Both are defined here, where HauntedAudioController, which a unique_ptr holds, is a complete
// type.
HauntedBonus::HauntedBonus() = default;
HauntedBonus::~HauntedBonus() = default;

void HauntedBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                              std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    _evaluation = MathModelExtensions::GetEvaluation<SpinModel::HauntedBonusEvaluation>(*mathModel);
    const auto& spinsConfig = static_cast<const HauntedBonusConfig&>(*config).FreeSpinBonusConfig;
    const std::string& machine = slotGame.MachineName();
    const auto* view = slotGame.AssetLoader()->LoadComponent<HauntedBonusView>(
        machine, machine + "/Bonuses/Haunted/Prefabs/Canvas_View", true, true);
    // All three are needed below, so incomplete content stops the set-up here and not in the
    // middle of a bonus.
    if (!_evaluation || !spinsConfig || !view) throw std::runtime_error("it does not say how it is haunted");
    _rewardBuilder.emplace(_evaluation);

    _view = &MakePart(*view);
    _view->Initialize(&slotGame);
    _view->BeginDialog().Hiding.Add(this, &HauntedBonus::PutScattersBack);
    _view->BeginDialogClosed.Add(this, [this] { ChangeState(States::FreeSpins); });

    _freeSpinBonus =
        slotGame.BonusFactory().BuildStandaloneBonus<Slots::FreeSpinBonus>(mathModel, spinsConfig);
    // The inner bonus gets an evaluation made from that of the haunted bonus instead of looking up
    // its own.
    _freeSpinBonus->SetFreeSpinsEvaluation(BuildFreeSpinsEvaluation());
    _freeSpinBonus->AfterSpinPresentation = [this] { return MarkWildSymbols(); };
    _freeSpinBonus->Ended.Add(this, &HauntedBonus::HandleFreeSpinsEnded);
    // The base game may show the same symbols again, which must not look wild there.
    _freeSpinBonus->BaseReelsReturn.Add(this, &HauntedBonus::ClearWildSymbols);

    // The controller listens to the dialogs of the view, so the view must be there first.
    _audioController = std::make_unique<HauntedAudioController>(slotGame, *this);
    _audioController->RegisterCallbacks();
    // Reset uses the view and the inner bonus, so it comes after both are built. It leaves the
    // state at Idle.
    ChangeState(States::Reset);
}

std::shared_ptr<SpinModel::FreeSpinsEvaluation> HauntedBonus::BuildFreeSpinsEvaluation() const {
    const auto& pool = _evaluation->FreeSpinsPickPool;
    auto evaluation = std::make_shared<SpinModel::FreeSpinsEvaluation>();
    evaluation->MathModelIdToSpin = _evaluation->MathModelIdToSpin;
    evaluation->TriggerSymbolType = _evaluation->TriggerSymbolType;
    // The value comes from the last entry of the pool: values 5, 10 and 15 give 15, and an empty
    // pool gives none.
    evaluation->FreeSpinBonuses.emplace().push_back(std::make_shared<SpinModel::FreeSpinBonus>(
        _evaluation->TriggerSymbolCount, SpinModel::HasAny(pool) ? pool->back()->Value : std::nullopt, 1));
    return evaluation;
}

// ---- The states ----

void HauntedBonus::BonusStart() {
    // A missing index is passed on as -1. HauntedBonusResult itself must be set, as it is read
    // without a test.
    auto rewards = _rewardBuilder->BuildRewards(
        FreeSpinBonusResult ? FreeSpinBonusResult->BonusIndex.value_or(-1) : -1,
        HauntedBonusResult->SymbolReplacementIndex.value_or(-1), _view->PossibleChoices());
    if (rewards.empty()) {
        Engine::LogError("The result of the haunted bonus names no award: there is nothing to pick");
    } else {
        // The first reward is the winning one. It is copied before the list is moved into the
        // view.
        _winningReward = rewards[0];
        _view->SetRewardData(std::move(rewards));
    }
    Started();
    ChangeState(States::Intro);
}

void HauntedBonus::ChangeState(States newState) {
    // The new state is stored before its handler runs, because handlers change the state again:
    // Reset goes on to Idle at once. Asking for the current state does nothing, so a state is not
    // entered twice in a row.
    if (std::exchange(_state, newState) == newState) return;
    switch (newState) {
        case States::None:
        case States::Idle: return;
        case States::Intro: StartRoutine(Intro()); return;
        case States::FreeSpins: return StartFreeSpins();
        case States::Outro: return BonusEnd();
        case States::Reset: Reset(); return ChangeState(States::Idle);
    }
}

void HauntedBonus::BonusEnd() {
    ClearWildSymbols();
    _rewardBuilder->Cleanup();
    _audioController->CleanUp();
    // Reset sets the total to zero, so it is saved first. Ended comes last, when the bonus is idle
    // again and listeners can start another one.
    const std::uint64_t total = _totalReward;
    ChangeState(States::Reset);
    Ended(total);
}

void HauntedBonus::Reset() {
    _totalReward = 0;
    // Intro compares this count with the number of moved scatters; an old count would open the
    // dialog before they arrive.
    _finishedScatterMovements = 0;
    _winningReward.reset();
    HauntedBonusResult = nullptr;
    _freeSpinBonus->Host().SetActive(false);
    _view->CleanUp();
}

// ---- The pick ----

Engine::Routine HauntedBonus::Intro() {
    while (IsPaused()) co_await Engine::NextFrame();  // until the machine has shown the spin
    // Without free spins there is nothing to pick: the bonus finishes with the payout of the
    // current spin, and the view stays closed.
    if (!FreeSpinBonusResult) {
        const std::int64_t won = _slotGame->CurrentSpinResult()->TotalPayout.value_or(0);
        ChangeState(States::Reset);
        co_return Finish(won);
    }
    if (!_winningReward) co_return ChangeState(States::FreeSpins);

    for (Symbol* scatter : _slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter))
        if (auto* mover = scatter->Get<MoveTransformTo>()) {
            // The position is noted before the move, for PutScattersBack. Only scatters with a
            // mover are listed, so if two of three have one, the loop below waits for two
            // arrivals.
            _movedScatters.emplace_back(&scatter->Host(), scatter->Host().place.position);
            mover->BeginMoveTo(Tied(this, [this] { ++_finishedScatterMovements; }));
        }
    while (_finishedScatterMovements < _movedScatters.size()) co_await Engine::NextFrame();
    // Switched off again in StartFreeSpins, after the dialog has closed.
    _winningReward->FilmSymbols(*_slotGame, true);
    _view->Host().SetActive(true);
    _view->ShowBeginDialog();
}

void HauntedBonus::PutScattersBack() {
    // The list is emptied as it is read, so the next bonus starts with none. Scatters whose
    // reference is empty by now are skipped.
    for (const auto& [scatter, origin] : std::exchange(_movedScatters, {}))
        if (scatter) scatter->SetPosition(origin);
}

// ---- The free spins ----

void HauntedBonus::StartFreeSpins() {
    if (_winningReward) _winningReward->FilmSymbols(*_slotGame, false);
    _freeSpinBonus->SetMessage(FreeSpinBonusResult);
    // Announced before the inner bonus starts, so that the display is ready for its first spin.
    FreeSpinsStarted();
    _freeSpinBonus->BonusStart();
}

Engine::Routine HauntedBonus::MarkWildSymbols() {
    // Runs after the presentation of each free spin, so the list holds only the symbols of the
    // latest one.
    _switchWildSymbols.clear();
    if (!_winningReward) co_return;
    for (const auto& [name, wildName] : _winningReward->SymbolMap)
        for (Symbol* symbol : _slotGame->ReelManager()->GetVisibleSymbols(name))
            if (auto* wildSwitch = symbol->Get<HauntedSymbolWildSwitch>())
                _switchWildSymbols.emplace_back(wildSwitch)->AnimateWildSwitch();
    // Without a converted symbol there is neither a sound nor the pause of a second.
    if (_switchWildSymbols.empty()) co_return;
    ConvertedSymbolsToWild();
    co_await Engine::Seconds(1);
}

void HauntedBonus::ClearWildSymbols() {
    // This is called when the base reels return and again in BonusEnd; the emptied list makes a
    // repeated call harmless.
    for (const auto& wildSwitch : std::exchange(_switchWildSymbols, {}))
        if (wildSwitch) wildSwitch->ClearDecoration();
}

void HauntedBonus::HandleFreeSpinsEnded(std::uint64_t total) {
    // Reset left the total at 0, so free spins that won 500 make BonusEnd report 500.
    _totalReward += total;
    ChangeState(States::Outro);
}

}  // namespace Slots
