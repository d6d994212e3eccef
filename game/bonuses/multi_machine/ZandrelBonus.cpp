/*
 * Builds the further machines once the parent machine is ready, then leads the bonus from its
 * intro to its payout. A wipe hides the swap from the parent to the first machines, a dialog
 * follows, and its hiding starts the first spin. Each spin then moves through the states that
 * `EnterState` handles; the states without an action wait for the reels, a dialog or a panel.
 * `_message` must be set before `BonusStart`, and `_currentMachinePositionGroup` decides how many
 * machines play. The end dialog brings the parent back while it covers them, and `Ended` gets the
 * reward after it is hidden.
 */
#include "game/bonuses/multi_machine/ZandrelBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/multi_machine/ZandrelView.h"
#include "game/bonuses/multi_machine/ZandrelViewDebug.h"
#include "game/bonuses/multi_machine/ZandrelWatermarkPool.h"
#include "game/features/stacked_reels/StackedReelsFeature.h"
#include "game/features/watermarks/ZandrelWatermarkController.h"
#include "game/free_spins/scatter/BaseScatterController.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/masks/MaskManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolStencilOverride.h"
#include "game/reels/visuals/VisualsManager.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/ZandrelBonus.h"
#include "game/ui/SlotsUtils.h"

// How the bonus is built, how its machines come and go, and how it ends. `ZandrelBonusSpin.cpp` has its
// spins.
namespace Slots {

DESCRIBED(ZandrelBonus, Engine::Component);
static const FeatureMappingAttribute<ZandrelBonusConfig, ZandrelBonus> zandrelMapping;
// `SetMessage` stores the result and starts nothing; the play begins with `BonusStart`.
static const ClaimsBonus<ZandrelBonus> zandrelClaim(BonusStep::Zandrel,
                                                    &SpinModel::SpinResult::ZandrelBonusResult,
                                                    &ZandrelBonus::SetMessage);

// Runs after the mask values are set at loading, and again as the last step of each activation,
// after the stacked reels.
static void RefreshSymbolStencilRefValues(const SlotGame& machine) {
    for (auto* stencil : machine.Host().GetAllInChildren<SymbolStencilOverride>(true))
        stencil->RefreshStencilRefValues();
}

// Both are defined here, where the types behind the `unique_ptr` members are complete; the header
// only declares those types, so the members could not be destroyed there.
ZandrelBonus::ZandrelBonus() = default;
ZandrelBonus::~ZandrelBonus() = default;

// ---- Building ----

void ZandrelBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                              std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    _config = std::static_pointer_cast<ZandrelBonusConfig>(config);
    _evaluation = MathModelExtensions::GetEvaluation<SpinModel::ZandrelEvaluation>(*mathModel);
    if (!_evaluation) throw std::runtime_error("its math model has no bonus with several machines");
    slotGame.Ready.Add(this, [this](SlotGame*) { SetUp(); });
}

// The order matters: the positions and groups are gathered first because the view gets this
// object, the watermark controller takes a pool from the view, and `LoadMachines` makes one
// machine for each position.
void ZandrelBonus::SetUp() {
    for (auto* position : Engine::TheWorld().FindComponents<ZandrelBonusMachinePositionConfig>()) {
        // The index in this list is also the index of the machine, its symbol map, its stencil
        // value and its entry in a spin's results.
        _machinePositionConfigs.emplace_back(position);
        position->Host().SetActive(false);
    }
    for (auto* group : Engine::TheWorld().FindComponents<ZandrelBonusMachinePositionCollectionConfig>())
        _machinePositionCollections.emplace_back(group);
    // Zero means no group, an empty first group or no position: with two machines in the first
    // group but no position, min(2, 0) is 0. Passing this check also guarantees that
    // `LoadMachines` has a first machine to listen to.
    if (StartingActiveMachines() == 0)
        throw std::runtime_error("its scene has no places for further machines");

    _view = std::make_unique<ZandrelView>(*_slotGame, *this, *_config);
    _watermarkController = std::make_unique<ZandrelWatermarkController>(_view->CollectionLinePool());
    _watermarkPool = &Host().AddChild("ZandrelWatermarkPool").Add<ZandrelWatermarkPool>();
    _watermarkPool->Initialize(*_slotGame);
    Host().Add<ZandrelViewDebug>().Initialize(*_slotGame, *this);
    FollowView();

    // `OnReelBounce` counts the scatters of one spin of the parent machine, so the count restarts
    // with its reels.
    _slotGame->ReelManager()->ReelsStarted.Add(this, [this] { _countScatter = 0; });
    _slotGame->ReelManager()->ReelBounce.Add(this, &ZandrelBonus::OnReelBounce);
    LoadMachines();
}

void ZandrelBonus::FollowView() {
    _view->BasicTransition->EnteredMainState.Add(this, &ZandrelBonus::HandleBasicTransitionEnteredMainState);
    _view->BasicTransition->FinishedAnimating.Add(this,
                                                  &ZandrelBonus::HandleBasicTransitionFinishedAnimating);
    _view->DialogBegin->Hidden.Add(this, [this] { StartRoutine(SpinWithDelay(_config->FirstSpinDelay())); });
    _view->DialogEnd->Covering.Add(this, &ZandrelBonus::ReturnToParentMachine);
    _view->DialogEnd->Hidden.Add(this, [this] { ChangeState(FreeSpinStates::Outro); });
    for (const auto& button : {_view->DialogBegin->CloseButton(), _view->DialogEnd->CloseButton()})
        button->OnClick().Add(this, [this] { Tell(SlotGameEventType::BonusZandrelOverlayClosed); });

    // A machine that the last spin unlocks does not play any more.
    for (const auto& upcoming : _view->UpcomingMachines) {
        // `SpinsRemaining` leaves out spins that have started, so it is already 0 here if the last
        // spin has unlocked the machine. `ActivateMachines` is then skipped and the state stays
        // `EvaluatingFinished`.
        upcoming->EnteredDelayState.Add(this, [this] {
            if (SpinsRemaining() > 0) ActivateMachines();
        });
        upcoming->FinishedAnimating.Add(this, [this] {
            if (SpinsRemaining() > 0)
                StartRoutine(SpinWithDelay(_config->DefaultSpinDelay()));
            else
                _view->BasicTransition->BeginAnimation();
        });
    }
}

void ZandrelBonus::LoadMachines() {
    const std::string& parent = _slotGame->MachineName();
    const auto mathModel =
        MathModelRepository::GetMathModel(parent, _evaluation->MathModelIdToSpin.value_or(""));
    if (!mathModel) throw std::runtime_error("its further machines have no math model");
    for (const auto& position : _machinePositionConfigs) {
        // Taken before the machine is added, so the first one gets 0. With two symbol maps and
        // three positions, the third machine has index 2 and gets a null map.
        const std::size_t index = _loadedSlotGames.size();
        const auto symbolMap = index < _config->SymbolMaps().size() ? _config->SymbolMaps()[index] : nullptr;
        const auto& machine = _loadedSlotGames.emplace_back(
            SlotGod::Instance()->LoadNewSlotGame(position->machineName(), mathModel, symbolMap));
        MathModelRepository::CloneMachineMathModels(parent, position->machineName());
        // A separate value for each machine keeps the masks of neighbouring machines apart: from a
        // base of 10, the first three get 10, 11 and 12.
        machine->MaskManager()->SetAllStencilRefValues(_config->StencilRefValue() + std::int32_t(index));
        RefreshSymbolStencilRefValues(*machine);
        machine->Host().SetActive(false);
    }
    // Groups are filled from the front of the list, so the first machine plays in each group that
    // has machines, and its reels can stand for the others.
    _loadedSlotGames.front()->ReelManager()->ReelBounce.Add(
        this, [this](IReel*) { HandleActiveMachineReelBounce(); });
}

Engine::Ref<ZandrelWatermarkPool> ZandrelBonus::WatermarkPool() const { return _watermarkPool; }

// Includes machines that have not joined yet, so that they show their lines in the same way when
// they do.
void ZandrelBonus::SetPaylineAnimType(PaylineManager::PaylineAnimationType type) {
    for (const auto& machine : _loadedSlotGames) machine->PaylineManager()->SetPaylineAnimType(type);
}

// ---- The states ----

void ZandrelBonus::EnterState(FreeSpinStates state) {
    using enum FreeSpinStates;
    // The states that return at once are left from elsewhere: `MonitorMachinesStopped` ends the
    // spinning, and a dialog or panel leads out of `UnlockingMachine`. `SpinningFinished` and
    // `Evaluating` only pass on to the next state.
    switch (state) {
        case None:
        case Spinning:
        case SpinningStopping:
        case UnlockingMachine: return;
        case Intro: return EnterIntro();
        case SpinningFinished: return ChangeState(Evaluating);
        case Evaluating: return ChangeState(PlayingWatermarks);
        case PlayingWatermarks:
            // `_currentSpin` is still set here, as only an unlock or the end of the bonus clears
            // it. A missing count is 0, which skips the collection.
            StartRoutine(PlayWatermarks(_currentSpin->ObservedCollectionSymbols.value_or(0)));
            return;
        case RewardPaylines: StartRoutine(PlayPaylines()); return;
        case EvaluatingFinished: StartRoutine(FinishSpin()); return;
        case Outro: return BonusEnd();
    }
}

void ZandrelBonus::Tell(SlotGameEventType type, SlotGameEvent::Parameters parameters) const {
    _slotGame->TriggeredEvent(SlotGameEvent(type, std::move(parameters)));
}

// ---- The beginning ----

void ZandrelBonus::BonusStart() {
    AudioManager::Instance()->MusicStop();
    // Reset here and not in `BonusEnd`, which still hands the sum to `Ended`.
    _totalReward = 0;
    _states.ResumeWithoutStateChange();
    ChangeState(FreeSpinStates::Intro);
}

void ZandrelBonus::EnterIntro() {
    _view->BasicTransition->BeginAnimation();
    _view->RefreshUpcomingMachineText(0, _message->CollectionSymbolsToActivateMachines);
    if (_view->WatermarkTracker) _view->WatermarkTracker->ResetTrackingCount();
    Tell(SlotGameEventType::ScatterBonusStart);
}

// Called when the wipe covers the whole screen.
void ZandrelBonus::HandleBasicTransitionEnteredMainState() {
    // The wipe serves both ends of the bonus, and only `Intro` means the opening.
    // `ActivateMachines` then sets `UnlockingMachine`, the state that
    // `HandleBasicTransitionFinishedAnimating` looks for before it shows the first dialog.
    if (CurrentState() != FreeSpinStates::Intro) return ShowEndingDialog();
    ShowParentMachine(false);
    _view->ShowUpcomingMachines(_currentMachinePositionGroup);
    ActivateMachines();
}

void ZandrelBonus::HandleBasicTransitionFinishedAnimating() {
    if (CurrentState() != FreeSpinStates::UnlockingMachine) return;
    _view->DialogBegin->Show(SpinCount());
    Tell(SlotGameEventType::BonusBeginDialogShow);
}

// ---- Machines come and go ----

std::size_t ZandrelBonus::MachinesOfGroup(std::size_t group) const {
    if (group >= _machinePositionCollections.size()) return 0;
    // The limit keeps the count within the loaded machines, one for each position: a group of 4 in
    // a scene with 3 positions gives 3.
    return std::min(_machinePositionCollections[group]->MachinePositionConfigs().size(),
                    PossibleActiveMachines());
}

// Puts the machines of the current group in place, with the stacked reels of the next spin.
void ZandrelBonus::ActivateMachines() {
    ChangeState(FreeSpinStates::UnlockingMachine);
    const auto count = std::ptrdiff_t(MachinesOfGroup(_currentMachinePositionGroup));
    // Set before `CanSpin`, which checks the next spin's results against the active machines. A
    // result list too short for the new machine then makes `next` null, and the indexing below
    // stays in range.
    _activeSlotGames.assign(_loadedSlotGames.begin(), _loadedSlotGames.begin() + count);
    // The number of started spins is the index of the next one: after two spins it is 2, the third
    // entry.
    const auto next = CanSpin() ? (*_message->ZandrelBonusSpins)[_completedSpinCount] : nullptr;
    for (std::size_t index = 0; index < _activeSlotGames.size(); ++index) {
        SlotGame& machine = *_activeSlotGames[index];
        _machinePositionConfigs[index]->PutHere(machine.Host());
        machine.Host().SetActive(true);
        machine.ReelManager()->ResetReelMotions();
        // Without a playable spin the machines still appear, just without stacks;
        // `SpinActiveMachines` checks again and then shows the end dialog.
        if (auto* stacks = machine.FeatureFactory().GetFeature<StackedReelsFeature>(); stacks && next) {
            stacks->Message = (*next->SpinResults)[index]->StackedReelResult;
            stacks->RefreshReelWindowOnActivation = stacks->LockReelOnActivation = true;
            stacks->Activate();
        }
        RefreshSymbolStencilRefValues(machine);
    }
}

void ZandrelBonus::DeactivateAllMachines() {
    for (const auto& machine : std::exchange(_activeSlotGames, {})) {
        if (auto* stacks = machine->FeatureFactory().GetFeature<StackedReelsFeature>()) stacks->Deactivate();
        // Undoes the scale from `PutHere`. The position is kept, since the next activation sets it
        // anew.
        machine->Host().SetScale({1, 1});
        machine->Host().SetActive(false);
    }
    // Panels from the current group on stand for machines still to come; a number past the last
    // panel leaves none.
    _view->ShowUpcomingMachines(_view->UpcomingMachines.size());
}

// Shows either the parent machine, or what stands around the machines of the bonus.
void ZandrelBonus::ShowParentMachine(bool isShown) {
    // What is switched off on the way in is switched on again on the way out, so a change to one
    // branch below needs its counterpart in the other.
    _view->Background->SetActive(!isShown);
    if (const auto tracker = _view->WatermarkTracker) isShown ? tracker->Hide() : tracker->Show();
    _slotGame->ReelManager()->Host().SetActive(isShown);
    if (isShown) {
        _slotGame->MaskManager()->EnableAll();
        _slotGame->ReelManager()->ResetReelMotions();
        _slotGame->VisualsManager()->ActivateChildren(_config->VisualsToHide());
    } else {
        _slotGame->MaskManager()->DisableAll();
        _slotGame->VisualsManager()->DeactivateChildren(_config->VisualsToHide());
    }
}

// ---- The end ----

// If some spins could not be played, the bonus still ends with what the account has got.
void ZandrelBonus::ShowEndingDialog() {
    constexpr float kSecondsOfMusic = 2;
    const auto total = std::uint64_t(_message->TotalPayout.value_or(0));
    // The normal end, with all spins started, skips this. Otherwise the sum lacks the spins not
    // started and is replaced: if 6 of 10 spins have brought 600 of 1000, `Ended` gets 1000.
    if (SpinsRemaining() > 0 || SpinCount() == 0) {
        Engine::LogError("The bonus with several machines ends early: " + FaultOfNextSpin());
        _totalReward = total;
    }
    _view->DialogEnd->Show(total);
    Tell(SlotGameEventType::BonusZandrelEndOverlayOpened);
    AudioManager::Instance()->FadeMusicOut(kSecondsOfMusic);
}

void ZandrelBonus::ReturnToParentMachine() {
    DeactivateAllMachines();
    ShowParentMachine(true);
}

void ZandrelBonus::BonusEnd() {
    AudioManager::Instance()->FadeActiveAudioStyle(0, eAudioEventId::Stinger, {}, true);
    // The next bonus starts from these values. `Ended` comes last, so that its listeners find them
    // already reset.
    _completedSpinCount = 0;
    _currentMachinePositionGroup = 0;
    _currentSpin = nullptr;
    _watermarkPool->CleanUp();
    Ended(_totalReward);
}

// ---- Scatters of the base game sound as they land ----

void ZandrelBonus::OnReelBounce(IReel* reel) {
    constexpr std::string_view BonusTriggerSymbolName = "SCATTER";
    constexpr std::uint32_t kScattersNeeded = 3;
    const bool hasLanded = SlotsUtils::DidSymbolLand(BonusTriggerSymbolName, reel->VisibleSymbols());
    // Adds 1 for a reel, however many scatters it shows.
    _countScatter += hasLanded;
    if (hasLanded &&
        _slotGame->CanTriggerSymbolSound(*reel, BonusTriggerSymbolName, kScattersNeeded, _countScatter))
        Tell(SlotGameEventType::ScatterSymbolLand, _countScatter);

    // The announcement waits for the last reel, whether or not that reel has a scatter. With
    // scatters on reels 1, 3 and 4 of 5, the count is 3 and `hasLanded` is false at the fifth.
    if (_countScatter < kScattersNeeded || reel != _slotGame->ReelManager()->Children().back().Get()) return;
    BaseScatterController::AnnounceBonus(_slotGame, hasLanded);
}

}  // namespace Slots
