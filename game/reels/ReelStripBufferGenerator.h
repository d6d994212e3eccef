#pragma once

#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/symbols/SymbolMapCollection.h"

namespace Slots {

class IReelManagerOwner;

// Brings the symbols as the reel's strip has them, or what is to be shown in their place.
class ReelStripBufferGenerator : public IReelBufferGenerator {
public:
    ReelStripBufferGenerator(IReelManagerOwner& owner, IReel& reel, std::vector<SymbolMap> argSymbolMap = {});

    IReel& Reel() const override { return _reel; }
    Symbol* GenerateBuffer() override;
    Engine::Vector InstantiateOffset() const override { return _instantiateOffset; }
    Symbol* GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) override;

    void SetSymbolReplacements(SymbolReplacements symbolReplacements) override;
    bool SymbolReplacementsWillReplace() const override { return _replaces; }
    void SetSymbolReplacementsWillReplace(bool replace) override { _replaces = replace; }
    void CleanUp() override { _symbolReplacements = {}; }
    void ReelStripChanged(const std::vector<std::string>&) override {}
    const std::vector<SymbolMap>& SymbolMaps() const { return _symbolMap; }
    void OverideSymbolMap(std::vector<SymbolMap> argSymbolMaps) { _symbolMap = std::move(argSymbolMaps); }

    // For a name of the strip: the symbol itself, from the pool, and the name that it is shown under.
    virtual Symbol* GetSymbol(const std::string& symbolName);
    virtual std::string GetActualSymbolName(const std::string& symbolName);

protected:
    // For those who choose their symbols in another way.
    const std::string& NameOnStrip() const;              // at the reel's place on it
    void LetEnter(Symbol& symbol);                       // as `GenerateBuffer` does, but nobody is told
    void Place(Symbol& symbol) const;                    // only shows it on the reel
    const std::string* ReplacementOfLandingRow() const;  // none: nullptr

    IReelManagerOwner& _owner;
    std::vector<SymbolMap> _symbolMap;

private:
    IReel& _reel;
    SymbolReplacements _symbolReplacements;
    Engine::Vector _instantiateOffset;
    bool _replaces = true;
};

// Brings one symbol again and again, whatever the strip has.
class SymbolOverrideBufferGenerator : public ReelStripBufferGenerator {
public:
    SymbolOverrideBufferGenerator(IReelManagerOwner& owner, std::string symbolName, IReel& reel)
        : ReelStripBufferGenerator(owner, reel), SymbolName(std::move(symbolName)) {}

    const std::string SymbolName;
    Symbol* GetSymbol(const std::string& symbolName) override;
};

}  // namespace Slots
