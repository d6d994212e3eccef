#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class IBonus;

// One layer of a background that scrolls, and the strip of copies that is made of it.
struct ParallaxLayer {
    enum class MoveDirection { Left, Right };  // where the view travels; the strip moves the other way
    BOOST_DESCRIBE_NESTED_ENUM(MoveDirection, Left, Right)

    int GetMoveDirection() const { return moveDirection == MoveDirection::Left ? 1 : -1; }
    float Width() const;

    std::string Name;
    MoveDirection moveDirection = MoveDirection::Left;
    Engine::Ref<Engine::SceneObject> layer;
    float speed = 0;  // units a second

    std::vector<Engine::Ref<Engine::SceneObject>> layerSet;  // from the left
    std::vector<Engine::Vector> layerStartPositions;
    Engine::Ref<Engine::SceneObject> mover, backLayer;
    Engine::Vector moverStartPostion;
    Engine::RoutineHandle moving;
};
BOOST_DESCRIBE_STRUCT(ParallaxLayer, (), (Name, moveDirection, layer, speed))

// Scrolls a machine's background while free spins are played, each layer at its own speed and without end.
// After each layer's width everything snaps back to where it was, so nothing drifts.
//
// Its own rectangle is the window: a copy whose middle leaves it goes to the back. So it has to reach beyond
// the middles of the outer copies.
class ParallaxEffectController : public Engine::Component {
public:
    void Play();
    void Stop() { active = false; }  // the layers hurry to where they rest
    void StopWrapper(std::int64_t /*argPayout*/) { Stop(); }
    bool IsMoving() const;

    void OnStarted() override;
    void CheckContent() override;

private:
    void BuildStrip(ParallaxLayer& layer);
    Engine::SceneObject& CreateDistanceTarget(std::string name, float x);
    Engine::Routine FollowMachine();
    void Follow(IBonus* bonus);

    Engine::Routine Move(std::size_t index);
    void SendStraysBack(ParallaxLayer& layer) const;
    static void ResetAll(ParallaxLayer& layer);

    std::vector<ParallaxLayer> parallaxLayers;
    int repeat = 1;                                        // copies on each side of a layer
    Engine::OptionalRef<Engine::SceneObject> layerParent;  // none: it does nothing
    bool active = false;
    bool debug = false;  // shows the window's ends, and plays from the start

    Engine::Ref<Engine::SceneObject> origin, maxDistanceIndicatorLeft, maxDistanceIndicatorRight;

    AUTHORED(ParallaxEffectController, parallaxLayers, repeat, layerParent, active, debug, Play, Stop,
             StopWrapper)
};

}  // namespace Slots
