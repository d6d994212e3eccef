/*
 * Replaces stacks of wilds with tall wilds that move to the middle of their reel and open a door.
 * There are two ways in: the state `SpinningFinished` of the free spins, and the event after a
 * spin. Both end in `Execute`, which starts a sequence for each suitable reel. The sequences run
 * side by side, and the last one to finish leads to `Complete`, which reports to the listeners and
 * releases the free spins.
 */
#include "game/features/expanding_wilds/DozuzozuvExpandingWildsFeature.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/expanding_wilds/DozuzozuvMysterySymbol.h"
#include "game/features/expanding_wilds/PaylineSymbolExpandingWildPresentation.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/PostSpinEvent.h"
#include "game/state/GameState.h"

namespace Slots {

using Elevators = DozuzozuvExpandingWildsFeature;
DESCRIBED(DozuzozuvExpandingWildsFeatureConfig, BaseMachineConfig);
DESCRIBED(DozuzozuvExpandingWildsFeature, TallWildsFeature);
static const FeatureMappingAttribute<DozuzozuvExpandingWildsFeatureConfig, DozuzozuvExpandingWildsFeature>
    elevatorsMapping;

// Opens the doors after the spin of a bonus, before its win is paid.
class DozuzozuvExpandingWildsSpinEvent : public PostSpinEvent {
public:
    explicit DozuzozuvExpandingWildsSpinEvent(Elevators* feature) : _feature(feature) { SetSortOrder(-1); }

    void StartEvent(std::function<void()> finished) override {
        PostSpinEvent::StartEvent(std::move(finished));
        if (!GameViewUIController::Instance() || !_feature || !_feature->ShouldExecute())
            return FinishEvent();
        // Has to be added before `Execute`, which reports completion at once if no wild is
        // growing. Added later, the listener would miss that and the event would not finish.
        _feature->ExecutionCompleted.Add(this, &DozuzozuvExpandingWildsSpinEvent::ProcessFinishEvent);
        _feature->Execute();
    }

private:
    void ProcessFinishEvent(IPostSpinProcess*) {
        // The feature also raises `ExecutionCompleted` for doors that open during free spins, so a
        // listener left behind could finish this event a second time.
        _feature->ExecutionCompleted.RemoveListenersOf(this);
        FinishEvent();
    }

    Engine::Ref<Elevators> _feature;
};

void PlayElevatorSound(const char* suffix) {
    AudioManager::Instance()->TriggerThemedOneShot("elevator", TheGameState().GetCurrentTheme(), suffix);
}

void Elevators::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                           std::shared_ptr<BaseMachineConfig> config) {
    Config = std::static_pointer_cast<DozuzozuvExpandingWildsFeatureConfig>(config);
    // Checked here because `StartWildTallSequence` uses the generator of a reel without testing it
    // for null.
    for (const auto& reel : slotGame.ReelManager()->Children())
        if (!GeneratorOf(*reel)) throw std::runtime_error("each of its reels has to make large symbols");
    Follow(slotGame);
    _freeSpins.StateEntered.Add(this, &Elevators::FreeSpinStateEntered);
    Activate();
}

// ---- The moments at which the doors open ----

bool Elevators::ShouldExecute() const {
    return SlotsEngineGetCurrentGame() == _slotGame && HasUncoveredReels(ReelsShowingWild());
}

std::shared_ptr<PostSpinEvent> Elevators::MakeSpinEvent() {
    return std::make_shared<DozuzozuvExpandingWildsSpinEvent>(this);
}

// Free spins celebrate and show their lines before the events after the spin, which would be too late for the
// doors.
void Elevators::FreeSpinStateEntered(FreeSpinStates state) {
    if (state != FreeSpinStates::SpinningFinished || !ShouldExecute()) return;
    // The hold comes first, since `Execute` may reach `Complete`, and with it `Release`, before it
    // returns.
    _freeSpins.Hold();
    Execute();
}

// ---- The doors ----

void Elevators::Execute() {
    // The sequences read the spin without a null check, so none may start unless a spin is in
    // play.
    if (IsActive() && _freeSpins.SpinInPlay())
        for (const int index : ReelsShowingWild().ReelIndeces)
            if (!IsCovered(index) && !ReelAt(index).IsLocked()) StartWildTallSequence(ReelAt(index));
    // Reached for instance when the reels with wilds are all locked. Reporting completion here
    // lets the waiting event or the held free spins go on.
    if (!IsExpanding()) return Complete();
    TriggeredSlotGameEvent(SlotGameEventType::ExpandingWildsTallExpand);
    PlayElevatorSound("01_nudge");
}

void Elevators::StartWildTallSequence(IReel& reel) {
    auto& generator = *GeneratorOf(reel);
    Symbol& wild = *generator.GenerateSymbol(Config->GetTallWildPrefabName(reel.Index()));
    Load(wild, {int(reel.Index())});
    const auto spin = _freeSpins.SpinInPlay();
    // Decides what is behind the door before the animation starts. Without a result the group is
    // skipped and its objects stay as they were.
    if (auto* group = wild.Get<DozuzozuvMysterySymbolGroup>(); group && spin->DozuzozuvResult)
        group->Initialize(*spin);
    generator.ReplaceReelTallSymbolWithExpandedDozuzozuvWild();
    TakePlaceOfStack(wild);

    auto* presentation = wild.Get<PaylineSymbolExpandingWildPresentation>();
    // Such a wild is finished on the spot and does not call `Complete` itself. The check of
    // `IsExpanding` after the loop in `Execute` takes care of that.
    if (!presentation) return FinishExpanding(wild);
    PlayNudgeSound(TheGameState().GetCurrentTheme());
    presentation->HandleDozuzozuvWildAnimation(
        Engine::Tied(this, [this] { OnWildSymbolExpanded(); }),
        Engine::Tied(this, [this, &wild](IReel*) { OnWildAnimationDone(wild); }));
}

// Called when the wild has reached the middle, just before its intro is triggered, so that the
// sound goes with the opening door.
void Elevators::OnWildSymbolExpanded() const {
    if (const auto spin = _freeSpins.SpinInPlay(); spin->DozuzozuvResult)
        PlayElevatorSound(PointsUp(spin.get()) ? "02_open_door_arrowUp" : "02_open_door_wild");
}

void Elevators::OnWildAnimationDone(Symbol& wild) {
    FinishExpanding(wild);
    if (IsExpanding()) return;
    // An arrow stays in view for the configured time before the game goes on. With anything else
    // behind the door, completion is reported immediately.
    if (!PointsUp(_freeSpins.SpinInPlay().get())) return Complete();
    StartRoutine(WaitAfterRevealingWild());
}

Engine::Routine Elevators::WaitAfterRevealingWild() {
    co_await Engine::Seconds(float(Config->TimeToWaitAfterWildIsRevealed));
    Complete();
}

void Elevators::Complete() {
    ExecutionCompleted(this);
    _freeSpins.Release();
}

}  // namespace Slots
