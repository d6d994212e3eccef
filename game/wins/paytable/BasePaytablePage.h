#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/text/Format.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/MathModel.h"

namespace Engine {
class Label;
}

namespace Slots {

class Symbol;

// A page of the paytable. Its template contains the pictures and texts, and `Load` adds what depends on the
// machine. If `Load` finds no data, the page stays as it was authored.
class BasePaytablePage : public Engine::Component {
public:
    const std::string& Title() const { return _title; }  // shown above the page
    void SetTitle(std::string title) { _title = std::move(title); }

    void FillInFigures();  // replaces the figures in all labels; called before `Load`; see PaytableFigures.h
    virtual void Load() = 0;
    virtual void OnPageChange(bool /*showing*/) {}  // called on every page whenever the player turns a page

    // Creates one of the machine's symbols as a child of the placeholder `parent`. Returns null if the
    // machine has no such symbol. If the placeholder has a size, the symbol is first scaled to fit into it,
    // so a page can serve machines with symbols of any size.
    static Symbol* CreateSymbol(const std::string& name, Engine::SceneObject* parent, float symbolScale);

protected:
    using Placeholders = std::vector<Engine::Ref<Engine::SceneObject>>;
    using Labels = std::vector<Engine::Ref<Engine::Label>>;

    // ---- Pictures ----

    static void CreateSymbols(const std::string& name, const Placeholders& parents, float symbolScale);
    // For several symbols side by side: scales the symbol itself, not its parent.
    static Symbol* CreateStepperSymbol(const std::string& name, Engine::SceneObject* parent,
                                       float symbolScale);
    Engine::SceneObject* GenerateGameobject(const std::string& _assetPath, const IAssetLoader& _assetLoader,
                                            Engine::SceneObject* _watermarkParent, float _watermarkScale);

    Engine::Routine AnimateSymbols(Engine::Ref<Symbol> symbol);  // repeats the animation of a winning symbol
    void ShowParticlesAndRenderers(bool show);
    // Runs both functions above while the page is shown.
    void AnimateWhileShowing(bool showing, const std::vector<Engine::Ref<Symbol>>& symbols);

    // ---- Words ----

    std::string BuildSymbolExceptionPhrase() const;  // names the symbols that wilds do not replace
    // Replaces "{0}", "{1}" and so on in the label's authored text. Does nothing if `label` is null.
    static void FillIn(Engine::Label* label, std::initializer_list<TextValue> values);
    static void ShowLabel(Engine::Label* label, bool show);
    // Writes the payouts of a symbol into the labels, the highest first. Surplus labels keep their text.
    static void ShowPays(std::string_view symbolName, const Labels& labels);
    static std::string Decimal(SpinModel::Int32 value);

    // ---- The current machine; missing parts are null ----

    static SlotGame& Machine();
    static std::shared_ptr<SpinModel::SymbolDetail> FindSymbolDetail(std::string_view name);
    template <class T>
    static T* FindBonus() {
        return Machine().BonusFactory().GetAnyBonusAs<T>();
    }
    template <class T>
    static T* FindFeature() {
        return Machine().FeatureFactory().GetFeature<T>();
    }
    template <class T>
    static std::shared_ptr<T> GetFeatureConfig() {
        return FirstOf<T>(Machine().Config()->FeatureConfigs());
    }
    template <class T>
    static std::shared_ptr<T> GetBonusConfig() {
        return FirstOf<T>(Machine().Config()->BonusConfigs());
    }

private:
    template <class T>
    static std::shared_ptr<T> FirstOf(const std::vector<std::shared_ptr<BaseMachineConfig>>& configs) {
        for (const auto& config : configs)
            if (auto found = std::dynamic_pointer_cast<T>(config)) return found;
        return nullptr;
    }

    std::string _title;
    AUTHORED(BasePaytablePage, _title)
};

}  // namespace Slots
