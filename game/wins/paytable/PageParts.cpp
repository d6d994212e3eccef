#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "game/core/text/Parse.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/MathModel.h"
#include "game/wins/paytable/BasePaytablePage.h"

// Components for pages that are built in content only.
namespace Slots {

// A page that needs nothing but its template.
class AuthoredPaytablePage : public BasePaytablePage {
public:
    void Load() override {}
};
DESCRIBED(AuthoredPaytablePage, BasePaytablePage);

// Explains the wins of a machine without lines.
class AllPaysPaytablePage : public AuthoredPaytablePage {};
DESCRIBED(AllPaysPaytablePage, AuthoredPaytablePage);

// Shows one of the machine's symbols in the size of this object.
class PaytableSymbol : public Engine::Component {
public:
    void OnCreated() override { BasePaytablePage::CreateSymbol(_name, &Host(), 1); }

private:
    std::string _name;
    AUTHORED(PaytableSymbol, _name)
};
DESCRIBED(PaytableSymbol, Engine::Component);

// Shows an example of the reel window, defined by a text for each row: "PIC1* WILD* - K". A star lights the
// cell, and a dash leaves it empty. The window has the rows and reels of the machine, even if the text
// defines more or fewer.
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

// Scales a layout down if its content is higher than its parent. So the same page can show few symbols or
// many.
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
