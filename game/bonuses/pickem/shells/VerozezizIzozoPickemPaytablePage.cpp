#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/bonuses/pickem/pages/PickemPaytablePage.h"

namespace Slots {

// The pictures of the prizes are authored. Only that of the pick that ends the game is copied from the board,
// at its own size.
class VerozezizIzozoPickemPaytablePage : public PickemPaytablePage {
    void CopyPictures(const Engine::SceneObject& selection) override {
        const auto* pick = selection.Get<PickemSelection>();
        if (!pick || !CollectionImage) return;
        CopyPicture(pick->Collect, CollectionImage);
        CollectionImage->SetNativeSize();
    }
};
DESCRIBED(VerozezizIzozoPickemPaytablePage, PickemPaytablePage);

}  // namespace Slots
