/*
 * Connects a scatter symbol to the events of its reels, and provides the decisions and delayed
 * sounds for its landing. `AnnounceBonus` chains two events through `DelaySoundEffect`, whose
 * routine waits on the machine until each is due. `CanTriggerSymbolLand` adds the scatters counted
 * so far, those that replace other symbols and those that the remaining reels can bring. The
 * anticipation of the machine, if there is one, decides whether a symbol has to be on a payline to
 * count.
 */
#include "game/free_spins/scatter/BaseScatterController.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BaseScatterController, Component);

void BaseScatterController::OnStarted() { Initialize(SlotsEngineGetCurrentGame()); }

void BaseScatterController::Initialize(SlotGame* slotGame) {
    // A second call has no effect, so the handlers are not registered twice. Without a machine
    // nothing is stored, and a later call can still succeed.
    if (_slotGame || !slotGame) return;
    _slotGame = slotGame;
    _symbol = Get<Slots::Symbol>();
    _symbol->BouncingSymbol.Add(this, &BaseScatterController::SymbolOnLanding);
    slotGame->ReelManager()->ReelStopped.Add(this, &BaseScatterController::OnReelStopped);
    slotGame->ReelManager()->ReelsStarted.Add(this, &BaseScatterController::OnReelsStarted);
}

// The fanfare belongs to the bonus, before which the spin's other wins and a new level are celebrated.
static bool IsDue(SlotGameEventType type, const SlotGame& machine) {
    const bool isFanfare = type == SlotGameEventType::ScatterAllSymbolsLandUnique;
    // Every event waits until no overlay is showing. Only the fanfare also waits for
    // `BonusReady()`.
    return !OverlayManager::Instance()->ShowingOverlay() && (machine.BonusReady() || !isFanfare);
}

// The parameters are taken by value because the routine outlives the call. References could dangle
// after the first wait.
static Engine::Routine RaiseLater(Engine::Ref<SlotGame> machine, float delayTime, SlotGameEvent event,
                                  std::function<void()> callback) {
    co_await Engine::Seconds(delayTime);
    co_await Engine::Until([=] { return IsDue(event.SlotGameEventType, *machine); });
    machine->TriggeredEvent(event);
    if (callback) callback();
}

void BaseScatterController::DelaySoundEffect(Engine::Ref<SlotGame> machine, float delayTime,
                                             SlotGameEventType type, std::uint32_t argScatterCount,
                                             std::function<void()> callback) {
    // The routine is started on the machine rather than on the symbol, and so does not depend on
    // the symbol staying active.
    machine->StartRoutine(
        RaiseLater(machine, delayTime, SlotGameEvent(type, argScatterCount), std::move(callback)));
}

void BaseScatterController::AnnounceBonus(Engine::Ref<SlotGame> machine, bool isOnLastReel) {
    using enum SlotGameEventType;
    constexpr float kDialog = 1.5f;  // seconds after the last reel has stopped
    // The second delay makes up for the first: 0.5 + 1.0 seconds on the last reel, 0.1 + 1.4
    // otherwise. Both add up to 1.5, but waiting for an overlay or the bonus can make it longer.
    const float alarm = isOnLastReel ? 0.5f : 0.1f;
    DelaySoundEffect(machine, alarm, ScatterAllSymbolsLandShared, 0,
                     [=] { DelaySoundEffect(machine, kDialog - alarm, ScatterAllSymbolsLandUnique, 0); });
}

// ---- Whether enough symbols can still land ----

bool BaseScatterController::CanTriggerSymbolLand(const IReel& stoppedReel,
                                                 const std::string& symbolNameTrigger,
                                                 std::uint32_t triggerValue,
                                                 std::uint32_t countTrigger) const {
    // For a reel that was stopped early, the answer is no, whatever the count.
    if (stoppedReel.IsFastStopped()) return false;
    // The sum is formed in 64 bits, so that adding two 32-bit counts cannot wrap around.
    std::uint64_t possible = std::uint64_t(countTrigger) + GetReplacingScatterCount();
    const IReelManager& reels = *_slotGame->ReelManager();
    for (int i = int(stoppedReel.Index()) + 1; i < reels.ReelCount(); ++i) {
        const auto onStrip = std::ranges::count(reels.GetReel(i)->ReelStrip(), symbolNameTrigger);
        // Suppose one scatter has landed, three are needed, and the two remaining strips hold 3
        // and 0. Counting one per reel gives 1 + 1 + 0 = 2, which is too few; with
        // `FindAllSymbolsOnReel` it is 1 + 3 + 0 = 4, which is enough.
        possible += std::uint64_t(FindAllSymbolsOnReel ? onStrip : std::min<std::ptrdiff_t>(onStrip, 1));
    }
    return possible >= triggerValue;
}

std::uint32_t BaseScatterController::GetReplacingScatterCount() const {
    std::shared_ptr<SpinModel::SpinResult> spin = _slotGame->CurrentSpinResult();
    // During a bonus, the spin in question is that of the free spins, not the paid one. A bonus of
    // another type has no such spin, and the count is 0.
    if (_slotGame->CurrentState() == SlotGame::SlotStates::Bonus) {
        const auto* bonus = dynamic_cast<FreeSpinBonus*>(_slotGame->BonusController().ActiveBonus().Get());
        spin = bonus ? bonus->CurrentSpin() : nullptr;
    }
    if (!spin || !SpinModel::HasAny(spin->ReelWindowReplacementResults)) return 0;
    // Only the first replacement result is counted. Reels without replacements may be null in it.
    const auto& replacements = spin->ReelWindowReplacementResults->front()->Replacements;
    std::uint32_t count = 0;
    if (replacements)
        for (const auto& reel : *replacements)
            if (reel)
                for (const auto& [row, symbol] : *reel) count += symbol == ScatterSymbolName;
    return count;
}

// ---- Suspense ----

AnticipationController* BaseScatterController::FindAnticipation(const std::string& mathModelId) const {
    // Null if the machine has no anticipation manager. `Counts` accepts that.
    const auto& anticipations = _slotGame->AnticipationManager();
    return anticipations ? anticipations->GetAnticipationController(mathModelId, ScatterSymbolName) : nullptr;
}

// Without an anticipation, or with one that does not use paylines, every symbol counts. Otherwise
// the anticipation is asked about the symbol's reel, so the symbol must have a parent reel by
// then.
bool BaseScatterController::Counts(const Slots::Symbol& symbol, const AnticipationController* anticipation) {
    return !anticipation || !anticipation->ConfigData()->UsePaylineAnticipation() ||
           anticipation->DidSymbolLandOnPayline(int(symbol.ParentReel()->Index()));
}

}  // namespace Slots
