/*
 * Fills the page when it loads: symbols and the watermark are created under their parent objects,
 * and their readable names go into the texts. The watermark and the meter picture come from paths
 * that begin with the machine's name, so each machine brings its own.
 */
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/MathModel.h"
#include "game/wins/paytable/BasePaytablePage.h"
#include "game/wins/paytable/PaytableObject.h"

namespace Slots {

// Shows the scatters that start the `ZandrelBonus`, what they pay, and the bonus's watermarks.
class ZandrelBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const std::string& machine = Machine().MachineName();
        const IAssetLoader& loader = *Machine().AssetLoader();
        // The header needs the name that the created symbol carries, so it stays as authored if
        // there is no symbol.
        if (const Symbol* scatter = CreateSymbol("Scatter", _scatterSymbol, 1))
            FillIn(_headerText, {scatter->HumanName()});
        CreateSymbol("Wild", _wildSymbol, _wildSymbolScale);

        const auto* watermark = GenerateGameobject(machine + "/Symbols/Prefabs/Paytable/Watermark", loader,
                                                   _watermarkParent, _watermarkScale);
        // A missing watermark, or one without a `PaytableObject`, leaves the descriptions
        // untouched; the meters and pays are still filled in.
        if (const auto* named = watermark ? watermark->Get<PaytableObject>() : nullptr)
            for (const auto& label : _watermarkDescriptionText) FillIn(label, {named->HumanName()});
        // All meters show the same picture.
        for (const auto& meter : _meters)
            meter->SetPicture(loader.LoadAsset<Engine::Picture>(
                machine, machine + "/Bonuses/Zandrel/Textures/Total_Watermark"));
        ShowPays("SCATTER", _scatterPayText);
    }

private:
    Labels _scatterPayText, _watermarkDescriptionText;
    Engine::Ref<Engine::Label> _headerText;
    Engine::Ref<Engine::SceneObject> _scatterSymbol, _wildSymbol, _watermarkParent;
    float _wildSymbolScale = 1, _watermarkScale = 1;
    std::vector<Engine::Ref<Engine::Image>> _meters;
    AUTHORED(ZandrelBonusPaytablePage, _scatterPayText, _scatterSymbol, _wildSymbol, _wildSymbolScale,
             _meters, _watermarkParent, _watermarkScale, _headerText, _watermarkDescriptionText)
};
DESCRIBED(ZandrelBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
