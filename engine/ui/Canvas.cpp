/*
 * Puts its object on the screen, if so set, before the sorting group draws.
 */
#include "engine/ui/Canvas.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Canvas, SortingGroup);

void Canvas::OnDraw(Painter& painter) {
    if (_onScreen) painter.PutOnScreen(Host());
    SortingGroup::OnDraw(painter);
}

}  // namespace Engine
