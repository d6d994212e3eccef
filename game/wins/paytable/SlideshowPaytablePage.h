#pragma once

#include "game/wins/paytable/BasePaytablePage.h"

namespace Engine {
class Image;
class Picture;
}  // namespace Engine

namespace Slots {

// Explains a feature with a series of pictures that runs while the page is shown.
class SlideshowPaytablePage : public BasePaytablePage {
public:
    void Load() override;
    void OnPageChange(bool showing) override;

protected:
    using Sprites = std::vector<std::shared_ptr<Engine::Picture>>;
    virtual Sprites GetSprites(SlotGame& /*slotGame*/) const { return {}; }

private:
    Engine::Routine SeqShow();
    void ShowSlide(std::size_t index);
    std::string GetPageNumberString(std::size_t pageNumber) const;

    Engine::Ref<Engine::Image> SlideShowImage;
    Engine::Ref<Engine::Label> SlideShowFrameNumber;
    float SlideShowInterval = 0;  // seconds
    AUTHORED(SlideshowPaytablePage, SlideShowImage, SlideShowFrameNumber, SlideShowInterval)

    Sprites _slideShowSprites;
};

}  // namespace Slots
