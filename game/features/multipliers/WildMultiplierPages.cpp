/*
 * Fills paytable pages with symbols, labels and texts when they load. CombinedWildsPaytablePage
 * fixes the steps of its Load and asks the virtual methods TriggerSymbol, Model and Retriggers for
 * the parts that differ, so a derived page need only override those. The remaining pages build
 * directly on BasePaytablePage and place wilds with fixed names. Pages that animate their wilds
 * keep the symbols they created, and OnPageChange passes them on when the page is shown or left.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/free_spins/pages/FreeSpinsPaytablePage.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "game/wins/paytable/PaytableFigures.h"

// The paytable pages of machines whose wilds multiply wins in free spins.
namespace Slots {

// ---- The number of spins that scatters add ----

class CombinedWildsPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto model = Model();
        // Without a model the page stops here, before the trigger symbol is created or a label is
        // touched.
        if (!model) return Engine::LogError("Could not find an appropriate MathModel in " + Host().Name());
        CreateSymbol(TriggerSymbol(), _scatterSymbolTransform, _symbolScale);
        // A missing list of awards is treated as an empty one, which hides the labels of all rows.
        const FreeSpinAwards awards = Retriggers(*model).value_or(FreeSpinAwards());
        // A row needs a label from both lists, so the shorter list sets the number of rows. With
        // three rows and two awards, rows 0 and 1 are filled and row 2 is hidden. Awards beyond
        // the last row are not shown.
        for (std::size_t i = 0; i < std::min(_retriggerTextValues.size(), _freeSpinsTextValues.size()); ++i) {
            const auto award = i < awards.size() ? awards[i] : nullptr;
            ShowLabel(_retriggerTextValues[i], award != nullptr);
            ShowLabel(_freeSpinsTextValues[i], award != nullptr);
            // The labels of a row without an award are already hidden, so their texts are left
            // alone.
            if (!award) continue;
            _retriggerTextValues[i]->SetText(Decimal(award->SymbolCount));
            _freeSpinsTextValues[i]->SetText(Decimal(award->SpinsAwarded));
        }
    }

protected:
    using Awards = SpinModel::List<SpinModel::FreeSpinBonus>;

private:
    virtual const char* TriggerSymbol() const { return "Scatter"; }
    virtual std::shared_ptr<SpinModel::MathModel> Model() const {
        return MathModelRepository::GetMathModelByIdSubstring(Machine().MachineName(), "FreeSpins");
    }
    // Returns nullopt if the model lacks the evaluation, which Load accepts.
    virtual Awards Retriggers(const SpinModel::MathModel& model) const {
        const auto evaluation = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsEvaluation>(model);
        return evaluation ? evaluation->FreeSpinBonuses : std::nullopt;
    }

    Engine::Ref<Engine::SceneObject> _scatterSymbolTransform;
    // The two lists are paired by index: the number of symbols and the number of spins of one
    // award share an index.
    Labels _retriggerTextValues, _freeSpinsTextValues;
    float _symbolScale = 1;
    AUTHORED(CombinedWildsPaytablePage, _scatterSymbolTransform, _retriggerTextValues, _freeSpinsTextValues,
             _symbolScale)
};
DESCRIBED(CombinedWildsPaytablePage, BasePaytablePage);

// Differs from its base only in the symbol that is shown as the trigger.
class SymbolTypeWeightedMultiplierPaytablePage : public CombinedWildsPaytablePage {
    const char* TriggerSymbol() const override { return "Bonus"; }
};
DESCRIBED(SymbolTypeWeightedMultiplierPaytablePage, CombinedWildsPaytablePage);

// ---- Machines with different wilds on the two outer reels ----

static constexpr float kOuterWildScale = 0.3f;

class CombinedWildsFrostAndFlamePaytablePage : public CombinedWildsPaytablePage {
public:
    void Load() override {
        // The base may return early for lack of a model. The two kinds of wilds are created even
        // then.
        CombinedWildsPaytablePage::Load();
        CreateSymbols("Wild_Fire", WildOneLocations, kOuterWildScale);
        CreateSymbols("Wild_Ice", WildTwoLocations, kOuterWildScale);
    }

private:
    // Model and Retriggers are overridden together, because the retriggers of this page are in the
    // FireAndIceEvaluation of the base game's model and not in a model for free spins.
    std::shared_ptr<SpinModel::MathModel> Model() const override {
        return MathModelRepository::GetBaseGameMathModel(Machine().MachineName());
    }
    Awards Retriggers(const SpinModel::MathModel& model) const override {
        const auto evaluation = MathModelExtensions::GetEvaluation<SpinModel::FireAndIceEvaluation>(model);
        return evaluation ? evaluation->FreeSpinRetriggers : std::nullopt;
    }

    Placeholders WildOneLocations, WildTwoLocations;
    AUTHORED(CombinedWildsFrostAndFlamePaytablePage, WildOneLocations, WildTwoLocations)
};
DESCRIBED(CombinedWildsFrostAndFlamePaytablePage, CombinedWildsPaytablePage);

// Shows just the two kinds of outer wilds. It needs no math model and has no table of awards.
class RespinPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbols("Wild_Fire", WildOneLocations, kOuterWildScale);
        CreateSymbols("Wild_Ice", WildTwoLocations, kOuterWildScale);
    }

private:
    Placeholders WildOneLocations, WildTwoLocations;
    AUTHORED(RespinPaytablePage, WildOneLocations, WildTwoLocations)
};
DESCRIBED(RespinPaytablePage, BasePaytablePage);

class WildFrostAndFlamePaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto wild = FindSymbolDetail("WILD");
        // Nothing has been created at this point, so the list of symbols stays empty and
        // OnPageChange has nothing to animate.
        if (!wild) return Engine::Log(Engine::LogLevel::Info, "Paytable", "NO WILDS on this Machine");
        // The indices 0 and 1 depend on CheckContent, which demands exactly two places. With
        // fewer, at() would throw here.
        symbol.emplace_back(CreateSymbol("WILD_FIRE", SymbolContainer.at(0), SymbolScale));
        symbol.emplace_back(CreateSymbol("WILD_ICE", SymbolContainer.at(1), SymbolScale));
        FillIn(DescriptionText, {BuildSymbolExceptionPhrase()});
        // A missing multiplier counts as 0, so the label is hidden for a missing value, 0 or 1,
        // and stays for a 2.
        if (MultiplierText && wild->Multiplier.value_or(0) <= 1) MultiplierText->SetEnabled(false);
        ShowParticlesAndRenderers(false);
    }
    void OnPageChange(bool showing) override { AnimateWhileShowing(showing, symbol); }

    void CheckContent() override {
        if (SymbolContainer.size() != 2)
            throw std::runtime_error("it needs a place for each of its two wilds");
    }

private:
    Placeholders SymbolContainer;
    Engine::OptionalRef<Engine::Label> DescriptionText, MultiplierText;
    float SymbolScale = 1;
    AUTHORED(WildFrostAndFlamePaytablePage, SymbolContainer, DescriptionText, SymbolScale, MultiplierText)

    std::vector<Engine::Ref<Symbol>> symbol;
};
DESCRIBED(WildFrostAndFlamePaytablePage, BasePaytablePage);

// ---- The wild with each of its badges ----

class CombinedWildsVovaZuvaPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        FillIn(_headerText, {BuildSymbolExceptionPhrase()});
        symbol = CreateSymbol("WILD", SymbolContainer, SymbolScale);
        ShowParticlesAndRenderers(false);
        std::vector<std::string> badges;
        for (std::size_t i = 0; i < _wildMultipliers.size(); ++i) {
            // The name of the badge is added before the places are checked, so a multiplier
            // without a place of its own is still named in the footer.
            badges.push_back(Format("{0}X", _wildMultipliers[i]));
            if (i >= _wildMultipliersContainers.size()) continue;
            const Symbol* wild = CreateSymbol("WILD", _wildMultipliersContainers[i], SymbolScale);
            // The wild shows its badge through the same call that the feature uses on the reels,
            // so the layer is the multiplier itself.
            if (auto* presentation = wild ? wild->Get<PaylineSymbolMultiplierPresentation>() : nullptr)
                presentation->SetAnimationLayer(_wildMultipliers[i]);
        }
        // With the multipliers 2 and 3 the default footer reads "In the bonus game, Wilds become
        // multipliers 2X, 3X."
        MultiplierText->SetText(Format(FooterTextString, JoinWords(badges, ", ")));
    }
    void OnPageChange(bool showing) override { AnimateWhileShowing(showing, {symbol}); }

private:
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    Engine::OptionalRef<Engine::Label> _headerText;
    Engine::Ref<Engine::Label> MultiplierText;
    float SymbolScale = 1;
    Placeholders _wildMultipliersContainers;
    std::vector<std::int32_t> _wildMultipliers;
    // An authored text needs the {0} as well, or the list of badges does not appear in it.
    std::string FooterTextString = "In the bonus game, Wilds become multipliers {0}.";
    AUTHORED(CombinedWildsVovaZuvaPaytablePage, SymbolContainer, _headerText, MultiplierText, SymbolScale,
             _wildMultipliersContainers, _wildMultipliers, FooterTextString)

    Engine::Ref<Symbol> symbol;
};
DESCRIBED(CombinedWildsVovaZuvaPaytablePage, BasePaytablePage);

}  // namespace Slots
