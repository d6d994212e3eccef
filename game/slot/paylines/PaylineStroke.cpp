/*
 * Creates one copy of the line template on the machine's payline canvas for each line, and gives
 * its points and colour to the line renderers in it. The copies add up in _vectorLines, so several
 * lines can be on show, until RemoveAllPaylines destroys them together.
 */
#include "game/slot/paylines/PaylineStroke.h"

#include "engine/object/Described.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineMaterialHandler.h"

namespace Slots {

using Engine::Asset, Engine::Vector;
DESCRIBED(PaylineStroke, Asset);

void PaylineStroke::AddPayline(int paylineIndex, Engine::Color paylineColor,
                               std::vector<Vector> symbolPositions, float paylineXOffset,
                               std::optional<float> leftYOffset, std::optional<float> rightYOffset,
                               bool isRightToLeftEval) {
    const auto machine = SlotsEngineGetCurrentGame();
    Engine::Canvas* canvas = machine ? machine->PaylineCanvas() : nullptr;
    if (symbolPositions.empty() || !canvas || !_lineTemplate) return;

    const Vector first = symbolPositions.front(), last = symbolPositions.back();
    // The points come in reading direction, so the sign turns with it. With an offset of 0.5, a
    // line from -4 to 4 becomes -4.5 to 4.5, and a line from 4 to -4 becomes 4.5 to -4.5.
    const float beyond = isRightToLeftEval ? -paylineXOffset : paylineXOffset;
    symbolPositions.insert(symbolPositions.begin(), {first.x - beyond, leftYOffset.value_or(first.y)});
    symbolPositions.push_back({last.x + beyond, rightYOffset.value_or(last.y)});

    Engine::SceneObject& line = Engine::Content::Copy(*_lineTemplate, &canvas->Host());
    line.SetName("Payline: " + std::to_string(paylineIndex));
    _vectorLines.emplace_back(&line);
    // Includes the line's shadow and glow.
    for (auto* renderer : line.GetAllInChildren<Engine::LineRenderer>(true)) {
        renderer->SetPositions(symbolPositions);
        renderer->SetColors(paylineColor, paylineColor);
    }
    // Comes after the loop because the handler reads the colour back from the renderer.
    if (auto* handler = line.Get<PaylineMaterialHandler>()) handler->SetColorProperty();
}

void PaylineStroke::RemoveAllPaylines() {
    for (const auto& line : _vectorLines) Engine::Destroy(line);
    _vectorLines.clear();
}

}  // namespace Slots
