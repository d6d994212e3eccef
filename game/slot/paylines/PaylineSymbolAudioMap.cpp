/*
 * Plays the sound that belongs to a symbol id, using a map that is made from two parallel lists at
 * the first request and then kept.
 */
#include "game/slot/paylines/PaylineSymbolAudioMap.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(PaylineSymbolAudioMap, Asset);

void PaylineSymbolAudioMap::PlayAudio(std::string_view symbol) {
    // If the lists differ in length, the map is empty but still counts as built, so the error is
    // logged once and later calls find no sound.
    if (!_audioEventMap) _audioEventMap = BuildMap();
    const auto found = _audioEventMap->find(symbol);
    if (found == _audioEventMap->end()) return;
    // An entry without a sound stays in the map, so that it is reported here and not mistaken for
    // a symbol that has no entry.
    if (!found->second)
        return Engine::LogError(
            Format("There was a symbol defined for the pay-line audio mapping, but there was no audio event "
                   "given! Please fix this for the {0} symbol!",
                   symbol));
    AudioManager::Instance()->TriggerOneShot(found->second->id);
}

PaylineSymbolAudioMap::EventMap PaylineSymbolAudioMap::BuildMap() const {
    if (_symbol.size() != _audioEvent.size()) {
        Engine::LogError(
            Format("There was a count mis-match between the symbols and audio events. "
                   "(Symbol/Audio Event: {0}/{1}) Can't deserialize properly with these counts "
                   "not matching!",
                   _symbol.size(), _audioEvent.size()));
        return {};
    }
    EventMap events;
    for (std::size_t i = 0; i < _symbol.size(); ++i) {
        // The first entry for an id wins: with the ids A, B, A, the third is reported and A keeps
        // its first sound. Entries without a symbol are skipped silently.
        if (!_symbol[i] || events.try_emplace(_symbol[i]->SymbolId(), _audioEvent[i]).second) continue;
        Engine::LogError(
            Format("Defined the symbol ({0}) multiple times in the pay-line symbol audio map! "
                   "Trying to apply the {1} audio event. This must be fixed before it can "
                   "operate correctly!",
                   _symbol[i]->SymbolId(), _audioEvent[i] ? _audioEvent[i]->Name() : ""));
    }
    return events;
}

}  // namespace Slots
