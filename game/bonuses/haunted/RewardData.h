#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "engine/object/Object.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Slots {

class SlotGame;

// What a column of the haunted bonus awards: free spins, and the symbols that are wild in them.
struct RewardData {
    std::string ToString() const;
    // The pictures of its symbols, as far as there are images. Answers how many of them have a symbol.
    std::size_t ShowSymbols(const SlotGame& slotGame,
                            std::span<const Engine::Ref<Engine::Image>> images) const;
    // While they are on show: what was drawn when the machine was loaded may have been lost since.
    void FilmSymbols(const SlotGame& slotGame, bool isFilmed) const;

    std::int32_t FreeSpinsIndex = 0, SymbolSwapIndex = 0;  // into the pools of the math model
    std::uint32_t FreeSpinsCount = 0;
    bool IsWinningReward = false;
    std::vector<std::pair<std::string, std::string>> SymbolMap;  // each name, and its name as a wild
};

}  // namespace Slots
