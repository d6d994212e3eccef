/*
 * Plays a bonus as a chain of states, from the pick dialog to the free spins and their total.
 * BonusStart enters Intro, which shows the dialog; its callback runs StartFreeSpins, which
 * prepares the free-spin bonus and enters FreeSpins. When that bonus ends, Outro reports the
 * total, and Reset clears it and returns to Idle. SetMessage has to come before BonusStart,
 * because both the award and the free spins are taken from _message. Apart from this chain,
 * OnReelBounce counts the scatters of each spin for their sounds.
 */
#include "game/bonuses/free_spin_picks/FreeSpinPickBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonusConfig.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickDialog.h"
#include "game/core/collections/Lists.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinBonusEvaluationAdapter.h"
#include "game/free_spins/scatter/BaseScatterController.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinPickBonusConfig, BaseMachineConfig);
DESCRIBED(FreeSpinPickBonus, Component);

// Marks the view as free spinning from the pick on, but hands it the bonus only at FreeSpins,
// since StartFreeSpins sets the pointer just before that state. The view's listener is then
// dropped.
static void FreeSpinPickBonusStateChanged(GameViewUIController& view, FreeSpinPickBonus& bonus) {
    if (bonus.CurrentState() == FreeSpinPickBonus::States::Intro) view.BonusSpins()->SetIsFreeSpinning(true);
    if (bonus.CurrentState() != FreeSpinPickBonus::States::FreeSpins) return;
    bonus.StateChanged.RemoveListenersOf(&view);
    view.BonusSpins()->StartFreeSpins(*bonus.FreeSpinBonus());
}

static const FeatureMappingAttribute<FreeSpinPickBonusConfig, FreeSpinPickBonus> freeSpinPickMapping;
static const PlaysFreeSpins<FreeSpinPickBonus> freeSpinPickClaim(FreeSpinPlayer::Pick,
                                                                 &FreeSpinPickBonus::SetMessage);
static const FramesBonus<FreeSpinPickBonus> freeSpinPickFrame({
    .paysItsSpin = true,
    .fadesMusic = true,
    .beginsItsMusic = true,
    .atSetUp =
        [](GameViewUIController& view, FreeSpinPickBonus& bonus) {
            // The view is the listener's key, which lets FreeSpinPickBonusStateChanged remove it
            // with RemoveListenersOf(&view).
            bonus.StateChanged.Add(&view, [&](auto) { FreeSpinPickBonusStateChanged(view, bonus); });
        },
});

void FreeSpinPickBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                   std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    _evaluation = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinPickEvaluation>(*mathModel);
    _config = std::dynamic_pointer_cast<FreeSpinPickBonusConfig>(config);
    const std::string& machine = slotGame.MachineName();
    // The dialog is loaded only if the evaluation, the config and its inner free-spin config are
    // all there. Whichever is missing, the pointer stays null and the one check below handles it.
    if (_evaluation && _config && _config->FreeSpinBonusConfig())
        freeSpinPickDialog = slotGame.AssetLoader()->LoadAndInstantiateComponent<FreeSpinPickDialog>(
            machine, machine + "/FreeSpinPick/Prefabs/FreeSpinPickDialog");
    if (!freeSpinPickDialog) {
        Engine::LogError(Host().Name() + " is left out: the machine \"" + machine +
                         "\" does not say how its free spins are picked");
        // Leaves before any listener is added, so neither the reels nor the exit callback refer to
        // the destroyed bonus.
        return Engine::Destroy(&Host());
    }
    freeSpinPickDialog->Host().SetActive(false);
    freeSpinPickDialog->Host().SetParent(&slotGame.DialogCanvas()->Host(), Engine::Reparent::KeepLocalPlace);
    freeSpinPickDialog->Initialize(&slotGame, _config);

    slotGame.ReelManager()->ReelBounce.Add(this, &FreeSpinPickBonus::OnReelBounce);
    slotGame.ReelManager()->ReelsStarted.Add(this, [this] { _countScatter = 0; });
    SlotGod::SlotMachineExitedCallback.Add(this, &FreeSpinPickBonus::SlotMachineExitedCallback);
    // Goes through Reset rather than straight to Idle, so that the first round starts from the
    // same cleared total as later ones.
    _states.Change(States::Reset);
}

// The dialog hangs under the dialog canvas and not under this bonus, so it has to be destroyed by
// hand. The callback belongs to SlotGod and not to this machine, hence the listener is removed as
// well.
void FreeSpinPickBonus::SlotMachineExitedCallback() {
    SlotGod::SlotMachineExitedCallback.RemoveListenersOf(this);
    if (freeSpinPickDialog) Engine::Destroy(&freeSpinPickDialog->Host());
}

Engine::Ref<FreeSpinBonus> FreeSpinPickBonus::FreeSpinBonus() const { return _freeSpinBonus; }

// ---- The states ----

void FreeSpinPickBonus::BonusStart() {
    Started();
    _states.Change(States::Intro);
}

// None and Idle do nothing on entry; the bonus waits there for BonusStart.
void FreeSpinPickBonus::EnterState(States state) {
    switch (state) {
        case States::None:
        case States::Idle: return;
        case States::Intro: return EnterIntro();
        case States::FreeSpins: return EnterFreeSpins();
        case States::Outro: return EnterOutro();
        case States::Reset: return EnterReset();
    }
}

void FreeSpinPickBonus::EnterIntro() {
    freeSpinPickDialog->Host().SetActive(true);
    // Asks for two decoys, which with the award fill three choices. The callback runs once the
    // dialog has finished hiding, and only then are the free spins prepared.
    freeSpinPickDialog->Show(GetNonWinningData(2), GetWinningData(), Tied(this, [this] {
                                 freeSpinPickDialog->Host().SetActive(false);
                                 StartFreeSpins();
                             }));
}

void FreeSpinPickBonus::EnterFreeSpins() { _freeSpinBonus->BonusStart(); }

// BonusEnd has to come first, because it sends m_totalReward to the listeners of Ended and Reset
// sets it to zero.
void FreeSpinPickBonus::EnterOutro() {
    BonusEnd();
    _states.Change(States::Reset);
}

void FreeSpinPickBonus::EnterReset() {
    m_totalReward = 0;
    _states.Change(States::Idle);
}

// ---- The pick ----

// If the result names no entry of the math model, the award is made from the result itself.
FreeSpinPickBonus::Award FreeSpinPickBonus::GetWinningData() const {
    // A missing BonusIndex becomes -1 and fails the range check, as does an index past the end.
    // With three entries, index 1 returns the second, while 3 falls through to an award built from
    // the message.
    const auto& entries = _evaluation->FreeSpinPickBonuses;
    const std::int32_t index = _message->BonusIndex.value_or(-1);
    if (entries && index >= 0 && index < std::ssize(*entries)) return (*entries)[index];
    const auto own = std::make_shared<SpinModel::FreeSpinPickBonus>();
    own->SpinsAwarded = _message->SpinsAwarded;
    own->Multiplier = _message->Multiplier;
    return own;
}

// Draws up to count other awards at random. From entries A, B, C and D with B won, it shuffles A,
// C and D and keeps two; from A and B only A is left, so the result can be shorter than count. The
// erase compares pointers, so an award built from the message removes nothing.
std::vector<FreeSpinPickBonus::Award> FreeSpinPickBonus::GetNonWinningData(std::size_t count) const {
    auto decoys = _evaluation->FreeSpinPickBonuses.value_or(std::vector<Award>());
    std::erase(decoys, GetWinningData());
    Shuffle(decoys);
    decoys.resize(std::min(count, decoys.size()));
    return decoys;
}

// ---- The free spins ----

void FreeSpinPickBonus::StartFreeSpins() {
    BonusFactory& bonuses = _slotGame->BonusFactory();
    // The machine's own free-spin bonus is preferred. If none is available, a standalone one is
    // built at the first need and kept for later picks.
    _freeSpinBonus = bonuses.GetAvailableBonus<Slots::FreeSpinBonus>();
    if (!_freeSpinBonus) {
        if (!_standaloneBonus)
            _standaloneBonus = bonuses.BuildStandaloneBonus<Slots::FreeSpinBonus>(
                _slotGame->MathModel(), _config->FreeSpinBonusConfig());
        _freeSpinBonus = _standaloneBonus;
    }
    // Config, evaluation, message and listener must all be in place before the change of state,
    // because entering FreeSpins calls BonusStart on this bonus.
    _freeSpinBonus->OverrideConfig(_config->FreeSpinBonusConfig());
    _freeSpinBonus->SetFreeSpinsEvaluation(
        FreeSpinBonusEvaluationAdapter::GenerateFreesSpinEvaluation(*_evaluation));
    _freeSpinBonus->SetMessage(_message);
    _freeSpinBonus->Ended.Add(this, &FreeSpinPickBonus::HandleFreeSpinsEnded);
    _states.Change(States::FreeSpins);
}

// The listener is removed at each end because StartFreeSpins adds it for every pick, and the bonus
// may be the machine's own. The total is added before Outro, which reports it.
void FreeSpinPickBonus::HandleFreeSpinsEnded(std::uint64_t totalReward) {
    _freeSpinBonus->Ended.RemoveListenersOf(this);
    m_totalReward += totalReward;
    _states.Change(States::Outro);
}

// ---- Each scatter that lands is heard ----

void FreeSpinPickBonus::OnReelBounce(IReel* reelObj) {
    constexpr std::uint32_t kNeeded = 3;
    const bool hasLanded = reelObj->IsSymbolVisible("SCATTER");
    // Passes the count as it would be with this scatter, and raises it only if the sound may play.
    // The event thus carries 1 for the first scatter heard, 2 for the second, and so on.
    if (hasLanded && _slotGame->CanTriggerSymbolSound(*reelObj, "SCATTER", kNeeded, _countScatter + 1))
        _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::ScatterSymbolLand, ++_countScatter));
    // The announcement waits for the last reel and needs three counted scatters. With five reels,
    // only index 4 passes, since 4 + 1 equals the reel count.
    if (_countScatter < kNeeded ||
        std::int32_t(reelObj->Index()) + 1 != _slotGame->ReelManager()->ReelCount())
        return;
    if (hasLanded) Host().SetActive(true);
    BaseScatterController::AnnounceBonus(_slotGame, hasLanded);
}

}  // namespace Slots
