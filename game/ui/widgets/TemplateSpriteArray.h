#pragma once

#include <memory>
#include <vector>

#include "engine/render/Picture.h"
#include "engine/scene/Component.h"

namespace Slots {

// Pictures that an artist has put together, sorted by their names.
class TemplateSpriteArray : public Engine::Component {
public:
    std::vector<std::shared_ptr<Engine::Picture>> Ordered() const;

private:
    std::vector<std::shared_ptr<Engine::Picture>> sprites;
    AUTHORED(TemplateSpriteArray, sprites)
};

}  // namespace Slots
