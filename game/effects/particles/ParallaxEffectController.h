#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class IBonus;

// A layer of a scrolling background, and the strip of copies that is made from it.
struct ParallaxLayer {
    // The direction in which the view moves; the strip moves the other way.
    enum class MoveDirection { Left, Right };
    BOOST_DESCRIBE_NESTED_ENUM(MoveDirection, Left, Right)

    int GetMoveDirection() const { return moveDirection == MoveDirection::Left ? 1 : -1; }
    float Width() const;

    std::string Name;
    MoveDirection moveDirection = MoveDirection::Left;
    Engine::Ref<Engine::SceneObject> layer;
    float speed = 0;  // in units per second

    std::vector<Engine::Ref<Engine::SceneObject>> layerSet;  // ordered from left to right
    std::vector<Engine::Vector> layerStartPositions;
    Engine::Ref<Engine::SceneObject> mover, backLayer;
    Engine::Vector moverStartPostion;
    Engine::RoutineHandle moving;
};
BOOST_DESCRIBE_STRUCT(ParallaxLayer, (), (Name, moveDirection, layer, speed))

// Scrolls the background of a machine during free spins, endlessly and each layer at its own speed. After the
// width of a layer all its parts return exactly to their starting positions, so that rounding errors cannot
// add up.
//
// The rectangle of this object is the visible window: a copy whose centre leaves it moves to the other end of
// the strip. So the rectangle has to include the centres of the outer copies.
class ParallaxEffectController : public Engine::Component {
public:
    void Play();
    void Stop() { active = false; }  // the layers move back to their resting positions quickly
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
    int repeat = 1;                                        // the number of copies on each side of a layer
    Engine::OptionalRef<Engine::SceneObject> layerParent;  // without it the component does nothing
    bool active = false;
    bool debug = false;  // marks the ends of the window, and scrolls from the start

    Engine::Ref<Engine::SceneObject> origin, maxDistanceIndicatorLeft, maxDistanceIndicatorRight;

    AUTHORED(ParallaxEffectController, parallaxLayers, repeat, layerParent, active, debug, Play, Stop,
             StopWrapper)
};

}  // namespace Slots
