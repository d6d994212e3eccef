/*
 * Turns a page template into a page for the current machine, whose symbols, config and math model
 * are looked up at each use, so a current game must exist. Symbols go through LoadPageSymbol,
 * which adjusts their sorting, and are then attached in one of two ways: by scaling the
 * placeholder or by scaling the symbol itself. Words are made by reading a label's text as a
 * template and writing the result back. Animation runs in routines that AnimateWhileShowing starts
 * and stops.
 */
#include "game/wins/paytable/BasePaytablePage.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/TrailRenderer.h"
#include "engine/ui/Label.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolFactory.h"
#include "game/slot/SlotGod.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/spin_service/model/MathModel.h"
#include "game/wins/paytable/PaytableFigures.h"

namespace Slots {

using Engine::SceneObject;

DESCRIBED(BasePaytablePage, Engine::Component);

namespace {

constexpr int kAboveThePage = 10;

// Removes the masks that make symbols visible only within the window of the reels.
void FreeFromMasks(SceneObject& object) {
    // Renderers whose stencil value is already 0 are left alone; the others get the change on
    // their own material, not on the one they share.
    for (auto* renderer : object.GetAllInChildren<Engine::RendererComponent>(true))
        if (renderer->SharedMaterial() && renderer->SharedMaterial()->GetInteger(Engine::Material::kStencil))
            renderer->OwnMaterial().SetInteger(Engine::Material::kStencil, 0);
}

// The symbol is drawn in the sorting layer of the page, so that a dialog covers both.
Symbol* LoadPageSymbol(const std::string& name) {
    SlotGame& machine = *SlotGod::Instance()->CurrentSlotGame();
    Symbol* symbol = SymbolFactory::CreateSymbol(machine, name);
    if (!symbol) return nullptr;
    if (symbol->Get<Engine::Animator>()) symbol->SetEnabled(false);
    if (auto* sorter = symbol->Get<RendererSorter>()) {
        sorter->SetSortingLayerName("Default");
        sorter->IncreaseSortingOrder(kAboveThePage);
        sorter->SetLayer("Overlay");
    } else {
        // A symbol without a sorter is still returned and shown, only without the change of layer
        // and order.
        Engine::Log(Engine::LogLevel::Info, "Paytable",
                    machine.MachineName() + "/Symbols/Prefabs/Symbol_" + name +
                        " is missing RendererSorter component");
    }
    return symbol;
}

void Attach(SceneObject& object, SceneObject& parent) {
    FreeFromMasks(object);
    object.SetParent(&parent, Engine::Reparent::KeepLocalPlace);
    object.SetPosition({});
}

// Scales the placeholder instead of the object, whose scale is controlled by its animator.
void AttachScaled(SceneObject& object, SceneObject& placeholder, float scale) {
    Attach(object, placeholder);
    // A room of 200 by 100 and an object of 100 by 100 give min(2, 1) = 1, which `scale` then
    // multiplies. If either has no size, the object's own scale moves to the placeholder instead.
    const Engine::Vector room = SizeOf(placeholder), size = SizeOf(object);
    const bool isFitted = room.x > 0 && room.y > 0 && size.x > 0 && size.y > 0;
    const float fit = isFitted ? std::min(room.x / size.x, room.y / size.y) : 0;
    placeholder.SetScale((isFitted ? Engine::Vector{fit, fit} : object.place.scale) * scale);
    // Comes last because the line above may still need the object's scale.
    object.SetScale({1, 1});
}

}  // namespace

void BasePaytablePage::FillInFigures() {
    PaytableFigures figures(Machine());
    _title = figures.FillIn(_title);
    for (auto* label : Host().GetAllInChildren<Engine::Label>(true))
        label->SetText(figures.FillIn(label->Text()));
}

// ---- Pictures ----

Symbol* BasePaytablePage::CreateSymbol(const std::string& name, SceneObject* parent, float symbolScale) {
    Symbol* symbol = parent ? LoadPageSymbol(name) : nullptr;
    if (symbol) AttachScaled(symbol->Host(), *parent, symbolScale);
    return symbol;
}

void BasePaytablePage::CreateSymbols(const std::string& name, const Placeholders& parents,
                                     float symbolScale) {
    for (const auto& parent : parents) CreateSymbol(name, parent, symbolScale);
}

// Leaves the parent's scale alone, so that symbols sharing a parent do not rescale each other.
Symbol* BasePaytablePage::CreateStepperSymbol(const std::string& name, SceneObject* parent,
                                              float symbolScale) {
    Symbol* symbol = parent ? LoadPageSymbol(name) : nullptr;
    if (!symbol) return nullptr;
    Attach(symbol->Host(), *parent);
    if (auto* animator = symbol->Get<Engine::Animator>())
        animator->SetEnabled(false);  // the animator would overwrite the scale
    symbol->Host().SetScale({symbolScale, symbolScale});
    return symbol;
}

SceneObject* BasePaytablePage::GenerateGameobject(const std::string& _assetPath,
                                                  const IAssetLoader& _assetLoader,
                                                  SceneObject* _watermarkParent, float _watermarkScale) {
    if (!_watermarkParent) return nullptr;
    SceneObject* object = _assetLoader.LoadAndInstantiateAsset(Machine().MachineName(), _assetPath);
    if (object) AttachScaled(*object, *_watermarkParent, _watermarkScale);
    return object;
}

// Loops until the routine is stopped, but ends at once for a null symbol or one without an
// animator.
Engine::Routine BasePaytablePage::AnimateSymbols(Engine::Ref<Symbol> symbol) {
    const Engine::Ref<Engine::Animator> animator = symbol ? symbol->Get<Engine::Animator>() : nullptr;
    if (!animator) co_return;
    animator->SetEnabled(true);
    const SlotGameConfig& config = *Machine().Config();
    // The cycle time of the paylines comes first, then that of the all-ways config; a machine with
    // neither uses 1 second.
    const float holdTime = config.PaylinesConfig()  ? config.PaylinesConfig()->DefaultPaylineCycleTime()
                           : config.AllWaysConfig() ? config.AllWaysConfig()->DefaultPaylineCycleTime()
                                                    : 1;
    while (true) {
        animator->Play("Awarding_Active", Engine::Animator::kAnyLayer, 0);
        co_await Engine::Seconds(holdTime);
    }
}

// Switches the whole objects that carry a trail, not just the trails; other renderers and
// particles are not searched for.
void BasePaytablePage::ShowParticlesAndRenderers(bool show) {
    for (auto* trail : Host().GetAllInChildren<Engine::TrailRenderer>(true)) trail->Host().SetActive(show);
}

void BasePaytablePage::AnimateWhileShowing(bool showing, const std::vector<Engine::Ref<Symbol>>& symbols) {
    ShowParticlesAndRenderers(showing);
    // The running loops are stopped on every call, so showing the page twice does not animate a
    // symbol twice at once, and hiding it ends them.
    StopRoutines();
    if (showing)
        for (const auto& symbol : symbols) StartRoutine(AnimateSymbols(symbol));
}

// ---- Words ----

std::string BasePaytablePage::BuildSymbolExceptionPhrase() const {
    // Scatter is named on every machine, the others only if the math model lists them. With BONUS
    // but no PICKEM the phrase joins "Scatter" and "Bonus".
    std::vector<std::string> names = {"Scatter"};
    if (FindSymbolDetail("BONUS")) names.emplace_back("Bonus");
    if (FindSymbolDetail("PICKEM")) {  // the symbol is named after its picture
        const std::string& machine = Machine().MachineName();
        if (const auto* symbol = Machine().AssetLoader()->LoadComponent<Symbol>(
                machine, machine + "/Symbols/Prefabs/Symbol_PICKEM"))
            names.push_back(symbol->HumanName());
    }
    return JoinWords(names, " and ");
}

void BasePaytablePage::FillIn(Engine::Label* label, std::initializer_list<TextValue> values) {
    if (label) label->SetText(FormatAll(label->Text(), values));
}

// A missing value gives an empty text, so ShowPays blanks that label rather than writing 0.
std::string BasePaytablePage::Decimal(SpinModel::Int32 value) { return value ? ToText(*value, "n0") : ""; }

void BasePaytablePage::ShowLabel(Engine::Label* label, bool show) {
    if (label) label->Host().SetActive(show);
}

void BasePaytablePage::ShowPays(std::string_view symbolName, const Labels& labels) {
    const auto detail = FindSymbolDetail(symbolName);
    if (!detail || !detail->SymbolCountValues) return;
    // The entries must come in ascending order of payout, because they are placed from the back.
    // For pays of 10, 50 and 200 and two labels, 10 gets place 2 and is skipped, 50 goes to label
    // 1 and 200 to label 0.
    std::size_t place = detail->SymbolCountValues->size();
    for (const auto& [count, pay] : *detail->SymbolCountValues)
        if (--place < labels.size()) labels[place]->SetText(Decimal(pay));
}

// ---- The machine ----

SlotGame& BasePaytablePage::Machine() { return *SlotGod::Instance()->CurrentSlotGame(); }

// Null if the model has no details or none under this name; callers use this to test whether the
// machine has a symbol.
std::shared_ptr<SpinModel::SymbolDetail> BasePaytablePage::FindSymbolDetail(std::string_view name) {
    const auto& details = Machine().MathModel()->SymbolDetails;
    const auto* detail = details ? details->Find(name) : nullptr;
    return detail ? *detail : nullptr;
}

}  // namespace Slots
