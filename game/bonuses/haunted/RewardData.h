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
    // Puts the pictures of the wild symbols into the images, as far as there are enough. Returns how many
    // images show a symbol.
    std::size_t ShowSymbols(const SlotGame& slotGame,
                            std::span<const Engine::Ref<Engine::Image>> images) const;
    // Keeps the symbols' pictures up to date while they are shown. The pictures that were drawn when the
    // machine was loaded may have been lost since.
    void FilmSymbols(const SlotGame& slotGame, bool isFilmed) const;

    std::int32_t FreeSpinsIndex = 0, SymbolSwapIndex = 0;  // indices into the pools of the math model
    std::uint32_t FreeSpinsCount = 0;
    bool IsWinningReward = false;
    // The name of each symbol, and its name as a wild.
    std::vector<std::pair<std::string, std::string>> SymbolMap;
};

}  // namespace Slots
