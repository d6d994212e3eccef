#include "game/bonuses/flames/FlameReelStripBufferGenerator.h"

#include "engine/object/Clock.h"
#include "game/bonuses/flames/FlamePresentations.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

void FlameReelStripBufferGenerator::ReelStripChanged(const std::vector<std::string>& reelStrip) {
    constexpr float kShareOfFlames = 0.25f;
    _flameStrip.clear();
    while (_flameStrip.size() < reelStrip.size())
        _flameStrip.push_back(Engine::RandomNumber(0, 1) < kShareOfFlames);
}

// Sets or clears the mark of every symbol, because those from the pool come without one.
Symbol* FlameReelStripBufferGenerator::GenerateBuffer() {
    Symbol* symbol = ReelStripBufferGenerator::GenerateBuffer();
    if (auto* presentation = symbol->Get<FlamePaylineSymbolPresentation>())
        presentation->SetIsFlameEnabled(HasFlame(symbol->ReelStripStopIndex() % _flameStrip.size()));
    return symbol;
}

// Reels that have to land although no result has come show no marks.
bool FlameReelStripBufferGenerator::HasFlame(std::size_t index) const {
    if (!Reel().HasSpliced()) return _flameStrip[index];
    const std::size_t length = _flameStrip.size();
    const std::size_t row = (index + length - std::size_t(*Reel().UpcomingReelStopIndex()) % length) % length;
    return row < FlameWindow.size() && FlameWindow[row];
}

}  // namespace Slots
