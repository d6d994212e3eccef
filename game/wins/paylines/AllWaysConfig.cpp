/*
 * Makes the all-ways evaluation config known to the object description, and plays a symbol's sound
 * if an audio map is set.
 */
#include "game/wins/paylines/AllWaysConfig.h"

#include "engine/object/Described.h"
#include "game/wins/paylines/PaylineIndicator.h"
#include "game/wins/paylines/PaylineSymbolAudioMap.h"

namespace Slots {

DESCRIBED(AllWaysConfig, BaseEvaluationConfig);

void AllWaysConfig::PlaySymbolAudio(std::string_view symbol) const {
    if (_symbolAudioMap) _symbolAudioMap->PlayAudio(symbol);
}

}  // namespace Slots
