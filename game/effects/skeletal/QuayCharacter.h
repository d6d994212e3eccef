#pragma once

#include "game/effects/skeletal/SpineAnimationAdapter.h"
#include "game/effects/skeletal/SpineRigContent.h"

namespace Slots {

// Somebody who lives in a scene, such as the lobby's gull: he idles, and reacts when he is touched. He is the
// first of his rigs.
//
//     "QuayCharacter": {"SpineRigs": {"Id": "gull", "Asset": "@Gull"},
//                       "animations": {"idle": "Idle", "startled": "Flap"}, "reaction": "startled"}
class QuayCharacter : public SpineRigCharacterContent {
public:
    void React();  // unless he is still at it
    void Play(const std::string& key) { _adapter.AnimationCtrl().QueueAnimations({key}); }

    void OnFrame() override { _adapter.OnUpdate(); }
    void CheckContent() override;

protected:
    void OnAwake() override;

private:
    AnimationKeyToNameMap _animations;
    std::vector<std::string> _reaction;  // keys
    std::string _idle = "idle", _skin;
    SpineAnimationAdapter _adapter;

    AUTHORED(QuayCharacter, _animations, _reaction, _idle, _skin, React, Play)
};

}  // namespace Slots
