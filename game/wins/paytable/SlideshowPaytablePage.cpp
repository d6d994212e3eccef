/*
 * Runs a series of pictures in a loop while its page is the current one; the pictures come from
 * GetSprites, which derived classes override, and without any the page does nothing.
 */
#include "game/wins/paytable/SlideshowPaytablePage.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(SlideshowPaytablePage, BasePaytablePage);

void SlideshowPaytablePage::Load() {
    _slideShowSprites = GetSprites(Machine());
    if (!_slideShowSprites.empty()) ShowSlide(0);
}

void SlideshowPaytablePage::OnPageChange(bool showing) {
    if (_slideShowSprites.empty()) return;
    // Showing can be reported repeatedly, and two loops must not run at once.
    StopRoutines();
    if (showing)
        StartRoutine(SeqShow());
    else
        SlideShowImage->SetPicture(_slideShowSprites[0]);
}

Engine::Routine SlideshowPaytablePage::SeqShow() {
    // Runs until StopRoutines. The list must not be empty, because of the remainder.
    for (std::size_t index = 0;; index = (index + 1) % _slideShowSprites.size()) {
        ShowSlide(index);
        co_await Engine::Seconds(SlideShowInterval);
    }
}

void SlideshowPaytablePage::ShowSlide(std::size_t index) {
    SlideShowImage->SetPicture(_slideShowSprites[index]);
    // Indices start at 0 but the text at 1, as in "1 of 4".
    SlideShowFrameNumber->SetText(GetPageNumberString(index + 1));
}

std::string SlideshowPaytablePage::GetPageNumberString(std::size_t pageNumber) const {
    return Format("{0} of {1}", pageNumber, _slideShowSprites.size());
}

}  // namespace Slots
