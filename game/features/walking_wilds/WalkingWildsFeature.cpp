/*
 * Walks columns of wilds across the reels by following the states of the free spins, which wait
 * for each step. `SeqIntro` creates the first column, `SeqShift` moves every column while the
 * reels spin, and `SeqSymbolPlacement` puts the wilds into the stopped reels. `_wildStates` holds
 * the reel of each column. `_originalSymbolWindow` holds what landed beneath, so a placement has
 * to save it before the next shift can restore it.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/features/walking_wilds/WalkingWildsBonuses.h"
#include "game/features/walking_wilds/WalkingWildsFeatureReelController.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

class WalkingWildsFeatureConfig : public BaseMachineConfig {
public:
    const auto& WalkingWildsFeatureReelController() const { return *_walkingWildsFeatureReelController; }

private:
    // The pattern for all controllers. `Initialize` copies it for every reel and once more for the
    // column that leaves.
    Engine::Ref<Slots::WalkingWildsFeatureReelController> _walkingWildsFeatureReelController;
    AUTHORED(WalkingWildsFeatureConfig, _walkingWildsFeatureReelController)
};
DESCRIBED(WalkingWildsFeatureConfig, BaseMachineConfig);

// In free spins a column of wilds appears on the last reel, and moves one reel to the left in each spin,
// while the reels are spinning. When they have stopped, the wilds of the column replace the symbols of the
// reel, so that paylines treat them like any other wild.
class WalkingWildsFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _slotGame = &slotGame;
        const auto& original =
            static_cast<WalkingWildsFeatureConfig&>(*config).WalkingWildsFeatureReelController();
        const auto controllerAt = [&](const IReel& reel) {
            auto& controller = Engine::Content::Copy(original, &Host());
            controller.Host().SetWorldPosition(reel.Host().WorldPosition());
            controller.Initialize(slotGame);
            return &controller;
        };
        // The index of a controller is later used as the index of its reel, so the children have
        // to be in the order of `GetReel`.
        for (const IReel* reel : Reels().Children()) _reelControllers.emplace_back(controllerAt(*reel));
        _removeReelController = controllerAt(*Reels().GetReel(0));
        _freeSpins.Follow(slotGame);
        _freeSpins.StateAssigned.Add(this, &WalkingWildsFeature::FreeSpinStateAssigned);
        // With the states gone, the next bonus begins a new walk at its `PostIntro`.
        _freeSpins.Ended.Add(this, [this] {
            _wildStates.reset();
            _isFirstFreeSpin = false;
        });
        Activate();
    }

    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

private:
    struct WildState {
        // Counts down to 0 at the first reel, and is -1 for a moment when the column leaves.
        int IdxReel = 0;
    };

    void FreeSpinStateAssigned(FreeSpinStates state) {
        using enum FreeSpinStates;
        if (state == PostIntro && !_wildStates) StartRoutine(_freeSpins.HoldFor(SeqIntro()));
        // Before the intro has created a column there is nothing to move, place or clear.
        if (!_wildStates) return;
        // The first spin is left out while the column has to stay on the last reel.
        if (state == SpinningAfterResult && !_isFirstFreeSpin) StartRoutine(_freeSpins.HoldFor(SeqShift()));
        if (state == SpinningFinished) StartRoutine(_freeSpins.HoldFor(SeqSymbolPlacement()));
        if (state == Outro) ClearControllers();
    }

    // ---- The walk ----

    // In a `WalkingWildsFreeSpinBonus` the column stays above the last reel during the first spin.
    Engine::Routine SeqIntro() {
        // Saved before anything covers the reel, because a walk without a waiting first spin
        // uncovers it at the next shift.
        _originalSymbolWindow = Reels().GetVisibleReelWindow();
        _isFirstFreeSpin = TakesNewColumns();
        _wildStates.emplace(1, WildState{LastReel()});
        // The symbols under the column are made invisible, so that they do not show through while
        // it appears.
        for (const Symbol* symbol : Reels().GetReel(LastReel())->VisibleSymbols())
            symbol->SymbolPresentation()->EnableRenderers(false);
        PlaySound("wild_free");
        co_await _reelControllers.back()->Create();
        // If the column waits for the first spin, the reels still have to turn, and
        // `SeqSymbolPlacement` places its wilds afterwards.
        if (!_isFirstFreeSpin) Place(_wildStates->front());
    }

    Engine::Routine SeqShift() {
        for (WildState& wild : *_wildStates) {
            // Has to come before the index changes, because the symbols go back to the reel that
            // the column is leaving.
            Uncover(wild);
            // The controller of the new reel shows the arrival: from reel 3 the column goes to the
            // controller of reel 2. From reel 0 the index becomes -1, and the extra controller
            // moves the column out.
            --wild.IdxReel < 0 ? _removeReelController->MoveOut() : _reelControllers[wild.IdxReel]->Shift();
        }
        // Done after the loop, because erasing inside it would invalidate the iteration.
        std::erase_if(*_wildStates, [](const WildState& wild) { return wild.IdxReel < 0; });
        PlaySound("wild_move");
        // Waits at least one frame before it asks. `_removeReelController` is not among those
        // asked, so the routine does not wait for a leaving column.
        do co_await Engine::NextFrame();
        while (std::ranges::any_of(_reelControllers, [](const auto& own) { return own->IsAnimating(); }));
    }

    Engine::Routine SeqSymbolPlacement() {
        // Has to come before `Place`, or the next shift would restore wilds instead of the symbols
        // that landed.
        _originalSymbolWindow = Reels().GetVisibleReelWindow();
        const auto& landed = _originalSymbolWindow.back();
        // A further column starts only if the whole last reel is wild. In the first spin the reel
        // is still covered by the first column, so it does not count.
        if (TakesNewColumns() && !_isFirstFreeSpin &&
            std::ranges::count(landed, "WILD") == std::ssize(landed)) {
            _wildStates->push_back({LastReel()});
            PlaySound("wild_stop");
            co_await _reelControllers.back()->Create();
        }
        for (const WildState& wild : *_wildStates) Place(wild);
        // Cleared only after the test above, so the next spin is the first one to shift the
        // column.
        _isFirstFreeSpin = false;
    }

    // ---- The reels ----

    void Place(WildState wild) const {
        IReel& reel = *Reels().GetReel(wild.IdxReel);
        // Takes the wilds out of the controller, since they now belong to the reel. There has to
        // be one for each visible row, and `at` throws if there are fewer.
        const std::vector<Symbol*> symbols = _reelControllers[wild.IdxReel]->TakeSymbols();
        for (std::uint32_t row = 0; row < reel.SymbolHeight(); ++row) {
            // The visible rows come after the buffer: with a buffer of 1 and three rows, indices 1
            // to 3 are replaced.
            reel.ReplaceSymbol(std::int32_t(reel.SymbolBuffer() + row), symbols.at(row));
            symbols[row]->SymbolPresentation()->HandleReset();
        }
    }

    void Uncover(WildState wild) const {
        IReel& reel = *Reels().GetReel(wild.IdxReel);
        // Covers the same rows as `Place`, with symbols from the pool that match the saved names.
        for (std::uint32_t row = 0; row < reel.SymbolHeight(); ++row)
            reel.ReplaceSymbol(std::int32_t(reel.SymbolBuffer() + row),
                               _slotGame->SymbolPool().GetSymbol(_originalSymbolWindow[wild.IdxReel][row]));
    }

    // If the first free spin could not be played, its column is still there and has to be removed.
    void ClearControllers() const {
        if (!_isFirstFreeSpin) return;
        // These wilds were never placed on a reel, so they go back to the pool directly.
        for (Symbol* symbol : _reelControllers.back()->TakeSymbols())
            _slotGame->SymbolPool().ReleaseSymbol(symbol);
    }

    // The cast gives null for the walk after a paid spin and if there is no bonus, so both count
    // as false.
    bool TakesNewColumns() const { return dynamic_cast<WalkingWildsFreeSpinBonus*>(_freeSpins.Get()); }
    IReelManager& Reels() const { return *_slotGame->ReelManager(); }
    int LastReel() const { return Reels().ReelCount() - 1; }
    void PlaySound(const char* prefix) const {
        AudioManager::Instance()->TriggerThemedOneShot(prefix, _slotGame->MachineName(), "");
    }

    bool _isActive = false;
    Engine::Ref<SlotGame> _slotGame;
    std::vector<Engine::Ref<WalkingWildsFeatureReelController>> _reelControllers;
    // Shows the column that leaves the first reel, while the next one may arrive there.
    Engine::Ref<WalkingWildsFeatureReelController> _removeReelController;
    FreeSpinsInPlay _freeSpins;
    ReelWindow _originalSymbolWindow;  // the symbols that have landed under the columns
    // True from the intro to the end of the first spin, and only in a bonus that takes new
    // columns.
    bool _isFirstFreeSpin = false;
    std::optional<std::vector<WildState>> _wildStates;  // empty outside of a bonus
};
DESCRIBED(WalkingWildsFeature, Engine::Component);

static const FeatureMappingAttribute<WalkingWildsFeatureConfig, WalkingWildsFeature> walkingWildsMapping;

}  // namespace Slots
