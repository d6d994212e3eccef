/*
 * Keeps copies of a landing symbol in their cells for the length of the free spins. A generated
 * symbol that will land in the window gets a listener, its landing creates the copy, and the stop
 * of the reels covers the cells again and starts the reveal. The list of locks and one counter of
 * running animations are shared by all these steps. The counter decides when the bonus is held and
 * released, so each animation that raises it has to lower it once through its completion event.
 */
#include <charconv>

#include "engine/object/Described.h"
#include "game/features/locking_symbols/LockingSymbolFeatureConfig.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

DESCRIBED(LockingSymbolFeatureConfig, BaseMachineConfig);

// In free spins every symbol with a certain name locks where it lands: a copy of it stays in that cell until
// the free spins end, while the reel goes on spinning beneath. When the reels have stopped, the copy hides
// the symbol in its cell, and shows its wins.
class LockingSymbolFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _slotGame = &slotGame;
        _config = std::static_pointer_cast<LockingSymbolFeatureConfig>(config);
        _audioController = VovaZuva::AudioController(_config->AudioConfig());

        using Self = LockingSymbolFeature;
        _freeSpins.Follow(slotGame);
        _freeSpins.Started.Add(this, &Self::Activate);
        _freeSpins.BaseReelsReturn.Add(this, &Self::Deactivate);
        IReelManager& reels = *slotGame.ReelManager();
        reels.ReelsStarted.Add(this, &Self::OnReelsStarted);
        reels.ReelsAllowedToStop.Add(this, &Self::ReelManagerOnReelsAllowedToStop);
        // Called before any bonus hears of the stop, so that the bonus can still be held.
        reels.ReelsStopped.Add(this, [this](const auto&) { ReelManagerOnReelsStopped(); });
        // The landing listeners are attached per generated symbol, so the generator of each reel
        // has to be followed from the start.
        for (const auto& reel : reels.Children())
            reel->BufferGenerator()->BufferGenerated.Add(this, &Self::OnBufferGenerated);
    }

    bool IsActive() const override { return _isActive; }
    // Stays inactive if no free spin bonus is in play.
    void Activate() override { _isActive = _freeSpins; }
    void Deactivate() override {
        _isActive = false;
        Reset();
    }

private:
    // A lock belongs to a cell. Its reel, index and copy stay the same, while the hidden symbol is
    // whichever one the reel has in that cell at the time of covering.
    struct Lock {
        Engine::Ref<IReel> reel;
        std::uint32_t index = 0;  // into all symbols of the reel, including those above the window
        Engine::Ref<Symbol> copy;
        Engine::Ref<Symbol> hidden{};  // null while the reel spins
        bool didJustLand = true;       // the reveal animation is still to be played
    };

    // The index counts the symbols above the window too, so a visible row needs the reel's symbol
    // buffer added before it is compared.
    bool IsLocked(const IReel& reel, std::uint32_t index) const {
        return std::ranges::any_of(
            _locks, [&](const Lock& lock) { return lock.reel.Get() == &reel && lock.index == index; });
    }

    // The listeners are removed before the copies go back to the pool, so a copy that is used
    // again elsewhere does not report to this feature. The hidden symbols reappear first, because
    // the links to their copies must end as well.
    void Reset() {
        for (Lock& lock : _locks) {
            Uncover(lock);
            lock.copy->SymbolPresentation()->LandingComplete.RemoveListenersOf(this);
            lock.copy->SymbolPresentation()->RevealingSymbolComplete.RemoveListenersOf(this);
            _slotGame->SymbolPool().ReleaseSymbol(lock.copy);
        }
        _locks.clear();
        _currentReelWindowReplacementResult = {};
        _countAnimatingLockedSymbols = 0;
    }

    // ---- While the reels spin ----

    void OnReelsStarted() {
        _haveReelsStopped = false;
        countSymbolsLockedThisSpin = 0;
        // The reel's own symbols must be visible again while it spins, and the next stop may bring
        // a different one into the cell.
        for (Lock& lock : _locks) Uncover(lock);
    }

    // Replacements in cells without a lock stay for all following spins.
    void ReelManagerOnReelsAllowedToStop() {
        const auto spin = _isActive ? _freeSpins->CurrentSpin() : nullptr;
        if (!spin || !SpinModel::HasAny(spin->ReelWindowReplacementResults)) return;
        const auto& first = spin->ReelWindowReplacementResults->front();
        if (!first || !first->Replacements) return;

        IReelManager& reels = *_slotGame->ReelManager();
        auto& kept = _currentReelWindowReplacementResult.Replacements;
        // One empty map is made for each reel, so that the loop below can write to any reel it
        // reaches.
        if (!kept) kept.emplace(reels.Children().size(), RecordMap<SpinModel::Text>());
        bool hasNew = false;
        for (std::size_t at = 0; at < std::min(kept->size(), first->Replacements->size()); ++at) {
            if (!(*first->Replacements)[at]) continue;
            const IReel& reel = *reels.Children()[at];
            for (const auto& [key, name] : *(*first->Replacements)[at]) {
                std::uint32_t row = 0;
                const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), row);
                // Skips keys that are not plain row numbers, such as an empty one or "1a", and
                // cells that already hold a lock. With a symbol buffer of 2, key "1" is checked as
                // index 3.
                if (error != std::errc() || *end || IsLocked(reel, row + reel.SymbolBuffer())) continue;
                (*(*kept)[at])[std::to_string(row)] = name;
                hasNew = true;
            }
        }
        if (hasNew) reels.SetReelWindowSymbolReplacement(_currentReelWindowReplacementResult);
    }

    // A missing landing index becomes -1 and is rejected like a row outside the window. With a
    // symbol height of 3, rows 0 to 2 are accepted.
    void OnBufferGenerated(Symbol* symbol) {
        if (!_isActive || !symbol->IsLanding() || symbol->ReelStripName() != _config->LockingSymbolName())
            return;
        const std::int32_t row = symbol->LandingReelIndex().value_or(-1);
        if (row >= 0 && row < std::int32_t(symbol->ParentReel()->SymbolHeight()))
            symbol->LandingSymbol.Add(this, &LockingSymbolFeature::OnSymbolLanded);
    }

    // ---- While the reels land ----

    void OnSymbolLanded(Symbol* symbol) {
        // One registration serves one landing. The symbol is registered again if it is generated
        // for another.
        symbol->LandingSymbol.RemoveListenersOf(this);
        if (!_isActive || IsLocked(*symbol->ParentReel(), symbol->ReelWindowIndex())) return;
        PaylineSymbolPresentation& copy =
            *CreateSymbol(*symbol->ParentReel(), symbol->ReelWindowIndex()).SymbolPresentation();
        _audioController.PlayWildsLand(++countSymbolsLockedThisSpin);
        // A copy without a landing animation is locked as well but not counted, since the counter
        // is lowered only when an animation completes.
        if (!copy.LandingSymbolMachineBehaviour()) return;
        ++_countAnimatingLockedSymbols;
        copy.HandleBouncing();
        copy.LandingComplete.Add(this, [this, &copy] { OnLockingSymbolLandingComplete(copy); });
    }

    // The copy is taken from the pool under the configured name plus "_Bonus" and covers its cell
    // at once. It is a child of the reel manager instead of the reel, and goes back to the pool in
    // Reset.
    Symbol& CreateSymbol(IReel& reel, std::uint32_t symbolIndex) {
        const std::string name = _config->LockingSymbolName() + "_Bonus";
        Symbol& copy = *_slotGame->SymbolPool().GetSymbol(name);
        if (!copy.SymbolPresentation())
            throw std::runtime_error("the machine cannot present the symbol " + name);
        copy.Host().SetParent(&_slotGame->ReelManager()->Host(), Engine::Reparent::KeepLocalPlace);
        copy.SetParentReel(&reel);
        copy.Host().SetActive(true);
        Cover(_locks.emplace_back(Lock{&reel, symbolIndex, &copy}));
        return copy;
    }

    // Uncovering first makes repeated calls harmless: a new copy is covered when it lands and
    // again when the reels stop, without doubled listeners. The listeners are registered in the
    // name of the copy, which is how Uncover finds them.
    static void Cover(Lock& lock) {
        Uncover(lock);
        Symbol& hidden = *(lock.hidden = lock.reel->Symbols()[lock.index]);
        lock.copy->Host().SetWorldPosition(hidden.Host().WorldPosition());
        hidden.Host().SetActive(false);
        hidden.ActiveAwarding.Add(lock.copy.Get(), &Symbol::InvokeActiveAwarding);
        hidden.InactiveAwarding.Add(lock.copy.Get(), &Symbol::InvokeInactiveAwarding);
        hidden.Resetting.Add(lock.copy.Get(), &Symbol::InvokeResetting);
    }
    static void Uncover(Lock& lock) {
        // Clearing the reference first turns a second call into a no-op.
        const Engine::Ref<Symbol> hidden = std::exchange(lock.hidden, nullptr);
        if (!hidden) return;
        for (Engine::Event<>* event :
             {&hidden->ActiveAwarding, &hidden->InactiveAwarding, &hidden->Resetting})
            event->RemoveListenersOf(lock.copy.Get());
        hidden->Host().SetActive(true);
    }

    // ---- After the reels have stopped ----

    // The bonus waits for new copies to land, and then for their reveal.
    void ReelManagerOnReelsStopped() {
        if (!_isActive) return;
        for (Lock& lock : _locks) Cover(lock);
        _haveReelsStopped = true;
        // If copies are still landing, this does nothing yet and the last landing starts the
        // reveal. The bonus is held only if a landing or a reveal is running at this point.
        TriggerFirstTimeSymbolLockReveal();
        if (_countAnimatingLockedSymbols > 0) _freeSpins.Hold();
    }

    // For two copies still landing at the stop, the counter goes from 2 to 1 to 0, and the reveal
    // then raises it to 2 again. The bonus is therefore not released here but after the second
    // reveal. Without a reveal the counter stays at 0 and the bonus goes on at once.
    void OnLockingSymbolLandingComplete(PaylineSymbolPresentation& copy) {
        copy.LandingComplete.RemoveListenersOf(this);
        --_countAnimatingLockedSymbols;
        if (!_haveReelsStopped) return;
        TriggerFirstTimeSymbolLockReveal();
        if (_countAnimatingLockedSymbols == 0) _freeSpins.Release();
    }

    void TriggerFirstTimeSymbolLockReveal() {
        if (!_config->TriggerLockingSymbolRevealOnReelsStop() || _countAnimatingLockedSymbols > 0) return;
        for (Lock& lock : _locks) {
            PaylineSymbolPresentation& copy = *lock.copy->SymbolPresentation();
            // The flag is cleared before the animation is looked for, so each lock is considered
            // for a reveal just once, even if its copy has none.
            if (!std::exchange(lock.didJustLand, false) || !copy.PaylineSymbolRevealMachineBehaviour())
                continue;
            // The sound is played for the first reveal of a group and not repeated for the others.
            if (_countAnimatingLockedSymbols++ == 0) _audioController.PlayWildsTransform();
            copy.RevealingSymbolComplete.Add(
                this, &LockingSymbolFeature::SymbolPresentationOnRevealingSymbolComplete);
            copy.HandleRevealingSymbol();
        }
    }

    void SymbolPresentationOnRevealingSymbolComplete(Symbol* copy) {
        copy->SymbolPresentation()->RevealingSymbolComplete.RemoveListenersOf(this);
        // Reveals start only after all landings are done, so 0 here means that the last reveal has
        // ended.
        if (--_countAnimatingLockedSymbols == 0) _freeSpins.Release();
    }

    bool _isActive = false, _haveReelsStopped = false;
    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;
    std::shared_ptr<LockingSymbolFeatureConfig> _config;
    VovaZuva::AudioController _audioController;
    std::vector<Lock> _locks;
    SpinModel::ReelWindowReplacementResult _currentReelWindowReplacementResult;  // by visible row
    int countSymbolsLockedThisSpin = 0;
    int _countAnimatingLockedSymbols = 0;  // copies that are landing or being revealed
};
DESCRIBED(LockingSymbolFeature, Engine::Component);

static const FeatureMappingAttribute<LockingSymbolFeatureConfig, LockingSymbolFeature> lockingSymbolMapping;

}  // namespace Slots
