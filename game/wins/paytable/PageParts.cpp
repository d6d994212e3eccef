#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "game/core/text/Parse.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/MathModel.h"
#include "game/wins/paytable/BasePaytablePage.h"

// What artists build pages of, without any code of the page's own.
namespace Slots {

// A page that is all in its template.
class AuthoredPaytablePage : public BasePaytablePage {
public:
    void Load() override {}
};
DESCRIBED(AuthoredPaytablePage, BasePaytablePage);

// How a machine without lines pays.
class AllPaysPaytablePage : public AuthoredPaytablePage {};
DESCRIBED(AllPaysPaytablePage, AuthoredPaytablePage);

// One of the machine's symbols, as large as its object.
class PaytableSymbol : public Engine::Component {
public:
    void OnCreated() override { BasePaytablePage::CreateSymbol(_name, &Host(), 1); }

private:
    std::string _name;
    AUTHORED(PaytableSymbol, _name)
};
DESCRIBED(PaytableSymbol, Engine::Component);

// An example of what the reels may show, a text for each row: "PIC1* WILD* - K". A star lights the cell, a
// dash leaves it empty. It has the machine's reels and rows, however many are written.
class PaytableWindow : public Engine::Component {
public:
    void OnCreated() override {
        const auto& heights = SlotGod::Instance()->CurrentSlotGame()->MathModel()->ReelWindowHeights.value();
        const Engine::Vector cells{float(heights.size()), float(heights.at(0).value())};
        const float side = std::min(SizeOf(Host()).x / cells.x, SizeOf(Host()).y / cells.y);
        for (std::size_t row = 0; float(row) < cells.y; ++row) {
            auto names = Split(row < _rows.size() ? _rows[row] : std::string_view(), " ");
            std::erase(names, "");
            names.resize(heights.size(), "-");
            for (std::size_t reel = 0; reel < names.size(); ++reel)
                AddCell(
                    names[reel], side,
                    Engine::Vector{float(reel) - (cells.x - 1) / 2, (cells.y - 1) / 2 - float(row)} * side);
        }
    }

private:
    void AddCell(std::string_view name, float side, Engine::Vector position) {
        const bool isLit = name.ends_with('*');
        if (isLit) name.remove_suffix(1);
        Engine::SceneObject& cell = Host().AddChild("Cell");
        cell.place.position = position;
        cell.place.size = {side, side};
        cell.Add<Engine::Image>().SetPicture(isLit ? _litCell : _cell);
        if (name == "-") return;
        Engine::SceneObject& placeholder = cell.AddChild("Symbol");
        placeholder.place.size = cell.place.size;
        BasePaytablePage::CreateSymbol(std::string(name), &placeholder, 0.9f);
        if (isLit) return;
        for (auto* renderer : placeholder.GetAllInChildren<Engine::RendererComponent>(true))
            renderer->OwnMaterial().SetColor("_Color", _unlitColor);
    }

    std::vector<std::string> _rows;
    std::shared_ptr<Engine::Picture> _cell, _litCell;
    Engine::Color _unlitColor;
    AUTHORED(PaytableWindow, _rows, _cell, _litCell, _unlitColor)
};
DESCRIBED(PaytableWindow, Engine::Component);

// Makes a layout smaller if what it holds is higher than its parent: one page serves few symbols and many.
class ShrinkToFit : public Engine::Component {
public:
    void OnLateFrame() override {
        const float wanted = Measure(Host(), Engine::kVertical).preferred;
        const float scale = wanted > 0 ? std::min(1.f, SizeOf(*Host().Parent()).y / wanted) : 1;
        Host().place.size.y = wanted;
        Host().SetScale({scale, scale});
    }
};
DESCRIBED(ShrinkToFit, Engine::Component);

}  // namespace Slots
