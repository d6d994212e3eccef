#pragma once

#include "game/spin_service/model/Wins.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Engine {
class GridLayout;
class Image;
class Picture;
}  // namespace Engine

namespace Slots {

// The lines of a math model, with or without cascades. Empty for a machine that pays on all ways.
struct ModelLines {
    std::vector<SpinModel::Payline> shapes;
    bool paysFromTheRight = false;
};
ModelLines LinesOf(const SpinModel::MathModel& model);

// A line on the page of lines.
class PaytablePaylineView : public Engine::Component {
public:
    Engine::Ref<Engine::Label> PaylineNumber;
    Engine::Ref<Engine::Image> PaylineImage;

private:
    AUTHORED(PaytablePaylineView, PaylineNumber, PaylineImage)
};

// Shows each of the machine's lines as a small reel window in which the cells of the line are lit.
class PaylinesPageManager : public BasePaytablePage {
public:
    void Load() override;

private:
    void CreatePaylinePanel(const SpinModel::Payline& paylineData, Engine::Image& ground) const;

    Engine::Ref<Engine::GridLayout> GridLayoutGrp;
    Engine::Ref<PaytablePaylineView> PaytablePaylineViewPrefab;
    Engine::OptionalRef<Engine::Image> PaylineRule;
    std::shared_ptr<Engine::Picture> PaylineIndicatorOffTexture, PaylineIndicatorOnTexture, ClearTexture;
    AUTHORED(PaylinesPageManager, GridLayoutGrp, PaytablePaylineViewPrefab, PaylineRule,
             PaylineIndicatorOffTexture, PaylineIndicatorOnTexture, ClearTexture)
};

}  // namespace Slots
