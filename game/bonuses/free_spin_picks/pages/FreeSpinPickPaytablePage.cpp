/*
 * Builds the paytable page with one view for each entry of FreeSpinPickSymbols. The pictures come
 * from the machine's selection template and the texts from its data asset, and Load copes with
 * either being absent. Numbers of free spins, and multipliers where they are shown, appear as "?".
 */
#include "game/bonuses/free_spin_picks/pages/FreeSpinPickPaytablePage.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/bonuses/free_spin_picks/pages/PaytableFreeSpinPickSelection.h"
#include "game/features/multipliers/SteppingMultiplierFeature.h"
#include "game/reels/IAssetLoader.h"

namespace Slots {

DESCRIBED(FreeSpinPickPaytablePage, BasePaytablePage);

void FreeSpinPickPaytablePage::Load() {
    CreateSymbols("Scatter", FreeSpinPickSymbols, SymbolScale);
    std::vector<std::shared_ptr<Engine::Picture>> pictures;
    if (const auto* selection = LoadSelection("FreeSpinPickSelection"))
        for (const Engine::SceneObject* icon : selection->Icons)
            if (const auto* image = icon->Get<Engine::Image>()) pictures.push_back(image->Picture());
    LoadTexts();

    // An empty optional makes the view hide its multiplier text, while "?" shows as "?
    // MULTIPLIER".
    const auto multiplier = HasSteppingMultiplier() ? std::nullopt : std::optional<std::string>("?");
    for (std::size_t pick = 0; pick < FreeSpinPickSymbols.size(); ++pick) {
        PaytableFreeSpinPickSelection& view = AddSelectionView();
        // A pick without a picture still gets a view, but that view keeps what its template holds.
        if (pick < pictures.size())
            view.SetData(pick + 1 < FreeSpinPickSymbols.size(), "?", multiplier, pictures[pick]);
    }
}

const FreeSpinPickSelection* FreeSpinPickPaytablePage::LoadSelection(const char* name) {
    const std::string& machine = Machine().MachineName();
    // For a machine named "Abc" the path is "Abc/FreeSpinPick/Prefabs/" and then the name.
    return Machine().AssetLoader()->LoadComponent<FreeSpinPickSelection>(
        machine, machine + "/FreeSpinPick/Prefabs/" + name);
}

bool FreeSpinPickPaytablePage::HasSteppingMultiplier() { return FindFeature<SteppingMultiplierFeature>(); }

void FreeSpinPickPaytablePage::LoadTexts() {
    const std::string& machine = Machine().MachineName();
    const auto data = Machine().AssetLoader()->LoadAsset<PaytableFreeSpinPickData>(
        machine, machine + "/FreeSpinPick/Prefabs/PaytableFreeSpinPickData");
    // Without the asset the title and description stay as they were.
    if (!data) return;
    SetTitle(data->TitleText);
    DescriptionText->SetText(data->DescriptionText);
    FillInFigures();
}

PaytableFreeSpinPickSelection& FreeSpinPickPaytablePage::AddSelectionView() {
    return Engine::Content::Copy(*PaytableFreeSpinPickSelectionPrefab,
                                 PaytableFreeSpinPickSelectionContainer);
}

}  // namespace Slots
