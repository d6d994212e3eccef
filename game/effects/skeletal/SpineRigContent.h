#pragma once

#include "engine/scene/Component.h"
#include "game/effects/skeletal/AnimationKeys.h"

namespace Slots {

struct SpineRigConnection {
    std::string Id;
    Engine::Ref<Engine::SceneObject> Asset;  // the rig's template
};
BOOST_DESCRIBE_STRUCT(SpineRigConnection, (), (Id, Asset))

// Holds rigs by their ids, and the meaning of their animation keys. The game does not store such data:
// derived classes build it in `OnAwake`.
class SpineRigContent : public Engine::Component {
public:
    // May be null.
    const std::shared_ptr<ObjectAnimationInformationSet>& GetInfo() const { return SetupInfo; }
    // The first rig with this id, or null.
    Engine::Ref<Engine::SceneObject> GetRigById(const std::string& id);
    void Reload();  // call this after the list has changed

    std::shared_ptr<ObjectAnimationInformationSet> MakeInfo();
    void SaveInfo(const ObjectAnimationInformationSet& info);
    void Save();

    void OnCreated() final { OnAwake(); }

protected:
    virtual void OnAwake() { SetupInfo = MakeInfo(); }

    std::vector<SpineRigConnection> SpineRigs;
    std::shared_ptr<ObjectAnimationInformationSet> SetupInfo;

private:
    std::string SpineDataDirectory, SpineDataName;
    std::optional<std::map<std::string, SpineRigConnection>> SpineRigsById;

    AUTHORED(SpineRigContent, SpineRigs, SpineDataDirectory, SpineDataName)
};

class SpineRigCharacterContent : public SpineRigContent {
public:
    std::shared_ptr<ObjectAnimationInformation> GetInfoForCharacterName(const std::string& n) const {
        return SetupInfo ? SetupInfo->GetInfoForObjectKey(n) : nullptr;
    }
};

}  // namespace Slots
