/*
 * Shows symbols several reels wide by hiding the reels beneath them and letting the middle reel
 * carry large ones. `Activate` reads the places from `Message`, gives each middle reel a generator
 * that makes large symbols, and covers the symbols already there by hand. Those hand-made covers
 * are kept in `_largeSymbols` and need this class to show their wins, unlike the ones from the
 * generators in `_middleReels`. `Deactivate` undoes all this when the base reels return.
 */
#include "game/features/large_symbols/LargeSymbolSwapFeature.h"

#include "engine/object/Described.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/BufferGenerators.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LargeSymbolSwapFeature, Component);

static const FeatureMappingAttribute<LargeSymbolSwapFeatureConfig, LargeSymbolSwapFeature>
    largeSymbolSwapMapping;

static void SetSeen(const Symbol& symbol, bool isSeen) {
    if (auto* presentation = symbol.SymbolPresentation()) presentation->EnableRenderers(isSeen);
}

void LargeSymbolSwapFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                        std::shared_ptr<BaseMachineConfig> config) {
    RequireReelsToFollowStrips(slotGame);
    _slotGame = &slotGame;
    // The cast is not checked, so the config must really be a `LargeSymbolSwapFeatureConfig`.
    _config = std::static_pointer_cast<LargeSymbolSwapFeatureConfig>(config);
    _freeSpins.Follow(slotGame);
    _freeSpins.Started.Add(this, [this] { _freeSpins->HasAnticipation = false; });
    _freeSpins.StateEntered.Add(this, [this](FreeSpinStates state) {
        // The locks are set again on entering the intro: closed if the feature is active, open if
        // not.
        if (state == FreeSpinStates::Intro) ToggleLockedReels(IsActive());
    });
    _freeSpins.BaseReelsReturn.Add(this, [this] {
        if (IsActive()) Deactivate();
    });
    slotGame.ReelManager()->ReelsStarted.Add(this, &LargeSymbolSwapFeature::HandleReelsStarted);
    slotGame.ReelManager()->ReelsStopped.Add(this, [this](const auto&) { Execute(); });
    slotGame.PaylineManager()->SinglePaylineCycled.Add(
        this, [this](const auto&) { ActivateLargeSymbolAwarding(); });
}

// ---- Activation ----

void LargeSymbolSwapFeature::Activate() {
    // Without a message, or when already active, nothing is set up, so reels are not covered
    // twice. The locks are still brought up to date.
    if (!IsActive() && Message)
        for (const std::uint32_t index : Message->reelIndex)
            SetUpMiddleReel(*_slotGame->ReelManager()->GetReel(int(index)), Message->symbolWidth);
    ToggleLockedReels(IsActive());
}

void LargeSymbolSwapFeature::SetUpMiddleReel(IReel& reel, int width) {
    _middleReels.push_back(std::make_shared<LargeSymbolSubstitutionBufferGenerator>(*_slotGame, reel));
    reel.SetBufferGenerator(_middleReels.back());
    // The new generator covers only runs of symbols that it makes itself. The symbols already on
    // the reel get their covers here, one from the top of the window and one from the top of the
    // whole reel.
    CreateLargeSymbol(*reel.VisibleSymbols().front());
    CreateLargeSymbol(*reel.Symbols().front());

    const IReelManager& reels = *_slotGame->ReelManager();
    // Reel 2 with width 3 gives the reels 1 to 3. Reel 0 would begin at -1, so the loop is limited
    // to the reels 0 and 1.
    const int first = int(reel.Index()) - width / 2;
    for (int index = std::max(first, 0); index < std::min(first + width, reels.ReelCount()); ++index) {
        IReel& hidden = *reels.GetReel(index);
        _hiddenReels.emplace_back(&hidden);
        // Symbols that come in later must be hidden too. The middle reel is among these reels, so
        // its new generator has to be in place before this listener is added.
        hidden.BufferGenerator()->BufferGenerated.Add(this, [](Symbol* symbol) { SetSeen(*symbol, false); });
        for (const auto& symbol : hidden.Symbols()) SetSeen(*symbol, false);
    }
}

void LargeSymbolSwapFeature::CreateLargeSymbol(Symbol& anchor) {
    IReel& reel = *anchor.ParentReel();
    // The name on the strip counts, so "A" gets the cover "A_Large".
    Symbol& large = *_slotGame->SymbolPool().GetSymbol(anchor.ReelStripName() + "_Large");
    large.SetParentReel(&reel);
    large.Host().SetParent(&anchor.Host(), Engine::Reparent::KeepLocalPlace);
    // The cover is centered below its anchor: with 3 rows, 3 / 2 gives one row down.
    large.Host().SetPosition({0, -reel.LayoutConfig()->SymbolHeight() * float(reel.SymbolHeight() / 2)});
    large.Host().SetActive(true);
    anchor.OffReelSymbol.Add(this, &LargeSymbolSwapFeature::OnSymbolOffscreen);
    _largeSymbols.push_back({&anchor, &large});
}

void LargeSymbolSwapFeature::ToggleLockedReels(bool locked) {
    const IReelManager& reels = *_slotGame->ReelManager();
    // Indices outside the machine's reels are skipped.
    for (const int index : _config->LockedReelIndices())
        if (index >= 0 && index < reels.ReelCount()) reels.GetReel(index)->SetIsLocked(locked);
}

// ---- Wins. Large symbols that a generator has made show their wins by themselves ----

void LargeSymbolSwapFeature::Execute() {
    // A cover is not a symbol of the reel's own rows, so it takes over the row at which its anchor
    // has stopped.
    for (const auto& [anchor, large] : _largeSymbols) large->SetReelWindowIndex(anchor->ReelWindowIndex());
}

// Runs for each payline shown in the cycle. A cover that the line does not cross is set to
// inactive, which also ends its win from the line before.
void LargeSymbolSwapFeature::ActivateLargeSymbolAwarding() {
    for (const auto& [anchor, large] : _largeSymbols) {
        const bool isCrossed =
            _slotGame->PaylineManager()
                ->CanPlayAwardingAnimationForLargeSymbol(large->ParentReel()->Index(), {large.Get()},
                                                         _config->SymbolWidth(), _config->SymbolHeight())
                .has_value();
        isCrossed ? large->InvokeActiveAwarding() : large->InvokeInactiveAwarding();
    }
}

void LargeSymbolSwapFeature::HandleReelsStarted() {
    // Resets the large symbols of the generators, so that no win animation goes on while they
    // scroll.
    for (const auto& generator : _middleReels)
        for (Symbol* large : generator->LargeSymbols()) large->InvokeResetting();
}

// The hidden symbols are animated when they win, which would also move the large symbol attached to them.
void LargeSymbolSwapFeature::OnLateFrame() {
    for (const auto& generator : _middleReels)
        for (const auto& symbol : generator->Reel().Symbols()) {
            symbol->Host().SetScale({1, 1});
            symbol->Host().SetTurn(0);
        }
}

// ---- Deactivation ----

void LargeSymbolSwapFeature::OnSymbolOffscreen(Symbol* anchor) {
    anchor->OffReelSymbol.RemoveListenersOf(this);
    const auto cover =
        std::ranges::find(_largeSymbols, anchor, [](const Cover& each) { return each.anchor.Get(); });
    if (cover == _largeSymbols.end()) return;
    // Detached from the anchor before pooling, because the anchor lives on without it.
    cover->large->Host().SetParent(&cover->large->ParentReel()->Host(), Engine::Reparent::KeepLocalPlace);
    _slotGame->SymbolPool().ReleaseSymbol(cover->large);
    _largeSymbols.erase(cover);
}

// Each pass of the loop erases one cover, so it ends. The covers go first, while their anchors are
// still on the reels.
void LargeSymbolSwapFeature::Deactivate() {
    while (!_largeSymbols.empty()) OnSymbolOffscreen(_largeSymbols.back().anchor);
    for (const auto& generator : std::exchange(_middleReels, {})) {
        // `Reset` must come before the generator is replaced, since the generator alone knows its
        // large symbols.
        generator->Reset();
        IReel& reel = generator->Reel();
        reel.SetBufferGenerator(std::make_shared<ReelStripBufferGenerator>(*_slotGame, reel));
    }
    for (const auto& reel : std::exchange(_hiddenReels, {})) {
        // The middle reels have a new generator by now, to which no listener was added. The other
        // reels still have theirs, and would go on hiding new symbols without this.
        reel->BufferGenerator()->BufferGenerated.RemoveListenersOf(this);
        for (const auto& symbol : reel->Symbols()) SetSeen(*symbol, true);
    }
    ToggleLockedReels(false);
}

}  // namespace Slots
