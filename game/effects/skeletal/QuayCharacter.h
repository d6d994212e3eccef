#pragma once

#include "game/effects/skeletal/SpineAnimationAdapter.h"
#include "game/effects/skeletal/SpineRigContent.h"

namespace Slots {

// A character in a scene, such as the lobby's gull. It plays an idle animation, and reacts when the player
// touches it. It uses the first rig of its list.
//
//     "QuayCharacter": {"SpineRigs": {"Id": "gull", "Asset": "@Gull"},
//                       "animations": {"idle": "Idle", "startled": "Flap"}, "reaction": "startled"}
class QuayCharacter : public SpineRigCharacterContent {
public:
    void React();  // does nothing while a reaction is playing
    void Play(const std::string& key) { _adapter.AnimationCtrl().QueueAnimations({key}); }

    void OnFrame() override { _adapter.OnUpdate(); }
    void CheckContent() override;

protected:
    void OnAwake() override;

private:
    AnimationKeyToNameMap _animations;
    std::vector<std::string> _reaction;  // animation keys
    std::string _idle = "idle", _skin;
    SpineAnimationAdapter _adapter;

    AUTHORED(QuayCharacter, _animations, _reaction, _idle, _skin, React, Play)
};

}  // namespace Slots
