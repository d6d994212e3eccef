/*
 * Fills in one choice of the paytable page. Both SetData overloads write their texts through
 * SetTexts and differ in what they show beside them: one puts a picture into SelectionImage, the
 * other hangs a scene object there in its place.
 */
#include "game/bonuses/free_spin_picks/pages/PaytableFreeSpinPickSelection.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Slots {

using Engine::Asset;
using Engine::Component;
DESCRIBED(PaytableFreeSpinPickData, Asset);
DESCRIBED(PaytableFreeSpinPickSelection, Component);

void PaytableFreeSpinPickSelection::SetData(bool showCombiner, const std::string& freeSpins,
                                            const Multiplier& multiplier,
                                            std::shared_ptr<Engine::Picture> selectionSprite) {
    SetTexts(showCombiner, freeSpins, multiplier, " MULTIPLIER");
    SelectionImage->SetOverridePicture(std::move(selectionSprite));
}

void PaytableFreeSpinPickSelection::SetData(bool showCombiner, const std::string& freeSpins,
                                            const Multiplier& multiplier,
                                            Engine::SceneObject& selectionObject, float argSymbolScale) {
    // The "x" belongs to a number, so "3" becomes "3x MULTIPLIER". The overload with a picture
    // leaves it out, which suits a "?".
    SetTexts(showCombiner, freeSpins, multiplier, "x MULTIPLIER");
    // Disables only the image component. Its object has to stay active, as it becomes the parent
    // of the selection object.
    SelectionImage->SetEnabled(false);
    selectionObject.SetActive(true);
    selectionObject.SetParent(&SelectionImage->Host(), Engine::Reparent::KeepLocalPlace);
    // Placed after the change of parent, because KeepLocalPlace carries over the old local
    // position and scale.
    selectionObject.SetPosition({});
    selectionObject.SetScale({argSymbolScale, argSymbolScale});
}

void PaytableFreeSpinPickSelection::SetTexts(bool showCombiner, const std::string& freeSpins,
                                             const Multiplier& multiplier, const char* afterMultiplier) {
    AmountText->SetText(freeSpins + " FREE SPINS");
    if (multiplier) MultiplierText->SetText(*multiplier + afterMultiplier);
    // Without a multiplier the label is hidden, so its old text does no harm; a later call with
    // one brings it back.
    MultiplierText->Host().SetActive(multiplier.has_value());
    CombinerObject->SetActive(showCombiner);
}

}  // namespace Slots
