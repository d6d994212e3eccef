/*
 * Chooses the object that supplies a reel's symbols. Generators register a maker under a name,
 * usually from static objects, and `BuildReelBufferGenerator` looks up the name in the reel's
 * layout, so a name must be registered before the first reel that uses it is built.
 * `RequireReelsToFollowStrips` later checks the outcome of that choice.
 */
#include "game/reels/BufferGenerators.h"

#include <map>

#include "game/reels/IReelManager.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/ReelStripBufferGenerator.h"
#include "game/reels/ReelWindowConfig.h"

namespace Slots {

static std::map<std::string, BufferGeneratorName::Maker>& GeneratorMakers() {
    // Created on first use, so static objects in other source files can register names no matter
    // which file is initialized first.
    static std::map<std::string, BufferGeneratorName::Maker> makers;
    return makers;
}

BufferGeneratorName::BufferGeneratorName(std::string name, Maker make) {
    // `emplace` keeps an existing entry, so the first maker registered under a name stays.
    GeneratorMakers().emplace(std::move(name), std::move(make));
}

std::shared_ptr<IReelBufferGenerator> BuildReelBufferGenerator(IReelManagerOwner& owner,
                                                               const ReelWindowConfig& reelWindowConfig,
                                                               const ReelLayoutConfig& reelLayoutConfig,
                                                               IReel& reel, std::uint32_t reelIndex) {
    const auto& byReel = reelWindowConfig.SymbolMaps();
    std::vector<SymbolMap> maps;
    // The window may list maps for fewer reels than there are, or leave an entry null. With three
    // entries, the reel with index 3 gets an empty list.
    if (reelIndex < byReel.size() && byReel[reelIndex]) maps = byReel[reelIndex]->SymbolMaps();
    const auto named = GeneratorMakers().find(reelLayoutConfig.BufferGeneratorName());
    if (named != GeneratorMakers().end()) return named->second(owner, reel, std::move(maps));
    return std::make_shared<ReelStripBufferGenerator>(owner, reel, std::move(maps));
}

void RequireReelsToFollowStrips(const IReelManagerOwner& owner) {
    for (const IReel* reel : owner.ReelManager()->Children()) {
        const auto& generator = reel->BufferGenerator();
        // The type must match exactly, so a generator derived from `ReelStripBufferGenerator` is
        // refused too. A reel without a generator also throws, so call this after the generators
        // are built.
        if (!generator || !Engine::IsExactly<ReelStripBufferGenerator>(*generator))
            throw std::runtime_error("something else already brings the symbols of its reels");
    }
}

}  // namespace Slots
