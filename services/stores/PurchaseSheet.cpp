/*
 * Asks the player to pay or cancel, on a sheet placed from a template in the persistent scene. The
 * buttons and the back key all end in Answer, which passes the choice to the callback given to
 * Show. While that callback is pending, another Show returns false.
 */
#include "services/stores/PurchaseSheet.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "services/stores/LocalAppStore.h"

namespace Services {

DESCRIBED(PurchaseSheet, Engine::Component);

static Engine::Ref<PurchaseSheet> openSheet;

bool PurchaseSheet::Show(const AppStoreProduct& product, std::function<void(bool)> answered) {
    if (IsOpen() || !Engine::Content::HasTemplate("PurchaseSheet")) return false;
    openSheet =
        Engine::Content::Place("PurchaseSheet", &Engine::TheScenes().Persistent()).Get<PurchaseSheet>();
    openSheet->_productText->SetText(product.title);
    openSheet->_descriptionText->SetText(product.description);
    openSheet->_priceText->SetText(product.Price());
    openSheet->_answered = std::move(answered);
    return true;
}

bool PurchaseSheet::IsOpen() { return openSheet && openSheet->_answered; }

void PurchaseSheet::OnFrame() {
    if (Engine::TheInput().TakeBackKey()) Answer(false);
}

void PurchaseSheet::Answer(bool pays) {
    Engine::Destroy(&Host());
    // The callback leaves the member before it is called, so a second press finds none, and IsOpen
    // is already false inside it.
    if (const auto answered = std::exchange(_answered, nullptr)) answered(pays);
}

}  // namespace Services
