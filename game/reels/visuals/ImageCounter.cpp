/*
 * Shows the picture whose index equals the number.
 */
#include "game/reels/visuals/ImageCounter.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ImageCounter, Component);

void ImageCounter::SetCount(int argCount) {
    // With ten pictures, 0 to 9 are shown, while -1 and 10 leave the previous picture.
    if (argCount >= 0 && std::size_t(argCount) < _numericalSprites.size())
        _watermarkCounterImage->SetPicture(_numericalSprites[std::size_t(argCount)]);
}

}  // namespace Slots
