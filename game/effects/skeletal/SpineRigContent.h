#pragma once

#include "engine/scene/Component.h"
#include "game/effects/skeletal/AnimationKeys.h"

namespace Slots {

struct SpineRigConnection {
    std::string Id;
    Engine::Ref<Engine::SceneObject> Asset;  // the rig's template
};
BOOST_DESCRIBE_STRUCT(SpineRigConnection, (), (Id, Asset))

// Rigs by their ids, and what their keys mean. The game stores no such sets: a class that derives from it
// builds its own in `OnAwake`.
class SpineRigContent : public Engine::Component {
public:
    const std::shared_ptr<ObjectAnimationInformationSet>& GetInfo() const { return SetupInfo; }  // or none
    Engine::Ref<Engine::SceneObject> GetRigById(const std::string& id);  // the first with that id, or none
    void Reload();                                                       // after the list has changed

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
