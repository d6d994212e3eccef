/*
 * Plays keys on a copy of a rig that is placed below `Skeleton`. In `OnUpdate` the controller
 * chooses a key, and calls back into `SetAnimation`, which translates it into the name of a rig
 * animation. The rig's signals return to the controller as `EndAnimation`. `Clean` hides the rig
 * but keeps it, so that the next `Initialize` can use it again for the same asset.
 */
#include "game/effects/skeletal/SpineAnimationAdapter.h"

#include "engine/rigs/Rig.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/core/text/Format.h"
#include "game/effects/EffectTools.h"

namespace Slots {

// The new controller has no looping key either, until the owner sets one.
void SpineAnimationAdapter::MakeController() {
    const auto controller =
        std::make_shared<QueuedAnimationController>(Tied(this, [this](AnimationBundle& bundle) {
            if (const auto key = bundle.GetNextAnimationName()) SetAnimation(*key, bundle.IsLoopingAnimation);
        }));
    controller->ClearActiveAnimation = Tied(this, [this] { ClearTracks(); });
    _animationCtrl = controller;
}

void SpineAnimationAdapter::Initialize(std::shared_ptr<ObjectAnimationInformation> info,
                                       const Engine::SceneObject* asset, std::string uniqueId,
                                       std::optional<std::string> skinId) {
    // A failed attempt leaves `_isInitialized` unset, so it can be repeated. After a successful
    // one, `Clean` has to come first.
    if (_isInitialized || !Skeleton || !asset || !asset->Get<Engine::Rig>()) return;
    UniqueAcrossAllRigsReferenceId = std::move(uniqueId);
    Info = std::move(info);
    // The kept rig still has the skin and pose of its last use, and `Clean` has disabled it. So
    // even a missing skin id is applied here, as an empty name, while a fresh copy keeps the skin
    // it came with.
    if (asset == Asset && _rig) {
        _rig->SetSkin(skinId.value_or(""));
        _rig->SetToSetupPose();
        SetValid(true);
    } else {
        if (_rig) Engine::Destroy(&_rig->Host());
        Asset = asset;
        _rig = &Engine::Content::Copy(*asset->Get<Engine::Rig>(), Skeleton);
        _rig->Host().SetLayer(Skeleton->Layer());
        if (skinId) _rig->SetSkin(*skinId);
    }
    _isInitialized = true;
}

void SpineAnimationAdapter::Clean() {
    if (!std::exchange(_isInitialized, false)) return;
    _hasAddedEndCondition = false;
    if (Skeleton) {
        Engine::Placement& place = Skeleton->place;
        place.scale = {1, 1}, place.position = place.tilt = {}, place.turn = 0;
    }
    if (_rig) {
        // The listeners go first, so that clearing the tracks cannot end a bundle of the old
        // controller. The rig is called directly, because the adapter's own `ClearTracks` does
        // nothing once `_isInitialized` is false.
        _rig->End.RemoveListenersOf(this);
        _rig->Complete.RemoveListenersOf(this);
        _rig->ClearTracks();
    }
    SetValid(false);
    MakeController();
}

// ---- Playing ----

void SpineAnimationAdapter::OnUpdate() {
    const auto controller = _animationCtrl;
    controller->PrepareForAnimationAttempt();
    // Checked after the preparation, because its callbacks may have cleaned the adapter.
    if (!_isInitialized || !_rig || IsAnimating()) return;
    AddCompleteState([controller] { controller->EndAnimation(); });
    controller->PlayNextAnimation();
}

void SpineAnimationAdapter::AddCompleteState(std::function<void()> action) {
    if (!_rig || std::exchange(_hasAddedEndCondition, true)) return;
    // One animation may raise both signals. If the first has ended the bundle, the second finds
    // none and does nothing, as long as no other has begun.
    _rig->End.Add(this, action);
    _rig->Complete.Add(this, action);
}

// An unknown key is ignored, while a known one whose animation is not in the rig is reported.
// Neither starts anything, so if the rig stays idle, the next `OnUpdate` moves on in the queue.
void SpineAnimationAdapter::SetAnimation(const std::string& animationKey, bool isBase) {
    if (!Info || !_rig) return;
    const auto option = Info->AnimationOptions.find(animationKey);
    if (option == Info->AnimationOptions.end()) return;
    const std::string& name = option->second;
    if (_rig->HasAnimation(name))
        _rig->SetAnimation(name, isBase);
    else
        Effects::Tell(Format("Failed to find Animation: {0}, {1}{0}, {2}", name,
                             UniqueAcrossAllRigsReferenceId, isBase));
}

bool SpineAnimationAdapter::IsAnimating() const { return _isInitialized && _rig && _rig->IsAnimating(); }

void SpineAnimationAdapter::ClearTracks() {
    if (_isInitialized && _rig) _rig->ClearTracks();
}

// ---- Showing ----

void SpineAnimationAdapter::SetValid(bool isValid) {
    if (_rig) _rig->SetEnabled(isValid);
}

void SpineAnimationAdapter::SetLayerName(std::string n) {
    if (_rig) _rig->SetSortingLayerName(std::move(n));
}

void SpineAnimationAdapter::SetLayerOrder(int o) {
    if (_rig) _rig->SetSortingOrder(o);
}

void SpineAnimationAdapter::SetActive(bool isActive) {
    if (Skeleton) Skeleton->SetActive(isActive);
}

}  // namespace Slots
