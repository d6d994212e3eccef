#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
}  // namespace Engine

namespace Slots {

// Counts beside the reels how often free spins have been won again. It hides while there is nothing to count.
class FreeSpinSymbolCounter : public Engine::Component {
public:
    void Add();
    void Remove();

private:
    void UpdateCounterText();

    Engine::OptionalRef<Engine::Image> Symbol;
    Engine::Ref<Engine::Label> CounterText;
    std::int32_t count = 0;

    AUTHORED(FreeSpinSymbolCounter, Symbol, CounterText)
};

}  // namespace Slots
