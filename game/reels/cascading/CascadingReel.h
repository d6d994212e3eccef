#pragma once

#include <set>

#include "game/reels/BaseManager.h"
#include "game/reels/IReel.h"
#include "game/reels/ReelStripLocation.h"

namespace Slots {

class CascadingReelLayoutConfig;
class CascadingReelManager;
class CascadingReelSymbolPlaceholder;

// A column whose symbols fall: out of the window at the start of a spin, into it at the stop, and down into
// the gaps that wins leave. Its children are its cells, from top to bottom. Its position on the strip is that
// of its uppermost symbol.
class CascadingReel : public BaseManager<CascadingReelSymbolPlaceholder>, public IReel {
public:
    using BaseManager::Initialize;
    void Initialize(CascadingReelManager& reelManager, std::uint32_t index,
                    std::vector<std::string> reelStrip, const CascadingReelLayoutConfig& layoutConfig);

    Engine::SceneObject& Host() const override { return Component::Host(); }
    std::uint32_t Index() const override { return _index; }

    // ---- A spin ----
    void SpinStart() override;
    void AllowedToFinish(std::int32_t reelResultIndex, float, float) override;
    void SpinStop() override;
    bool CanStopSpinning() const override { return _upcomingReelStopIndex.has_value(); }
    void ResetReel() override { _currentSpinTime = 0; }
    std::optional<std::int32_t> UpcomingReelStopIndex() const override { return _upcomingReelStopIndex; }
    float CurrentSpinTime() const override { return _currentSpinTime; }
    void SetCurrentSpinTime(float seconds) override { _currentSpinTime = seconds; }

    // ---- A cascade. Locked reels do not take part in it, and the next spin unlocks them ----
    bool IsLocked() const override { return _isLocked; }
    void SetIsLocked(bool locked) override { _isLocked = locked; }
    void DestroySymbols(const std::vector<int>& rowsToDestroy);  // always destroys a large symbol
    void CascadeSymbols();
    // Puts the symbol into all rows. If it covers several reels, `parent` is true for the one that carries
    // it.
    void PlaceBigSymbol(Symbol* symbol, bool parent);

    // ---- Symbols ----
    const std::vector<Engine::Ref<Symbol>>& Symbols() const override { return _symbols; }
    std::uint32_t SymbolHeight() const override { return std::uint32_t(Children().size()); }
    const std::vector<Engine::Vector3>& DefaultSymbolPositions() const override {
        return _defaultSymbolPositions;
    }
    void SetReelWindow(const std::vector<std::string>& reelWindow,
                       std::uint32_t argReelstripLocation) override;  // "" leaves a row empty
    void ResetSymbols(std::uint32_t reelStripPos);                    // shows the strip from this index on
    void ResetSymbolPresentation();

    // ---- Strip ----
    const std::vector<std::string>& ReelStrip() const override { return _reelStrip; }
    void SetReelStrip(std::vector<std::string> reelStrip) override { _reelStrip = std::move(reelStrip); }
    void ApplyReelSet(std::vector<std::string> strip, bool applyRandomLocation);
    Slots::ReelStripLocation& ReelStripLocation() override { return _reelStripLocation; }
    void ResetReelStripLocation(std::uint32_t reelStripLength) override {
        _reelStripLocation = {0, reelStripLength};
    }

    // ---- Running animations ----
    void OnChildAnimationBegun(const CascadingReelSymbolPlaceholder& child);
    void OnChildAnimationCompleted(const CascadingReelSymbolPlaceholder& child);
    bool IsChildrenAnimationInProgess() const { return !animatingChildren.empty(); }

protected:
    virtual void OnChildrenAnimationCompleted();

private:
    Symbol* PeekSymbol(std::size_t offset) const;
    Symbol* TakeNewSymbol();  // creates the symbol above the uppermost one
    std::vector<Engine::Ref<Symbol>> GetCleanSymbolBuffer() const;
    void ReleaseSymbols();

    Engine::Ref<CascadingReelManager> _reelManager;
    std::uint32_t _index = 0;
    std::vector<Engine::Ref<Symbol>> _symbols;
    std::vector<Engine::Vector3> _defaultSymbolPositions;
    std::vector<std::string> _reelStrip;
    Slots::ReelStripLocation _reelStripLocation;
    std::optional<std::int32_t> _upcomingReelStopIndex;
    float _currentSpinTime = 0;
    bool _isLocked = false, _isBigSymbolPlaced = false;
    std::set<const CascadingReelSymbolPlaceholder*> animatingChildren;
};

}  // namespace Slots
