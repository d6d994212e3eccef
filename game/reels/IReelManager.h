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

// The symbol names of each reel, from the left; those of a reel from the top. An empty row has "".
using ReelWindow = std::vector<std::vector<std::string>>;

// All reels of a machine. It starts them one after another, lets them land on the stops that the spin service
// has decided, and tells when they are at rest.
class IReelManager {
public:
    virtual ~IReelManager() = default;

    virtual Engine::SceneObject& Host() const = 0;

    // ---- A spin, in the order in which it goes ----

    // Each reel starts `startDelay` seconds after the one before it, and lands `staggerDelay` later.
    virtual void SpinReels(float startDelay, float staggerDelay) = 0;
    virtual bool Spinning() const = 0;      // until all of them are at rest
    Engine::Event<> ReelsStarted;           // the first is about to
    Engine::Event<IReel*> ReelSpinStarted;  // one scrolls

    // One stop for each reel. The request has taken so many seconds.
    virtual void AllowedToFinish(const std::vector<std::int32_t>& reelStops, float serverCallTime) = 0;
    Engine::Event<> ReelsAllowedToStop;  // they know their stops
    Engine::Event<> ReelsReadyToStop;    // all of them could; not in a spin with a locked reel
    virtual void StopReels() = 0;        // the player's wish: as soon as they may

    Engine::Event<IReel*> ReelPostSpin;             // one has its result in the window
    Engine::Event<IReel*> ReelBounce;               // the same, a moment later: it lands
    Engine::Event<IReel*> ReelStopped;              // one is at rest
    Engine::Event<const ReelWindow&> ReelsStopped;  // all are; with the rows above and below the window

    // ---- What is on the reels ----

    virtual const std::shared_ptr<SpinModel::WeightedReelSet>& CurrentReelSet() const = 0;
    // The strips of the next spin, from their beginning or from anywhere; after it, the first set comes back.
    // The symbols on the reels stay.
    virtual void ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSetData,
                              bool applyRandomLocation) = 0;

    ReelWindow GetReelWindow() const;  // with the rows above and below, as `ApplyReelWindow` takes it
    ReelWindow GetVisibleReelWindow() const;
    // What would be seen at these stops; none if there is not one for each reel.
    std::optional<ReelWindow> GetReelWindowFromStops(const std::vector<std::uint32_t>& stops) const;
    virtual void ApplyReelWindow(const ReelWindow& reelWindow,
                                 const std::vector<std::uint32_t>& argReelstripLocations);
    Engine::Event<> ReelWindowApplied;

    // Of the coming result: by reel, what is shown in place of its symbols. Only the first one counts.
    void SetReelWindowSymbolReplacements(
        const std::vector<std::shared_ptr<SpinModel::ReelWindowReplacementResult>>& replacements);
    void SetReelWindowSymbolReplacement(const SpinModel::ReelWindowReplacementResult& replacement);

    std::vector<Symbol*> GetVisibleSymbols() const;
    std::vector<Symbol*> GetVisibleSymbols(SymbolEvaluationType symbolEvaluationType) const;  // `None`: all
    std::vector<Symbol*> GetVisibleSymbols(std::string_view symbolName) const;
    virtual void ResetSymbolPresentation() = 0;  // they look as if nothing had been won
    virtual bool AllReelsMatch() const = 0;      // a line of the result in play goes over all reels

    // ---- The reels ----

    virtual const std::vector<Engine::Ref<IReel>>& Children() const = 0;
    std::int32_t ReelCount() const { return std::int32_t(Children().size()); }
    IReel* GetReel(std::int32_t index) const;              // by its place in the list
    IReel* GetReelByIndex(std::uint32_t reelIndex) const;  // by its own index; or none

    void LockReels(const std::vector<std::uint32_t>& reelIndicies);
    void UnlockAllReels();
    std::int32_t LockedReelsCount() const;

    // Whether each reel is in this state, or in one of these.
    bool AreReelStatesMatching(ReelStates reelState) const;
    bool AreReelStatesMatching(const std::vector<ReelStates>& reelStates) const;

    // A large symbol that comes in has so many cells on this reel by now; whole or none: 0.
    std::int32_t SymbolCountForLargeSymbol(std::int32_t argReelIndex) const;

    // ---- How they move ----

    virtual const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const = 0;
    virtual void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) = 0;
    void SetReelsToIgnoreMinSpinTime(bool argIgnoreMinTime);
    void ResetReelMotions();

    // ---- For those who build the machine ----

    virtual void Initialize(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                            std::shared_ptr<Slots::ReelConfig> reelConfig,
                            std::shared_ptr<Slots::ReelWindowConfig> reelWindowConfig) = 0;
    virtual void AddReel(IReel* child) = 0;
    virtual void RemoveChild(IReel* child) = 0;
};

}  // namespace Slots
