#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/render/RendererComponent.h"
#include "engine/rigs/RigSlot.h"

namespace Engine {

// A character of cut-out pictures. Its bones are the objects below it, its animations the states of the
// animator beside it; content/README.md has an example.
//
// Slots are drawn with its material and in its sorting layer, slot i with its order + i: so an effect can lie
// between two of them.
class Rig : public RendererComponent {
public:
    // ---- Slots, from the back to the front, and bones: also while its object is switched off ----

    const std::vector<std::string>& SlotNames() const { return _slots; }
    const std::vector<Ref<RigSlot>>& Slots();
    RigSlot* FindSlot(std::string_view name);          // null if there is none
    int DrawIndex(std::string_view slotName) const;    // -1 if there is no such slot
    std::string SetupAttachment(const RigSlot& slot);  // the picture that the template gives the slot
    // The nearest object of that name below the rig, or null. A pose that is set on it stays until a clip
    // moves the bone.
    SceneObject* FindBone(std::string_view name) const;
    void SetToSetupPose();

    // A skin replaces pictures by name. "" and unknown skins replace none.
    void SetSkin(std::string name) { _skin = std::move(name); }

    // ---- Its track: for an owner that plays one animation after another ----

    bool HasAnimation(const std::string& name) const;
    void SetAnimation(const std::string& name, bool loop);
    void ClearTracks();  // stops all animations; the rig keeps its pose
    bool IsAnimating() const { return _track.has_value(); }
    Event<> Complete;  // the animation has been played once more
    Event<> End;       // the animation was cleared or replaced

    void OnCreated() override { Build(); }
    void OnDisabled() override;
    void OnLateFrame() override;
    void CheckContent() override;

protected:
    void Render(const Painter&) override {}  // the slots draw themselves

private:
    friend class RigSlot;

    struct Bone {
        Ref<SceneObject> object;
        Placement setup;
    };
    struct Track {
        std::string animation;
        bool loop = false, isComplete = false;
    };

    void Build();
    void Prepare(Painter& painter, const RigSlot& slot) const;
    const Picture& InSkin(const Picture& picture) const;

    std::vector<std::string> _slots;
    std::map<std::string, std::map<std::string, std::shared_ptr<Picture>>> _skins;
    std::string _skin;

    bool _isBuilt = false;
    std::vector<Ref<RigSlot>> _found;
    std::vector<std::string> _setupAttachments;  // of each slot
    std::vector<Bone> _bones;
    std::optional<Track> _track;

    AUTHORED(Rig, _slots, _skins, _skin, SetSkin, SetToSetupPose)
};

}  // namespace Engine
