/*
 * Moves reels during free spins until their stacks of wilds fill the window, and can then turn
 * each stack into one tall wild. When a free spin reaches SpinningFinished, Nudge collects the
 * reels in _reelDescriptors, holds the bonus and starts the moves. Each reel reports its end, and
 * the last one either releases the bonus or starts the tall wilds, of which the last to grow
 * releases it. What has landed is read from the strips and stops of the spin, not from the symbols
 * on the reels.
 */
#include "game/features/nudging/NudgingReelsFeature.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/nudging/NudgingPresentations.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureMappingAttribute.h"

namespace Slots {

DESCRIBED(NudgingReelsFeatureConfig, BaseMachineConfig);
DESCRIBED(NudgingReelsFeature, Engine::Component);
static const FeatureMappingAttribute<NudgingReelsFeatureConfig, NudgingReelsFeature> nudgingMapping;

// Callers pass -1 and indexes past the end, and rely on the location to wrap them round the strip.
static const std::string& EntryOf(const std::vector<std::string>& strip, std::int64_t index) {
    return strip[ReelStripLocation(0, std::uint32_t(strip.size())).SetIndex(index)];
}

void NudgingReelsFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                     std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    Config = std::static_pointer_cast<NudgingReelsFeatureConfig>(config);
    // Runs before any listener is added, so a machine with unsuitable stacks fails while it is set
    // up and not in the middle of a bonus.
    CheckStacks();
    _freeSpins.Follow(slotGame);
    _freeSpins.Started.Add(this, &NudgingReelsFeature::Activate);
    _freeSpins.StateEntered.Add(this, [this](FreeSpinStates state) {
        if (_isActive && state == FreeSpinStates::SpinningFinished) Nudge();
    });
    _freeSpins.Ended.Add(this, &NudgingReelsFeature::Deactivate);
}

void NudgingReelsFeature::CheckStacks() const {
    const auto* bonus = _slotGame->BonusFactory().GetAnyBonusAs<FreeSpinBonus>();
    if (!bonus || !bonus->MathhModel()) return;
    for (const auto& set : bonus->MathhModel()->ReelSets.value())
        for (const auto& reel : _slotGame->ReelManager()->Children()) {
            const auto& strip = set->ReelStrips.value().at(reel->Index());
            const auto isStacked = [&](std::int64_t at) {
                return EntryOf(strip, at) == Config->StackedSymbolName();
            };
            for (std::int64_t start = 0; start < std::ssize(strip); ++start) {
                // Measures a stack only from its first cell, so one that runs over the end of the
                // strip counts once. On a strip of 20 with wilds at 18, 19, 0 and 1, start 0 is
                // skipped because index -1 is wild too, and start 18 gives a height of 4. A strip
                // of nothing but wilds has no first cell, and so never reaches the loop below,
                // which would not end on it.
                if (!isStacked(start) || isStacked(start - 1)) continue;
                std::uint32_t height = 1;
                while (isStacked(start + height)) ++height;
                // A stack of which one row is visible needs all its other rows from the buffer, so
                // a height of 4 takes a buffer of at least 3.
                if (height != reel->SymbolHeight() || height > reel->SymbolBuffer() + 1)
                    throw std::runtime_error(
                        "a stack must be as high as its reel, and fit into the rows that wait");
            }
        }
}

void NudgingReelsFeature::Activate() {
    if (_isActive || !_freeSpins) return;
    // Listeners are called before the flag changes, so IsActive still gives them the old value.
    Activated();
    _isActive = true;
}

void NudgingReelsFeature::Deactivate() {
    if (!_isActive) return;
    Deactivated();
    _isActive = false;
}

// ---- The nudge ----

void NudgingReelsFeature::Nudge() {
    SetupNudge();
    const bool nudges =
        std::ranges::any_of(_reelDescriptors, [](const auto& entry) { return !entry.second.NudgeComplete; });
    // Without a reel to move there is still work if full stacks have landed and are to become tall
    // wilds. In all other cases this returns before the hold, because nothing would release it
    // later.
    if (!nudges && (_reelDescriptors.empty() || !Config->ReplaceWithTallSymbol())) return;
    _freeSpins.Hold();
    if (!nudges) return ReplaceSymbolsWithTallSymbols();

    PlaySound("06_reel_nudge");
    for (const auto& [index, stack] : _reelDescriptors) {
        // A reel that landed full is in the map only for the tall wilds, and must not move.
        if (!stack.NudgeState.WillNudge()) continue;
        ShowStrip(*stack.Reel, 0);  // the rows outside the window may still show the previous spin
        stack.Reel->NudgeFinished.Add(this, &NudgingReelsFeature::OnReelNudgeFinished);
        stack.Reel->NudgeStart(stack.NudgeState);
    }
}

// Finds the reels to nudge: only a stack at an edge of the window can continue beyond it.
void NudgingReelsFeature::SetupNudge() {
    _reelDescriptors.clear();
    for (const auto& reel : _slotGame->ReelManager()->Children()) {
        const auto rows = std::int32_t(reel->SymbolHeight());
        const auto isStacked = [&](std::int32_t row) {
            return LandedAt(*reel, row) == Config->StackedSymbolName();
        };
        // With 4 rows and wilds at rows -2 to 1, shown is 2 and OffsetDown becomes 2. With wilds
        // at rows 3 to 6, shown is 1 and OffsetUp becomes -3, since upward moves are negative. A
        // full window skips both loops.
        std::int32_t shown = 0;
        for (std::int32_t row = 0; row < rows; ++row) shown += isStacked(row);

        NudgeState nudge;
        while (shown < rows && isStacked(0) && isStacked(-nudge.OffsetDown - 1)) ++nudge.OffsetDown;
        while (shown < rows && isStacked(rows - 1) && isStacked(rows - nudge.OffsetUp)) --nudge.OffsetUp;
        if (shown == rows || nudge.WillNudge())
            _reelDescriptors[reel->Index()] = {reel, nudge, shown == rows};
    }
}

// Reads the strip of the free spin, because a reel that has stopped already has the strip of the base game
// again.
const std::string& NudgingReelsFeature::LandedAt(const IReel& reel, std::int64_t row) const {
    const SpinModel::SpinResult& spin = *_freeSpins->CurrentSpin();
    const SpinModel::MathModel& model = *_freeSpins->MathhModel();
    // A spin whose set is not found in the model uses the first set.
    const auto named = MathModelExtensions::GetReelSet(model, spin.ReelSetName.value_or(""));
    const auto& strips = (named ? named : model.ReelSets.value().at(0))->ReelStrips.value();
    return EntryOf(strips.at(reel.Index()), spin.InitialReelStops.value().at(reel.Index()).value() + row);
}

void NudgingReelsFeature::ShowStrip(IReel& reel, std::int32_t rowsFurther) const {
    std::vector<std::string> names;
    // The list starts with the hidden rows above the window, so with a buffer of 3 the first name
    // is that of row -3.
    for (std::int64_t row = 0; row < reel.TotalSymbolCount(); ++row)
        names.push_back(LandedAt(reel, row - reel.SymbolBuffer() + rowsFurther));
    reel.SetReelWindow(names, reel.ReelStripLocation().CurrentIndex());
}

// After the nudge the reel returns to its original place, so its symbols are moved by the same number of
// rows.
void NudgingReelsFeature::OnReelNudgeFinished(IReel* reel) {
    // The listener is added again for each nudge, so it has to go here, or the next nudge would
    // report twice.
    reel->NudgeFinished.RemoveListenersOf(this);
    ReelDesc& stack = _reelDescriptors.at(reel->Index());
    // The sign is turned round: an OffsetDown of 2 gives -2, so the top row now shows what had
    // landed at row -2, and an OffsetUp of -3 gives 3.
    ShowStrip(*reel,
              -(stack.NudgeState.OffsetUp < 0 ? stack.NudgeState.OffsetUp : stack.NudgeState.OffsetDown));
    stack.NudgeComplete = true;
    if (std::ranges::all_of(_reelDescriptors, [](const auto& entry) { return entry.second.NudgeComplete; }))
        Config->ReplaceWithTallSymbol() ? ReplaceSymbolsWithTallSymbols() : _freeSpins.Release();
}

// ---- The tall wilds ----

void NudgingReelsFeature::ReplaceSymbolsWithTallSymbols() { StartRoutine(SeqReplaceExpandingWildSymbols()); }

// Each tall wild replaces the top symbol of its reel, and grows over the others.
Engine::Routine NudgingReelsFeature::SeqReplaceExpandingWildSymbols() {
    co_await Engine::NextFrame();
    // Set to the full number before the loop, because a wild may report its end from inside the
    // loop. If the count grew with each wild, it could reach zero early and release the bonus too
    // soon.
    _growingWilds = _reelDescriptors.size();
    if (_growingWilds > 0) PlaySound("06_wild_expand");
    for (const auto& [index, stack] : _reelDescriptors) {
        Symbol* wild = _slotGame->SymbolPool().GetSymbol(Config->TallSymbolPrefabName());
        wild->SetReelStripStopIndex(stack.Reel->VisibleSymbols().at(0)->ReelStripStopIndex());
        // ReplaceSymbol counts from the first hidden row, so the top visible row has the index
        // SymbolBuffer.
        stack.Reel->ReplaceSymbol(std::int32_t(stack.Reel->SymbolBuffer()), wild);
        auto* presentation = wild->Get<PaylineSymbolNudgingReelsExpandingWildPresentation>();
        if (!presentation) {
            // A wild without this presentation cannot report its end, so it counts as grown at
            // once. The null reel leaves the symbols below it visible.
            OnTallWildExpandedUp(nullptr);
            continue;
        }
        presentation->EnableRenderers(true);
        presentation->HandleTallWildExpandUp(
            Engine::Tied(this, [this](IReel* reel) { OnTallWildExpandedUp(reel); }));
    }
}

// The bonus continues after the last wild has grown.
void NudgingReelsFeature::OnTallWildExpandedUp(IReel* reelToHideSymbols) {
    const auto covered = reelToHideSymbols ? reelToHideSymbols->VisibleSymbols() : std::vector<Symbol*>();
    // Row 0 holds the tall wild itself and stays visible.
    for (std::size_t row = 1; row < covered.size(); ++row)
        if (auto* presentation = covered[row]->SymbolPresentation()) presentation->EnableRenderers(false);
    if (--_growingWilds == 0) _freeSpins.Release();
}

void NudgingReelsFeature::PlaySound(const char* suffix) const {
    AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", _slotGame->MachineName(), suffix);
}

}  // namespace Slots
