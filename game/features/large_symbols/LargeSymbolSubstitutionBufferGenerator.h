#pragma once

#include <map>

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

// Lays one large symbol, "NAME_Large", over each run of equal symbols that is as long as the reel is high.
// The reel's layout lists the names of the symbols for which this is done. The small symbols stay on the
// reel, hidden. The large one is attached to the uppermost of them, its anchor, and shows their wins.
class LargeSymbolSubstitutionBufferGenerator : public ReelStripBufferGenerator {
public:
    // If there is a symbol map, its first entry names the large symbol.
    LargeSymbolSubstitutionBufferGenerator(IReelManagerOwner& owner, IReel& reel,
                                           std::vector<SymbolMap> symbolMap = {});

    Symbol* GenerateBuffer() override;
    Symbol* GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) override;
    Symbol* GetSymbol(const std::string& symbolName) override { return GetSymbol(symbolName, false); }
    virtual Symbol* GetSymbol(const std::string& symbolName, bool isLargeSymbol);
    void Reset();  // releases the large symbols, and shows the small ones again

    bool MakesLargeSymbols() const override { return true; }
    std::int32_t LargeSymbolCounter() const override { return std::int32_t(_smallSymbolsToHide.size()); }
    bool IsBufferMidLargeSymbol() const { return !_smallSymbolsToHide.empty(); }
    // Returns whether the latest symbol has completed a run.
    bool LargeSymbolCreatedThisFrame() const { return _largeSymbolCreated; }
    std::vector<Symbol*> LargeSymbols() const;  // from the lowest to the highest
    std::map<const Symbol*, Symbol*> HiddenSymbolsToLargeSymbols() const;

    // ---- For wilds that take the place of a large symbol ----

    Symbol* GenerateSymbol(const std::string& symbolName);  // above the reel, and not part of a run
    // The oldest large symbol shows no more wins, and stays until `Reset`.
    void ReplaceReelTallSymbolWithExpandedWild();
    // The oldest large symbol shows no more wins, and leaves the reel with its run.
    void ReplaceReelTallSymbolWithExpandedDozuzozuvWild();

private:
    struct Stack {
        std::vector<Engine::Ref<Symbol>> small;  // the anchor is the last one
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

    std::vector<Engine::Ref<Symbol>> _smallSymbolsToHide;  // the run that is still incomplete
    std::vector<Stack> _stacks;                            // from the oldest to the newest
    bool _largeSymbolCreated = false;
};

}  // namespace Slots
