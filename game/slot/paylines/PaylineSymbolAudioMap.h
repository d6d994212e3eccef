#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Value.h"
#include "game/audio/AudioEvent.h"
#include "game/ui/retrieval/SymbolIdentifier.h"

namespace Slots {

// The sounds that symbols make when they win.
class PaylineSymbolAudioMap : public Engine::Asset {
public:
    void PlayAudio(std::string_view symbol);  // does nothing if the symbol has no sound

private:
    using EventMap = std::map<std::string, std::shared_ptr<AudioEvent>, std::less<>>;
    EventMap BuildMap() const;

    // Two parallel lists: each symbol, and its sound.
    std::vector<std::shared_ptr<SymbolIdentifier>> _symbol;
    std::vector<std::shared_ptr<AudioEvent>> _audioEvent;
    std::optional<EventMap> _audioEventMap;  // by id of the symbol; built when the first sound is played

    AUTHORED(PaylineSymbolAudioMap, _symbol, _audioEvent)
};

}  // namespace Slots
