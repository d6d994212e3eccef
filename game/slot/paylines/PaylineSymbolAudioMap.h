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

// What each symbol sounds like when it wins.
class PaylineSymbolAudioMap : public Engine::Asset {
public:
    void PlayAudio(std::string_view symbol);  // nothing for a symbol without a sound

private:
    using EventMap = std::map<std::string, std::shared_ptr<AudioEvent>, std::less<>>;
    EventMap BuildMap() const;

    // The sound at the place of each symbol.
    std::vector<std::shared_ptr<SymbolIdentifier>> _symbol;
    std::vector<std::shared_ptr<AudioEvent>> _audioEvent;
    std::optional<EventMap> _audioEventMap;  // by symbol id, from the first sound on

    AUTHORED(PaylineSymbolAudioMap, _symbol, _audioEvent)
};

}  // namespace Slots
