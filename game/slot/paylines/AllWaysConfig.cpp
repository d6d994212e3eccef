/*
 * Plays a winning symbol's sound through the audio map of the config, and stays silent if there is
 * no map.
 */
#include "game/slot/paylines/AllWaysConfig.h"

#include "engine/object/Described.h"
#include "game/slot/paylines/PaylineIndicator.h"
#include "game/slot/paylines/PaylineSymbolAudioMap.h"

namespace Slots {

DESCRIBED(AllWaysConfig, BaseEvaluationConfig);

void AllWaysConfig::PlaySymbolAudio(std::string_view symbol) const {
    if (_symbolAudioMap) _symbolAudioMap->PlayAudio(symbol);
}

}  // namespace Slots
