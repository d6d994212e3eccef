#pragma once

#include <map>

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

// Lays one large symbol, "NAME_Large", over each run of equal symbols that is as long as the reel is high.
// The reel's layout says which symbols run. The small ones stay on the reel, hidden; the large one hangs from
// the uppermost of them, its anchor, and plays their wins.
class LargeSymbolSubstitutionBufferGenerator : public ReelStripBufferGenerator {
public:
    // With a symbol map, its first entry names the large symbol.
    LargeSymbolSubstitutionBufferGenerator(IReelManagerOwner& owner, IReel& reel,
                                           std::vector<SymbolMap> symbolMap = {});

    Symbol* GenerateBuffer() override;
    Symbol* GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) override;
    Symbol* GetSymbol(const std::string& symbolName) override { return GetSymbol(symbolName, false); }
    virtual Symbol* GetSymbol(const std::string& symbolName, bool isLargeSymbol);
    void Reset();  // the large symbols go to the pool, and the small ones show again

    bool MakesLargeSymbols() const override { return true; }
    std::int32_t LargeSymbolCounter() const override { return std::int32_t(_smallSymbolsToHide.size()); }
    bool IsBufferMidLargeSymbol() const { return !_smallSymbolsToHide.empty(); }
    bool LargeSymbolCreatedThisFrame() const { return _largeSymbolCreated; }  // with the latest symbol
    std::vector<Symbol*> LargeSymbols() const;                                // the lowest first
    std::map<const Symbol*, Symbol*> HiddenSymbolsToLargeSymbols() const;

    // ---- For wilds that take the place of a large symbol ----

    Symbol* GenerateSymbol(const std::string& symbolName);  // above the reel, and part of no run
    void ReplaceReelTallSymbolWithExpandedWild();  // the first plays no wins, and stays until `Reset`
    void ReplaceReelTallSymbolWithExpandedDozuzozuvWild();  // it plays no wins, and leaves with its run

private:
    struct Stack {
        std::vector<Engine::Ref<Symbol>> small;  // the anchor last
        Engine::Ref<Symbol> large;
    };

    void AddToRun(Symbol& symbol);
    void CancelRun();
    void CompleteRun();
    void Release(const Stack& stack);
    void StopAwarding(const Stack& stack);
    void OnSymbolOffscreen(Symbol* anchor);
    void OnSymbolActiveAwarding(Symbol* small);
    void HandleReelsStarted();

    std::vector<Engine::Ref<Symbol>> _smallSymbolsToHide;  // the run that is coming in
    std::vector<Stack> _stacks;                            // the oldest first
    bool _largeSymbolCreated = false;
};

}  // namespace Slots
