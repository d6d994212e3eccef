/*
 * Chooses the picture of the current attachment, lets the rig replace it by its skin and draws it
 * as one quad with the rig's order and material, unless the slot has its own material.
 */
#include "engine/rigs/RigSlot.h"

#include "engine/object/Described.h"
#include "engine/rigs/Rig.h"

namespace Engine {

DESCRIBED(RigSlot, Component);

const Picture* RigSlot::PictureOf(const std::string& attachment) const {
    if (attachment == Name()) return _picture.get();
    const auto other = _others.find(attachment);
    return other == _others.end() ? nullptr : other->second.get();
}

void RigSlot::SetAttachment(std::string name) {
    if (HasAttachment(name)) _attachment = std::move(name);
}

void RigSlot::OnDraw(Painter& painter) {
    const Picture* picture = _attachment ? PictureOf(*_attachment) : _picture.get();
    if (!picture || !_rig || !_rig->IsActiveAndEnabled()) return;
    picture = &_rig->InSkin(*picture);

    // A copy, so that order and material don't reach the object's other components and children.
    Painter own = painter;
    _rig->Prepare(own, *this);
    // The slot's object has the size of the first picture. Other pictures are drawn larger or smaller by
    // their own size.
    const Vector first = _picture ? _picture->Size() : picture->Size();
    // If the first picture is 100 wide and this one 200, corners at -50 and 50 move to -100 and
    // 100, so the pivot stays in place.
    const Vector scale{picture->Size().x / first.x, picture->Size().y / first.y};
    own.Quad(picture->GetPart(), own.Min() * scale, own.Max() * scale, _color);
}

void RigSlot::CheckContent() {
    Rig* rig = GetInParents<Rig>();
    if (!rig || !std::ranges::count(rig->SlotNames(), Name()))
        throw std::runtime_error("no rig above it names it among its slots");
    if (!_picture) throw std::runtime_error("its picture is missing");
    if (!HasAttachment(Attachment())) throw std::runtime_error("it has no attachment '" + Attachment() + "'");
}

}  // namespace Engine
