#pragma once

#include <string>
#include <vector>

#include "game/features/expanding_wilds/ExpandingWildsMessage.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class LargeSymbolSubstitutionBufferGenerator;
class Symbol;

// The name for this reel. Missing names are replaced by the first one, and by "WILD" if the list is empty.
std::string TallWildNameOf(const std::vector<std::string>& names, std::uint32_t reelIndex);

// The base of features that lay one wild over whole reels. The symbols under the wild keep their names and
// places, but are hidden. The wild shows their wins, and scrolls away with them. On a locked reel it stays
// until the free spins end.
class TallWildsFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

    bool IsCovered(int reelIndex) const;

protected:
    void Follow(SlotGame& slotGame);

    ExpandingWildsMessage ReelsShowingWild() const;
    bool HasUncoveredReels(const ExpandingWildsMessage& message) const;
    IReel& ReelAt(int index) const;
    static LargeSymbolSubstitutionBufferGenerator* GeneratorOf(const IReel& reel);  // or null

    // Places a wild from the pool on the middle one of these reels. The caller lets it grow, and then calls
    // `FinishExpanding`.
    void Load(Symbol& wild, const std::vector<int>& reels);
    // If there is a large symbol on the wild's reel, the wild takes its position and hides it.
    void TakePlaceOfStack(Symbol& wild);
    void FinishExpanding(Symbol& wild);
    bool IsExpanding() const;

    void TriggeredSlotGameEvent(SlotGameEventType type) const;
    void PlayNudgeSound(const std::string& theme) const;  // the pitch rises with each wild

    virtual void HandleReelsStarted();
    virtual void HandleBonusEnded();

    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;

private:
    struct LoadedWild {
        Engine::Ref<Symbol> wild;
        std::vector<int> reels;
        std::vector<Engine::Ref<Symbol>> awardingSymbols{};  // the symbols in the wild's cells
        std::vector<Engine::Ref<Symbol>> symbolsToUnHide{};
        Engine::Ref<Symbol> carrier{};  // the symbol with which it scrolls away, after its reel has started
        bool isExpanding = true;
    };
    struct PaidWild {
        Engine::Ref<Symbol> wild;
        std::vector<int> reels;
        Engine::Vector position;
    };

    LoadedWild& Loaded(const Symbol& wild);
    void DisableMeshRenderer(LoadedWild& loaded, Symbol& symbol);
    void StopAwarding(LoadedWild& loaded);
    void AttachExpandedWildToReelSymbol(LoadedWild& loaded);
    void OnWildOffscreen(Symbol* carrier);
    void Release(LoadedWild& loaded);
    void ClearAllLoadedSymbols();
    void PutBackWildsOfPaidSpin();

    bool _isActive = false;
    std::vector<LoadedWild> _loadedSymbols;
    std::vector<PaidWild> _wildsOfPaidSpin;  // they return after its free spins
};

}  // namespace Slots
