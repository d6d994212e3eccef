#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Switches an object between two looks by a flag. When the flag changes, the handler beside it fires the
// events of the new look in the next frame. The configuration needs an event of the type `Decorate`.
class GameObjectDecorator : public Engine::Component {
public:
    bool decorate = false;

    void OnFrame() override;

private:
    std::string decoration, undecorated;  // names of events
    bool decorated = false;

    AUTHORED(GameObjectDecorator, decoration, undecorated, decorate)
};

}  // namespace Slots
