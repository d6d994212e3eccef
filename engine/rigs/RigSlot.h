#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

class Rig;

// A cut-out picture of a rig, named like its object. A slot shows one of its attachments at a time: the first
// has the slot's own name, and "" shows nothing. All attachments lie around the pivot of the object.
class RigSlot : public Component {
public:
    const std::string& Name() const { return Host().Name(); }
    const std::string& Attachment() const { return _attachment ? *_attachment : Name(); }
    bool HasAttachment(const std::string& name) const { return name.empty() || PictureOf(name); }
    void SetAttachment(std::string name);  // an unknown name changes nothing

    const std::shared_ptr<Material>& CustomMaterial() const { return _material; }  // null for that of the rig
    void SetCustomMaterial(std::shared_ptr<Material> material) { _material = std::move(material); }

    void OnDraw(Painter& painter) override;
    Vector NaturalSize() const override { return _picture ? _picture->Size() : Vector(); }
    void CheckContent() override;

private:
    friend class Rig;

    const Picture* PictureOf(const std::string& attachment) const;

    std::shared_ptr<Picture> _picture;
    std::map<std::string, std::shared_ptr<Picture>> _others;
    std::optional<std::string> _attachment;
    Color _color;
    std::shared_ptr<Material> _material;

    Ref<Rig> _rig;
    int _index = 0;  // in the rig's order of drawing

    AUTHORED(RigSlot, _picture, _others, _attachment, _color, _material, SetAttachment)
};

}  // namespace Engine
