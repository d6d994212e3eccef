#pragma once

#include <memory>
#include <vector>

#include "engine/render/Picture.h"
#include "engine/scene/Component.h"

namespace Slots {

// A set of pictures, which is sorted by their names.
class TemplateSpriteArray : public Engine::Component {
public:
    std::vector<std::shared_ptr<Engine::Picture>> Ordered() const;

private:
    std::vector<std::shared_ptr<Engine::Picture>> sprites;
    AUTHORED(TemplateSpriteArray, sprites)
};

}  // namespace Slots
