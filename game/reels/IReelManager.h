#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "game/reels/IReel.h"

namespace Slots {

class IReelManagerOwner;
class ReelConfig;
class ReelWindowConfig;
enum class SymbolEvaluationType;
namespace SpinModel {
struct ReelWindowReplacementResult;
struct WeightedReelSet;
}  // namespace SpinModel

// The names of the symbols on each reel, from left to right, and from top to bottom. An empty row has the
// name "".
using ReelWindow = std::vector<std::vector<std::string>>;

// All reels of a machine. Starts them one after another, lets them land on the stops that the spin service
// has chosen, and reports when they are at rest.
class IReelManager {
public:
    virtual ~IReelManager() = default;

    virtual Engine::SceneObject& Host() const = 0;

    // ---- A spin, in the order of its steps ----

    // Each reel starts `startDelay` seconds after the previous one, and lands `staggerDelay` seconds after
    // it.
    virtual void SpinReels(float startDelay, float staggerDelay) = 0;
    virtual bool Spinning() const = 0;      // until all reels are at rest
    Engine::Event<> ReelsStarted;           // the first reel is about to start
    Engine::Event<IReel*> ReelSpinStarted;  // this reel scrolls

    // `reelStops` has one stop for each reel. `serverCallTime` is how many seconds the request has taken.
    virtual void AllowedToFinish(const std::vector<std::int32_t>& reelStops, float serverCallTime) = 0;
    Engine::Event<> ReelsAllowedToStop;  // the reels know their stops
    Engine::Event<> ReelsReadyToStop;    // all reels could stop now; not raised in a spin with a locked reel
    virtual void StopReels() = 0;        // the player wants the reels to stop as soon as possible

    Engine::Event<IReel*> ReelPostSpin;  // this reel has its result in the window
    Engine::Event<IReel*> ReelBounce;    // raised a moment later, when the reel begins to bounce
    Engine::Event<IReel*> ReelStopped;   // this reel is at rest
    // Raised when all reels are at rest. The window includes the waiting rows.
    Engine::Event<const ReelWindow&> ReelsStopped;

    // ---- Symbols ----

    virtual const std::shared_ptr<SpinModel::WeightedReelSet>& CurrentReelSet() const = 0;
    // Sets the strips for the next spin, which start at their beginning or at a random position. The symbols
    // on the reels do not change. After the spin the first reel set returns.
    virtual void ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSetData,
                              bool applyRandomLocation) = 0;

    ReelWindow GetReelWindow() const;  // includes the waiting rows, as `ApplyReelWindow` needs them
    ReelWindow GetVisibleReelWindow() const;
    // Returns what these stops would show, with the symbols that replace those of the result, or nullopt if
    // their number is not that of the reels.
    std::optional<ReelWindow> GetReelWindowFromStops(const std::vector<std::uint32_t>& stops) const;
    virtual void ApplyReelWindow(const ReelWindow& reelWindow,
                                 const std::vector<std::uint32_t>& argReelstripLocations);
    Engine::Event<> ReelWindowApplied;

    // Sets the symbols that replace those of the coming result, by reel. Only the first entry of the list is
    // used.
    void SetReelWindowSymbolReplacements(
        const std::vector<std::shared_ptr<SpinModel::ReelWindowReplacementResult>>& replacements);
    void SetReelWindowSymbolReplacement(const SpinModel::ReelWindowReplacementResult& replacement);

    std::vector<Symbol*> GetVisibleSymbols() const;
    // `SymbolEvaluationType::None` returns all symbols.
    std::vector<Symbol*> GetVisibleSymbols(SymbolEvaluationType symbolEvaluationType) const;
    std::vector<Symbol*> GetVisibleSymbols(std::string_view symbolName) const;
    virtual void ResetSymbolPresentation() = 0;  // removes all signs of a win
    virtual bool AllReelsMatch() const = 0;      // whether a line of the current result includes all reels

    // ---- The reels ----

    virtual const std::vector<Engine::Ref<IReel>>& Children() const = 0;
    std::int32_t ReelCount() const { return std::int32_t(Children().size()); }
    IReel* GetReel(std::int32_t index) const;              // by its position in the list
    IReel* GetReelByIndex(std::uint32_t reelIndex) const;  // by the index of the reel itself; may be null

    void LockReels(const std::vector<std::uint32_t>& reelIndicies);
    void UnlockAllReels();
    std::int32_t LockedReelsCount() const;

    // Returns whether every reel is in this state, or in one of these states.
    bool AreReelStatesMatching(ReelStates reelState) const;
    bool AreReelStatesMatching(const std::vector<ReelStates>& reelStates) const;

    // Returns how many cells of a large symbol have come in on this reel so far, or 0 if none is incomplete.
    std::int32_t SymbolCountForLargeSymbol(std::int32_t argReelIndex) const;

    // ---- Motion ----

    virtual const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const = 0;
    virtual void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) = 0;
    void SetReelsToIgnoreMinSpinTime(bool argIgnoreMinTime);
    void ResetReelMotions();

    // ---- For classes that build the machine ----

    virtual void Initialize(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                            std::shared_ptr<Slots::ReelConfig> reelConfig,
                            std::shared_ptr<Slots::ReelWindowConfig> reelWindowConfig) = 0;
    virtual void AddReel(IReel* child) = 0;
    virtual void RemoveChild(IReel* child) = 0;
};

}  // namespace Slots
