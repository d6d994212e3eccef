#pragma once

#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/symbols/SymbolMapCollection.h"

namespace Slots {

class IReelManagerOwner;

// Creates the symbols in the order of the reel's strip, with the replacements that apply to them.
class ReelStripBufferGenerator : public IReelBufferGenerator {
public:
    ReelStripBufferGenerator(IReelManagerOwner& owner, IReel& reel, std::vector<SymbolMap> argSymbolMap = {});

    IReel& Reel() const override { return _reel; }
    Symbol* GenerateBuffer() override;
    Engine::Vector InstantiateOffset() const override { return _instantiateOffset; }
    Symbol* GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) override;

    void SetSymbolReplacements(SymbolReplacements symbolReplacements) override;
    const std::string* ReplacementOf(std::uint32_t row) const override;
    bool SymbolReplacementsWillReplace() const override { return _replaces; }
    void SetSymbolReplacementsWillReplace(bool replace) override { _replaces = replace; }
    void CleanUp() override { _symbolReplacements = {}; }
    void ReelStripChanged(const std::vector<std::string>&) override {}
    const std::vector<SymbolMap>& SymbolMaps() const { return _symbolMap; }
    void OverideSymbolMap(std::vector<SymbolMap> argSymbolMaps) { _symbolMap = std::move(argSymbolMaps); }

    // For a name on the strip: `GetSymbol` returns the symbol from the pool, and `GetActualSymbolName` the
    // name of the symbol that is shown.
    virtual Symbol* GetSymbol(const std::string& symbolName);
    virtual std::string GetActualSymbolName(const std::string& symbolName);

protected:
    // For derived classes that choose symbols in another way.
    const std::string& NameOnStrip() const;              // the name at the reel's position on the strip
    void LetEnter(Symbol& symbol);                       // like `GenerateBuffer`, but without the event
    void Place(Symbol& symbol) const;                    // only makes the symbol visible on the reel
    const std::string* ReplacementOfLandingRow() const;  // may be null

    IReelManagerOwner& _owner;
    std::vector<SymbolMap> _symbolMap;

private:
    IReel& _reel;
    SymbolReplacements _symbolReplacements;
    Engine::Vector _instantiateOffset;
    bool _replaces = true;
};

// Always creates the same symbol, whatever the strip contains.
class SymbolOverrideBufferGenerator : public ReelStripBufferGenerator {
public:
    SymbolOverrideBufferGenerator(IReelManagerOwner& owner, std::string symbolName, IReel& reel)
        : ReelStripBufferGenerator(owner, reel), SymbolName(std::move(symbolName)) {}

    const std::string SymbolName;
    Symbol* GetSymbol(const std::string& symbolName) override;
};

}  // namespace Slots
