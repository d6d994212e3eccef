/*
 * Fills the page from two assets of the machine, the texts from a data asset and the pictures from
 * its template of a pick. Either may be missing: then that part of the page stays as authored,
 * while the starting symbol is still created.
 */
#include "game/bonuses/pickem/pages/PickemPaytablePage.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/core/objects/ObjectTools.h"
#include "game/reels/IAssetLoader.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(PaytablePickemData, Asset);
DESCRIBED(PickemPaytablePage, BasePaytablePage);

void PickemPaytablePage::Load() {
    BigWinPanel->SetActive(true);
    const std::string& machine = Machine().MachineName();
    const IAssetLoader& loader = *Machine().AssetLoader();
    // Both paths start with the machine's name, so a machine "Foo" keeps its texts at
    // "Foo/Pickem/Prefabs/PaytablePickemData".
    if (const auto data =
            loader.LoadAsset<PaytablePickemData>(machine, machine + "/Pickem/Prefabs/PaytablePickemData")) {
        SetTitle(data->TitleText);
        DescriptionText->SetText(data->DescriptionText);
        InstructionText->SetText(data->InstructionText);
        NormalWinText->SetText(data->NormalWinText);
        // The empty argument removes a placeholder {0} from the text, as the page has no amount to
        // put there.
        BigWinText->SetText(Format(data->BigWinText, ""));
        CollectionText->SetText(data->CollectionText);
        FillInFigures();
    }
    CreateSymbol("Pickem", PickemSymbol, SymbolScale);
    // This instance only lends its pictures. It is hidden and destroyed as soon as they have been
    // copied.
    if (auto* selection =
            loader.LoadAndInstantiateAsset(machine, machine + "/Pickem/Prefabs/PickemSelection")) {
        CopyPictures(*selection);
        selection->SetActive(false);
        Engine::Destroy(selection);
    }
}

void PickemPaytablePage::CopyPictures(const Engine::SceneObject& selection) {
    const auto* pick = selection.Get<PickemSelection>();
    if (!pick) return;
    CopyPicture(pick->NormalWin, NormalWinImage);
    CopyPicture(pick->BigWin, BigWinImage);
    CopyPicture(pick->Collect, CollectionImage);
}

// Without a source object, an image on it or a target, nothing is copied and the target keeps its
// authored picture.
void PickemPaytablePage::CopyPicture(const Engine::SceneObject* from, Engine::Image* to) {
    const auto* image = from ? from->Get<Engine::Image>() : nullptr;
    if (image && to) GameUtils::SetSprite(*to, image->Picture());
}

}  // namespace Slots
