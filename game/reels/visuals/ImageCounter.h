#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Picture;
}  // namespace Engine

namespace Slots {

// Shows a small number as a picture.
class ImageCounter : public Engine::Component {
public:
    void SetCount(int argCount);  // does nothing if there is no picture for the number

private:
    std::vector<std::shared_ptr<Engine::Picture>> _numericalSprites;  // from 0 on
    Engine::Ref<Engine::Image> _watermarkCounterImage;

    AUTHORED(ImageCounter, _numericalSprites, _watermarkCounterImage, SetCount)
};

}  // namespace Slots
