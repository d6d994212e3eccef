/*
 * Flies the text of a jackpot to a point in the world and later brings it back to its place.
 * `MoveTo` has to come before `SlideIn`, because it saves the placement that `SlideIn` restores
 * after the text has left its parent for the game canvas.
 */
#include "game/features/symbol_jackpots/SymbolTriggeredJackpotDisplayText.h"

#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rectangle.h"
#include "game/effects/CurvePhase.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolTriggeredJackpotDisplayText, Component);

void SymbolTriggeredJackpotDisplayText::Initialize(SlotGame* slotGame) { _slotGame = slotGame; }
void SymbolTriggeredJackpotDisplayText::SetText(const std::string& text) { _text->SetText(text); }

Engine::Routine SymbolTriggeredJackpotDisplayText::MoveTo(Engine::Vector target, float seconds,
                                                          Engine::Curve xCurve, Engine::Curve yCurve) {
    _place = Host().place;
    const float halfText = _text->RenderedSize().x / 2;  // the flight is measured from the middle of the text
    // With a host 200 wide and a text 80 wide, the pivot becomes 1 - 40 / 200 = 0.8, the middle of
    // the right-aligned text. Moving the position left by the same 40 makes up for a pivot that
    // was at the right edge.
    Host().place.pivot = {1 - halfText / Engine::SizeOf(Host()).x, 0.5f};
    Host().place.position.x -= halfText;
    Host().SetParent(&_slotGame->GameCanvas()->Host());
    Host().SetSiblingIndex(1);

    // Read only after the pivot and the parent have changed, so that the path begins at the middle
    // of the text.
    const Engine::Vector start = Host().WorldPosition();
    co_await CurvePhase(seconds, Engine::Curve::Linear(), [&](float part) {
        const Engine::Vector straight = Lerp(start, target, part);
        Host().SetWorldPosition({straight.x + xCurve.Evaluate(part), straight.y * yCurve.Evaluate(part)});
    });
    // The curves need not end at 0 and 1, so the exact target is set at the end.
    Host().SetWorldPosition(target);
}

Engine::Routine SymbolTriggeredJackpotDisplayText::SlideIn(Engine::Vector start, Engine::Vector end,
                                                           float seconds) {
    Host().SetParent(_parent, Engine::Reparent::KeepLocalPlace);
    Host().place = _place;
    // Replaces the position that `_place` has just restored. Unlike the target of `MoveTo`, both
    // ends of this path are relative to the parent.
    Host().SetPosition(start);
    co_await CurvePhase(seconds, Engine::Curve::Linear(),
                        [&](float part) { Host().SetPosition(Lerp(start, end, part)); });
}

}  // namespace Slots
