#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
}  // namespace Engine

namespace Slots {

// Shows beside the reels how many times free spins were won again. Hidden while the number is 0.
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
