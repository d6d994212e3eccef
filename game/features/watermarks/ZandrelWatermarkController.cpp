/*
 * Chooses random cells for watermarks before the reels land and collects the marks from the same
 * cells afterwards. `GenerateRandomSymbols` stores the cells and sets one observer on the reel of
 * each, which makes the matching landing symbol show its mark. `Collect` walks through the stored
 * cells, so it needs the same list of machines in the same order, and symbols that have already
 * landed. Each mark plays its animation, and a line flies from it to the tracker if there is a
 * line pool.
 */
#include "game/features/watermarks/ZandrelWatermarkController.h"

#include "game/core/collections/Lists.h"
#include "game/features/watermarks/WatermarkReelVisibility.h"
#include "game/features/watermarks/ZandrelCollectionLine.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// ---- Landing ----

ZandrelWatermarkObserver::ZandrelWatermarkObserver(IReel& reel, std::int32_t watermarkReelIndex)
    : _reel(&reel), _watermarkReelIndex(watermarkReelIndex) {
    reel.BufferGenerator()->BufferGenerated.Add(this, &ZandrelWatermarkObserver::HandleBufferGenerated);
}

void ZandrelWatermarkObserver::Reset() {
    if (_reel) _reel->BufferGenerator()->BufferGenerated.RemoveListenersOf(this);
}

void ZandrelWatermarkObserver::HandleBufferGenerated(Symbol* symbol) {
    // The generator reports other symbols too, so only the landing symbol meant for the observed
    // row passes.
    if (!symbol->IsLanding() || symbol->LandingReelIndex() != _watermarkReelIndex) return;
    if (auto* visibility = symbol->GetInChildren<WatermarkReelVisibility>()) visibility->ShowForLandingReel();
    // One observer serves one landing: after its symbol has come, it stops listening.
    Reset();
}

void ZandrelWatermarkController::GenerateRandomSymbols(const SlotGames& activeSlotGames,
                                                       std::uint32_t count) {
    _observers.clear();
    _locations.clear();
    const auto machines = std::int32_t(activeSlotGames.size());
    for (std::int32_t machine = 0; machine < machines; ++machine) {
        const IReelManager& reels = *activeSlotGames[machine]->ReelManager();
        // Each machine leaves out its last reels, one fewer than there are machines. With 5 reels,
        // a single machine uses reels 0 to 4, while three machines use reels 0 to 2 each.
        for (std::int32_t reel = 0; reel <= reels.ReelCount() - machines; ++reel)
            for (std::int32_t row = 0; row < std::int32_t(reels.GetReel(reel)->SymbolHeight()); ++row)
                _locations.push_back({machine, reel, row});
    }
    Shuffle(_locations);
    // Cutting the shuffled list gives distinct cells. The minimum matters when more marks are
    // wanted than there are cells, because `resize` would otherwise append cells with the indices
    // 0, 0, 0.
    _locations.resize(std::min<std::size_t>(count, _locations.size()));
    for (const auto [machine, reel, row] : _locations)
        _observers.push_back(std::make_unique<ZandrelWatermarkObserver>(
            *activeSlotGames[machine]->ReelManager()->GetReel(reel), row));
}

// ---- Collecting ----

Engine::Routine ZandrelWatermarkController::PlayWatermarkCollectionAnimation(
    SlotGames activeSlotGames, Engine::Vector watermarkTrackerPosition) {
    constexpr float kSecondsApart = 0.2f;
    // With lines all marks start together; without them they start one after another.
    return Collect(std::move(activeSlotGames), watermarkTrackerPosition,
                   _collectionLinePool ? 0 : kSecondsApart, {});
}

Engine::Routine ZandrelWatermarkController::Collect(SlotGames activeSlotGames,
                                                    Engine::Vector watermarkTrackerPosition,
                                                    float secondsApart, std::function<void(int)> collected) {
    std::vector<Engine::Ref<ZandrelSymbolWatermark>> watermarks;
    std::vector<Engine::Ref<ZandrelCollectionLine>> lines;
    Engine::RoutineHandle lastFlight;
    for (const auto [machine, reel, row] : _locations) {
        const Symbol& symbol = *activeSlotGames[machine]->ReelManager()->GetReel(reel)->VisibleSymbols()[row];
        const Engine::Ref mark(symbol.GetInChildren<ZandrelSymbolWatermark>());
        if (!mark) continue;
        watermarks.push_back(mark);
        mark->SetRotation(watermarkTrackerPosition);
        // The pause comes before the mark, the first one included: three marks at 0.2 seconds
        // start after 0.2, 0.4 and 0.6 seconds. A single cell does not wait.
        if (secondsApart > 0 && _locations.size() > 1) co_await Engine::Seconds(secondsApart);
        if (_collectionLinePool) {
            ZandrelCollectionLine& line = *lines.emplace_back(&_collectionLinePool->Get());
            line.Host().SetParent(&symbol.Host(), Engine::Reparent::KeepLocalPlace);
            lastFlight = line.Play(GetCollectionLineStartingPoint(symbol, watermarkTrackerPosition),
                                   watermarkTrackerPosition);
        }
        mark->PlayCollectAnimation();
        // The callback gets the number of the mark, counted from 0. Cells without a mark were
        // skipped above and leave no gap.
        SafeInvoke(collected, int(watermarks.size()) - 1);
    }
    // Without lines the mark started last stands for all of them, and the marks are not hidden
    // here.
    if (lines.empty() && !watermarks.empty()) co_await watermarks.back()->WaitUntilCollected();
    if (lines.empty()) co_return;

    // Waiting for the last flight is enough, since the lines are copies of one template and their
    // flight time does not depend on the distance.
    co_await lastFlight;
    for (const auto& mark : watermarks) mark->CleanUp();
    for (const auto& line : lines) {
        line->CleanUp();
        // `true` takes the line off its symbol and puts it back under the pool's own object.
        _collectionLinePool->Return(*line, true);
    }
}

// Returns the point of the symbol's rectangle that is nearest to the tracker.
Engine::Vector ZandrelWatermarkController::GetCollectionLineStartingPoint(
    const Symbol& symbol, Engine::Vector watermarkTrackerPosition) {
    const Engine::Area area = symbol.Host().Area();
    const Engine::Vector one = area.toWorld(area.min), other = area.toWorld(area.max);
    // The corners can change order in world space, and `clamp` needs the smaller bound first. For
    // a symbol from (2, 0) to (4, 2) and a tracker at (3, 9), the line starts at (3, 2).
    return {std::clamp(watermarkTrackerPosition.x, std::min(one.x, other.x), std::max(one.x, other.x)),
            std::clamp(watermarkTrackerPosition.y, std::min(one.y, other.y), std::max(one.y, other.y))};
}

}  // namespace Slots
