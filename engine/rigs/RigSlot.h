#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

class Rig;

// One cut-out of a rig, called like its object. It shows one of its attachments: its first picture is the one
// with the slot's own name, and "" is none. All of them hang on its object's pivot.
class RigSlot : public Component {
public:
    const std::string& Name() const { return Host().Name(); }
    const std::string& Attachment() const { return _attachment ? *_attachment : Name(); }
    bool HasAttachment(const std::string& name) const { return name.empty() || PictureOf(name); }
    void SetAttachment(std::string name);  // one that it does not have changes nothing

    const std::shared_ptr<Material>& CustomMaterial() const { return _material; }  // none: the rig's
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
    int _index = 0;  // in its order of drawing

    AUTHORED(RigSlot, _picture, _others, _attachment, _color, _material, SetAttachment)
};

}  // namespace Engine
