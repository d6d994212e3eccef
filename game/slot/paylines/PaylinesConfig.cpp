/*
 * Picks the colour of a line and passes symbol sounds on to the audio map, if there is one.
 */
#include "game/slot/paylines/PaylinesConfig.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/PaylineIndicator.h"
#include "game/slot/paylines/PaylineStroke.h"
#include "game/slot/paylines/PaylineSymbolAudioMap.h"

namespace Slots {

DESCRIBED(PaylinesConfig, BaseMachineConfig);

Engine::Color PaylinesConfig::ColorOf(int paylineIndex) const {
    // Without this check the upper limit below would be -1, which std::clamp does not allow.
    if (_colors.empty()) return {};
    // With 3 colours, index 7 gives the colour at 2, and index -1 the one at 0.
    return _colors[std::size_t(std::clamp(paylineIndex, 0, int(_colors.size()) - 1))];
}

void PaylinesConfig::PlaySymbolAudio(std::string_view symbol) const {
    if (_symbolAudioMap) _symbolAudioMap->PlayAudio(symbol);
}

}  // namespace Slots
