#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/symbols/SymbolMapCollection.h"

// The layout of a reel names the generator that creates its symbols. A line beside the generator's class
// registers the name:
//
//     static const NamesBufferGenerator<StackGenerator> stackGeneratorName("StackGenerator");
namespace Slots {

class IReelManagerOwner;
class ReelLayoutConfig;
class ReelWindowConfig;

// Builds the generator that the layout names, and gives it the reel's symbol maps. An empty or unknown name
// means the generator that follows the strip.
std::shared_ptr<IReelBufferGenerator> BuildReelBufferGenerator(IReelManagerOwner& owner,
                                                               const ReelWindowConfig& reelWindowConfig,
                                                               const ReelLayoutConfig& reelLayoutConfig,
                                                               IReel& reel, std::uint32_t reelIndex);

// For a feature that is about to bring the symbols of all reels. Throws if something else does that already.
void RequireReelsToFollowStrips(const IReelManagerOwner& owner);

struct BufferGeneratorName {
    using Maker = std::function<std::shared_ptr<IReelBufferGenerator>(IReelManagerOwner&, IReel&,
                                                                      std::vector<SymbolMap>)>;
    BufferGeneratorName(std::string name, Maker make);
};

template <class Generator>
struct NamesBufferGenerator : BufferGeneratorName {
    explicit NamesBufferGenerator(std::string name)
        : BufferGeneratorName(std::move(name),
                              [](IReelManagerOwner& owner, IReel& reel, std::vector<SymbolMap> maps) {
                                  return std::make_shared<Generator>(owner, reel, std::move(maps));
                              }) {}
};

}  // namespace Slots
