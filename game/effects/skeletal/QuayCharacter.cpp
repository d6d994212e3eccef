/*
 * Sets up a character from its authored keys: it builds the animation information for this one
 * object, initializes the adapter with it, and gives the adapter's queue its loop and rules. After
 * that, `React` merely queues keys.
 */
#include "game/effects/skeletal/QuayCharacter.h"

#include "engine/object/Described.h"
#include "engine/rigs/Rig.h"

namespace Slots {

DESCRIBED(QuayCharacter, SpineRigCharacterContent);

void QuayCharacter::OnAwake() {
    if (SpineRigs.empty()) return;
    const ObjectToAssetLink link{Host().Name(), SpineRigs.front().Id, _skin};
    SetupInfo = std::make_shared<ObjectAnimationInformationSet>();
    SetupInfo->AddObjectLink(link);
    for (const auto& [key, animation] : _animations) {
        SetupInfo->AddAnimationOptionToMap(key, animation);
        SetupInfo->AddAnimationSelectionToList(link.AssetId, "", key);
    }

    _adapter.Skeleton = &Host();
    _adapter.Initialize(GetInfoForCharacterName(link.ObjectKey), GetRigById(link.AssetId),
                        link.FullIdentifier(), _skin);
    // The loop and the rules belong to this controller. `Clean` of the adapter replaces it, so
    // they would have to be set again.
    IQueuedAnimationController& queue = _adapter.AnimationCtrl();
    queue.ChangeLoopingAnimationTo(_idle);
    // With a reaction of "a", "b", neither key is interrupted, and a second reaction, which begins
    // with "a", is dropped instead of queued.
    for (const std::string& key : _reaction) {
        queue.AddNeverInterruptedAnimation(key);
        queue.AddUnableToBeQueuedAnimations(key);
    }
}

void QuayCharacter::React() { _adapter.AnimationCtrl().QueueAnimations(_reaction); }

void QuayCharacter::CheckContent() {
    const Engine::SceneObject* asset = SpineRigs.empty() ? nullptr : SpineRigs.front().Asset.Get();
    const Engine::Rig* rig = asset ? asset->Get<Engine::Rig>() : nullptr;
    if (!rig) throw std::runtime_error("it has no rig");
    for (const auto& [key, animation] : _animations)
        if (!rig->HasAnimation(animation))
            throw std::runtime_error("its rig has no animation '" + animation + "'");
    // When played, a key without an animation is skipped silently, so it is caught here.
    std::vector<std::string> keys = _reaction;
    keys.push_back(_idle);
    for (const std::string& key : keys)
        if (!_animations.contains(key)) throw std::runtime_error("it has no animation for '" + key + "'");
}

}  // namespace Slots
