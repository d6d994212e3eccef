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

// A page of the paytable. Its template has the pictures and words; `Load` adds what depends on the machine.
// A page that finds nothing to read stays as it was authored.
class BasePaytablePage : public Engine::Component {
public:
    const std::string& Title() const { return _title; }  // shown above it
    void SetTitle(std::string title) { _title = std::move(title); }

    void FillInFigures();  // of all its labels, before `Load`: see PaytableFigures.h
    virtual void Load() = 0;
    virtual void OnPageChange(bool /*showing*/) {}  // to every page, after each turn

    // One of the machine's symbols under a placeholder; none if it has no such symbol. A placeholder with a
    // size fits the symbol into that first: so one page serves machines with symbols of any size.
    static Symbol* CreateSymbol(const std::string& name, Engine::SceneObject* parent, float symbolScale);

protected:
    using Placeholders = std::vector<Engine::Ref<Engine::SceneObject>>;
    using Labels = std::vector<Engine::Ref<Engine::Label>>;

    // ---- Pictures ----

    static void CreateSymbols(const std::string& name, const Placeholders& parents, float symbolScale);
    // For several side by side: the symbol itself is scaled, not its parent.
    static Symbol* CreateStepperSymbol(const std::string& name, Engine::SceneObject* parent,
                                       float symbolScale);
    Engine::SceneObject* GenerateGameobject(const std::string& _assetPath, const IAssetLoader& _assetLoader,
                                            Engine::SceneObject* _watermarkParent, float _watermarkScale);

    Engine::Routine AnimateSymbols(Engine::Ref<Symbol> symbol);  // it wins over and over
    void ShowParticlesAndRenderers(bool show);
    void AnimateWhileShowing(bool showing, const std::vector<Engine::Ref<Symbol>>& symbols);  // both of these

    // ---- Words ----

    std::string BuildSymbolExceptionPhrase() const;  // what wilds don't stand in for
    // The values take the places "{0}", "{1}" in its authored text. A missing label is passed over.
    static void FillIn(Engine::Label* label, std::initializer_list<TextValue> values);
    static void ShowLabel(Engine::Label* label, bool show);
    // What a symbol pays by its number, the highest first. Labels that are left over stay as they are.
    static void ShowPays(std::string_view symbolName, const Labels& labels);
    static std::string Decimal(SpinModel::Int32 value) { return value ? std::to_string(*value) : ""; }

    // ---- The machine that is being played; what it has not is none ----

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
