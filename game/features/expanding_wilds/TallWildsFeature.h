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

// Of names by reel: the first stands for those that are missing, and "WILD" for all.
std::string TallWildNameOf(const std::vector<std::string>& names, std::uint32_t reelIndex);

// What features share that lay one wild over whole reels. The symbols beneath keep their names and places,
// hidden; the wild plays their wins, and scrolls away with them. On a locked reel it stays until the free
// spins end.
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
    static LargeSymbolSubstitutionBufferGenerator* GeneratorOf(const IReel& reel);  // or none

    // A wild from the pool takes on these reels, and stands on the middle one. Then it grows, and is
    // finished.
    void Load(Symbol& wild, const std::vector<int>& reels);
    void TakePlaceOfStack(Symbol& wild);  // of the large symbol in the window of its reel, if there is one
    void FinishExpanding(Symbol& wild);
    bool IsExpanding() const;

    void TriggeredSlotGameEvent(SlotGameEventType type) const;
    void PlayNudgeSound(const std::string& theme) const;  // it rises with each wild

    virtual void HandleReelsStarted();
    virtual void FreeSpinStateEntered(FreeSpinStates state);
    virtual void HandleBonusEnded();

    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;

private:
    struct LoadedWild {
        Engine::Ref<Symbol> wild;
        std::vector<int> reels;
        std::vector<Engine::Ref<Symbol>> awardingSymbols{};  // those in its cells
        std::vector<Engine::Ref<Symbol>> symbolsToUnHide{};
        Engine::Ref<Symbol> carrier{};  // once its reel has started
        bool isExpanding = true;
    };

    LoadedWild& Loaded(const Symbol& wild);
    void DisableMeshRenderer(LoadedWild& loaded, Symbol& symbol);
    void StopAwarding(LoadedWild& loaded);
    void AttachExpandedWildToReelSymbol(LoadedWild& loaded);
    void OnWildOffscreen(Symbol* carrier);
    void Release(LoadedWild& loaded);
    void ClearAllLoadedSymbols();

    bool _isActive = false;
    std::vector<LoadedWild> _loadedSymbols;
};

}  // namespace Slots
