/*
 * Picks the reels whose wilds grow in a spin, and grows them. When the reels stop, `Message` is
 * filled either with the reels that show a wild or with those that a winning line needs.
 * `StartExpandingWildsSequence` then works from `Message`: at once, after the overlay wait in free
 * spins, or from `Execute`. When the last wild has grown, `OnWildExpanded` releases the free spins
 * and reports completion. `Message` belongs to one spin and is cleared when the reels start, when
 * the bonus ends and on deactivation.
 */
#include "game/features/expanding_wilds/ExpandingWildsFeature.h"

#include "engine/object/Described.h"
#include "game/features/expanding_wilds/PaylineSymbolExpandingWildPresentation.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/Wins.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(ExpandingWildsFeatureConfig, BaseMachineConfig);
DESCRIBED(ExpandingWildsFeature, TallWildsFeature);
static const FeatureMappingAttribute<ExpandingWildsFeatureConfig, ExpandingWildsFeature>
    expandingWildsMapping;

void ExpandingWildsFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                       std::shared_ptr<BaseMachineConfig> config) {
    Config = std::static_pointer_cast<ExpandingWildsFeatureConfig>(config);
    Follow(slotGame);
    slotGame.ReelManager()->ReelsStopped.Add(this, [this](const auto&) { HandleReelsStopped(); });
    if (Config->ActivateOnInitialize()) Activate();
}

void ExpandingWildsFeature::Deactivate() {
    Message = {};
    TallWildsFeature::Deactivate();
}

void ExpandingWildsFeature::HandleReelsStarted() {
    // A routine still waiting from the previous spin would otherwise start the sequence with the
    // reels of the new one.
    _waitingRoutine.Stop();
    Message = {};
    TallWildsFeature::HandleReelsStarted();
}

void ExpandingWildsFeature::HandleBonusEnded() {
    _waitingRoutine.Stop();
    Message = {};
    TallWildsFeature::HandleBonusEnded();
    // A feature that is active from the start stays active after the bonus. Otherwise the
    // generators are reset and the feature is switched off until it is activated again.
    if (Config->ActivateOnInitialize()) return;
    for (const auto& reel : _slotGame->ReelManager()->Children())
        if (auto* generator = GeneratorOf(*reel)) generator->Reset();
    Deactivate();
}

// ---- Choosing the reels ----

void ExpandingWildsFeature::HandleReelsStopped() {
    if (!IsActive() || !_slotGame->CurrentSpinResult()) return;
    Config->ExpandIfPaylinesRequired() ? DetermineExpandingWildsUsingPaylines() : DetermineExpandingWilds();
}

void ExpandingWildsFeature::DetermineExpandingWilds() {
    Message = ReelsShowingWild();
    StartExpandingWildsSequence();
}

// After a paid spin this only collects the reels. Their wilds grow in `Execute`.
void ExpandingWildsFeature::DetermineExpandingWildsUsingPaylines() {
    const auto& spin = _freeSpins.SpinInPlay();
    if (!SpinModel::HasAny(spin->PaylineResults)) return;
    const auto& reels = _slotGame->ReelManager()->Children();
    for (const auto& win : *spin->PaylineResults) {
        if (!win->Payline) continue;
        // A win without a symbol count is read as 0, so no reel of its line is looked at.
        const auto count = std::uint32_t(win->SymbolCount.value_or(0));
        GetExpandingWildReels(*win->Payline, count, reels, true);
        // In free spins the line is read from the right as well. Rows and reels are reversed
        // together, so that each row still belongs to its reel.
        if (_freeSpins)
            GetExpandingWildReels({win->Payline->rbegin(), win->Payline->rend()}, count,
                                  {reels.rbegin(), reels.rend()}, false);
    }
    // The reels were added in the order of the wins and reading directions, but the test for a
    // mega wild compares the first index with the last and needs them ascending.
    std::ranges::sort(Message.ReelIndeces);
    if (_freeSpins) _waitingRoutine = StartRoutine(WaitForOverlay());
}

// Walks along the line and takes the first name it finds as the line's symbol. A reel with another
// name at its position must show a wild somewhere, and is added. With a count of 3 and the names
// A, B, A, the middle reel is added if a WILD is visible in any of its rows.
void ExpandingWildsFeature::GetExpandingWildReels(
    const std::vector<std::optional<int>>& paylineWindowPositions, std::uint32_t paylineSymbolCount,
    const std::vector<Engine::Ref<IReel>>& reelList, bool isLeftToRightEval) {
    const std::size_t steps =
        std::min({reelList.size(), paylineWindowPositions.size(), std::size_t(paylineSymbolCount)});
    std::string lineSymbol;
    for (std::size_t step = 0; step < steps; ++step) {
        const auto symbols = reelList[step]->VisibleSymbols();
        // A missing position becomes -1, which as `std::size_t` is larger than any row. The name
        // is then empty, and at the start of a line this leaves the symbol to be set by a later
        // reel.
        const auto row = std::size_t(paylineWindowPositions[step].value_or(-1));
        const std::string name = row < symbols.size() ? symbols[row]->ReelStripName() : "";
        if (lineSymbol.empty()) lineSymbol = name;
        if (name == lineSymbol) continue;
        // Ends the reading of this line, but reels it has already added stay in `Message`.
        if (!reelList[step]->IsSymbolVisible("WILD")) return;
        // Turns the step back into a reel index. With five reels, step 1 from the right is 5 - 1 -
        // 1 = 3.
        const int index = int(isLeftToRightEval ? step : reelList.size() - 1 - step);
        // Several lines can need the same reel. A duplicate would spoil the count of three in the
        // test for a mega wild.
        if (std::ranges::count(Message.ReelIndeces, index) == 0) Message.ReelIndeces.push_back(index);
    }
}

// Waits until the lines of the free spin are shown.
Engine::Routine ExpandingWildsFeature::WaitForOverlay() {
    // Looks again each frame until the reward state is reached, no overlay is open and the payline
    // manager has left `Idle`, all at the same time.
    while (_freeSpins->CurrentState() != FreeSpinStates::RewardPaylines ||
           OverlayManager::Instance()->ShowingOverlay() ||
           _slotGame->PaylineManager()->CurrentState() == PaylineManager::PaylineState::Idle)
        co_await Engine::EndOfFrame();
    StartExpandingWildsSequence();
}

// ---- Growing ----

void ExpandingWildsFeature::Execute() {
    StartExpandingWildsSequence();
    // If nothing is growing, no wild will call `OnWildExpanded`, so completion is reported here.
    // Otherwise the last wild does it, even if it began to grow before this step.
    if (!IsExpanding()) ExecutionCompleted(this);
}

void ExpandingWildsFeature::StartExpandingWildsSequence() {
    if (!IsActive() || !HasUncoveredReels(Message)) return;
    const std::vector<int>& reels = Message.ReelIndeces;
    // For three different ascending indices, a distance of 2 means neighbours: 1, 2, 3 gives 3 - 1
    // = 2, while 0, 2, 3 gives 3.
    const bool isMega = Config->SupportsMegaWild() && reels.size() == 3 && reels[2] - reels[0] == 2 &&
                        std::ranges::none_of(reels, [this](int index) { return IsCovered(index); });
    TriggeredSlotGameEvent(isMega ? SlotGameEventType::ExpandingWildsMegaExpand
                                  : SlotGameEventType::ExpandingWildsTallExpand);
    if (isMega) StartWildReelExpansionCombination();
    // Relies on a mega wild having covered its reels by now, so that `IsCovered` keeps tall wilds
    // off them.
    for (const int index : reels)
        if (!IsCovered(index)) StartWildTallSequence(ReelAt(index));

    // After a paid spin nothing has to be held, because the other steps wait for this one.
    if (IsExpanding() && _freeSpins) _freeSpins.Hold();
}

void ExpandingWildsFeature::StartWildReelExpansionCombination() {
    Symbol& wild = *_slotGame->SymbolPool().GetSymbol(Config->MegaWildTemplateName());
    Load(wild, Message.ReelIndeces);
    // Only the height is taken from the game. The x stays where the wild already is.
    wild.Host().SetWorldPosition({wild.Host().WorldPosition().x, _slotGame->Host().WorldPosition().y});
    auto* presentation = wild.Get<PaylineSymbolExpandingWildPresentation>();
    if (!presentation) return FinishExpanding(wild);
    presentation->HandleMegaWildExpandOut(Engine::Tied(this, [this, &wild] { OnWildExpanded(wild); }));
}

// A reel with a generator gets its tall wild from there, in place of the stack, and the wild
// slides to the middle. On other reels the wild comes from the symbol pool and grows from its own
// position plus an offset.
void ExpandingWildsFeature::StartWildTallSequence(IReel& reel) {
    const std::string name = Config->GetTallWildTemplateName(reel.Index());
    auto* generator = GeneratorOf(reel);
    Symbol& wild = generator ? *generator->GenerateSymbol(name) : *_slotGame->SymbolPool().GetSymbol(name);
    Load(wild, {int(reel.Index())});
    if (generator) TakePlaceOfStack(wild);
    if (generator && _freeSpins) {  // locked until the end of the free spins
        generator->ReplaceReelTallSymbolWithExpandedWild();
        reel.SetIsLocked(true);
    }

    auto* presentation = wild.Get<PaylineSymbolExpandingWildPresentation>();
    if (!presentation) return FinishExpanding(wild);
    const auto finished = Engine::Tied(this, [this, &wild](IReel*) { OnWildExpanded(wild); });
    if (generator) {
        PlayNudgeSound(_slotGame->MachineName());
        return presentation->HandleTallWildAndCenterAnimation(finished);
    }
    wild.Host().SetPosition(wild.Host().place.position + presentation->WildPositionOffset());
    presentation->HandleTallWildExpandUp(finished);
}

// With wilds growing on reels 1 and 3, the first to finish returns early because the other is
// still under way. The second releases the free spins and reports completion.
void ExpandingWildsFeature::OnWildExpanded(Symbol& wild) {
    FinishExpanding(wild);
    if (IsExpanding()) return;
    _freeSpins.Release();
    ExecutionCompleted(this);
}

}  // namespace Slots
