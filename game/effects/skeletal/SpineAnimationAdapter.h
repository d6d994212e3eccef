#pragma once

#include "engine/scene/SceneObject.h"
#include "game/effects/skeletal/AnimationKeys.h"
#include "game/effects/skeletal/QueuedAnimationController.h"

namespace Engine {
class Rig;
}

namespace Slots {

class IDisplayAdapter {
public:
    virtual ~IDisplayAdapter() = default;

    virtual void SetLayerName(std::string n) = 0;
    virtual void SetLayerOrder(int o) = 0;
    virtual void SetActive(bool isActive) = 0;
    virtual Engine::Ref<Engine::SceneObject> GetTransform() const = 0;
};

// Plays a queue of animation keys on a rig. The owner sets `Skeleton`, calls `Initialize`, queues animations
// on `AnimationCtrl`, and calls `OnUpdate` in each frame.
class SpineAnimationAdapter final : public Engine::Object, public IDisplayAdapter {
public:
    SpineAnimationAdapter() { MakeController(); }
    SpineAnimationAdapter(const SpineAnimationAdapter&) = delete;

    Engine::Ref<Engine::SceneObject> Skeleton;  // the parent of the rig's copy
    void Initialize(std::shared_ptr<ObjectAnimationInformation> info, const Engine::SceneObject* asset,
                    std::string uniqueId, std::optional<std::string> skinId);
    bool IsInitialized() const { return _isInitialized; }
    bool IsAssetReady() const { return Asset; }
    // Call this before the adapter is reused for another object; clears the queue and its rules.
    void Clean();

    IQueuedAnimationController& AnimationCtrl() const { return *_animationCtrl; }
    void OnUpdate();

    void SetAnimation(const std::string& animationKey, bool isBase);
    bool IsAnimating() const;
    void AddCompleteState(std::function<void()> action);  // has an effect only once after each initialization
    void ClearTracks();
    void SetValid(bool isValid);  // false hides the rig

    void SetLayerName(std::string n) override;
    void SetLayerOrder(int o) override;
    void SetActive(bool isActive) override;
    Engine::Ref<Engine::SceneObject> GetTransform() const override { return Skeleton; }

private:
    void MakeController();

    // Shared, because a callback of the controller may call `Clean`, which replaces it.
    std::shared_ptr<IQueuedAnimationController> _animationCtrl;
    std::shared_ptr<ObjectAnimationInformation> Info;
    Engine::Ref<const Engine::SceneObject> Asset;
    Engine::Ref<Engine::Rig> _rig;
    std::string UniqueAcrossAllRigsReferenceId;
    bool _isInitialized = false, _hasAddedEndCondition = false;
};

}  // namespace Slots
