/*
 * Fills a grid with one small reel window for each payline of the machine. LinesOf reads the lines
 * from whichever payline evaluation the math model has, Load copies the prefab once for each line,
 * and CreatePaylinePanel hands the shape to a PaylinePanel that paints the cells whenever it is
 * drawn. PaytableFigures uses LinesOf too, so its counts and directions come from the same data as
 * this page.
 */
#include "game/wins/paytable/PaylinesPageManager.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/checks/KVNAssert.h"
#include "game/core/text/Format.h"
#include "game/reels/MathModelExtensions.h"

namespace Slots {

DESCRIBED(PaytablePaylineView, Engine::Component);
DESCRIBED(PaylinesPageManager, BasePaytablePage);

// Draws the cells of a line directly from the atlas, so that no texture has to be created and released.
class PaylinePanel : public Engine::Component {
public:
    // Cells are square and the window is centred: in a room of 100 x 60, 5 reels and 3 rows give a
    // side of 20 and a top left corner 50 left of and 30 above the centre.
    void OnDraw(Engine::Painter& painter) override {
        const Engine::Vector room = painter.Max() - painter.Min();
        const float side = std::min(room.x / float(shape.size()), room.y / float(rows));
        const Engine::Vector topLeft = (painter.Min() + painter.Max()) * 0.5f +
                                       Engine::Vector{-float(shape.size()), float(rows)} * (side / 2);
        for (std::size_t reel = 0; reel < shape.size(); ++reel)
            for (int row = 0; row < rows; ++row) {
                // Row 0 is the top row. The corner computed here is the lower left one, hence row
                // + 1.
                const Engine::Vector from = topLeft + Engine::Vector{float(reel), -float(row + 1)} * side;
                painter.Draw(shape[reel] == row ? *on : *off, from, from + Engine::Vector{side, side});
            }
    }

    SpinModel::Payline shape;
    int rows = 0;
    std::shared_ptr<Engine::Picture> on, off;
};

ModelLines LinesOf(const SpinModel::MathModel& model) {
    const auto of = [](const auto& evaluation) {
        return ModelLines{evaluation.Paylines.value_or(std::vector<SpinModel::Payline>()),
                          evaluation.Directions && std::ranges::count(*evaluation.Directions, "RightToLeft")};
    };
    using MathModelExtensions::GetEvaluation;
    // Cascading lines take precedence. A model with neither evaluation gives no shapes.
    if (const auto cascading = GetEvaluation<SpinModel::CascadingPaylineEvaluation>(model))
        return of(*cascading);
    if (const auto plain = GetEvaluation<SpinModel::PaylineEvaluation>(model)) return of(*plain);
    return {};
}

void PaylinesPageManager::Load() {
    const auto shapes = LinesOf(*Machine().MathModel()).shapes;
    if (!KVNAssert::MustBeFalse(shapes.empty(), "No paylines to draw!")) return;
    for (std::size_t i = 0; i < shapes.size(); ++i) {
        auto& view = Engine::Content::Copy(*PaytablePaylineViewPrefab, &GridLayoutGrp->Host());
        view.Host().SetName("PaytablePaylineView" + std::to_string(i));
        view.PaylineNumber->SetText(std::to_string(i + 1));
        CreatePaylinePanel(shapes[i], *view.PaylineImage);
    }
}

// If the line does not have an entry for each reel, only the matching part is drawn.
void PaylinesPageManager::CreatePaylinePanel(const SpinModel::Payline& paylineData,
                                             Engine::Image& ground) const {
    const auto& heights = Machine().MathModel()->ReelWindowHeights;
    // Returning before the override leaves the prefab's own picture in place.
    if (!SpinModel::HasAny(heights) || !PaylineIndicatorOnTexture || !PaylineIndicatorOffTexture) return;
    if (paylineData.size() != heights->size())
        Engine::LogError(Format("Invalid payline: {0}/{1}", heights->size(), paylineData.size()));
    ground.SetOverridePicture(ClearTexture);
    Engine::SceneObject& cells = ground.Host().AddChild("Cells");
    SetAnchors(cells.place, "fill");
    auto& panel = cells.Add<PaylinePanel>();
    panel.shape = paylineData;
    // OnDraw takes its number of columns from the shape, so surplus entries are cut off here.
    panel.shape.resize(heights->size());
    // The first reel sets the number of rows for all reels; an unset height counts as 1.
    panel.rows = heights->front().value_or(1);
    panel.on = PaylineIndicatorOnTexture;
    panel.off = PaylineIndicatorOffTexture;
}

}  // namespace Slots
