#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// The direction of a swipe, or in which a list moves.
enum class Direction { None, Up, Right, Down, Left };
BOOST_DESCRIBE_ENUM(Direction, None, Up, Right, Down, Left)

namespace GameUtils {

constexpr bool IsHorizontal(Direction d) { return d == Direction::Right || d == Direction::Left; }
constexpr bool IsVertical(Direction d) { return d == Direction::Up || d == Direction::Down; }
constexpr Direction OppositeDirection(Direction d) {
    switch (d) {
        case Direction::Up: return Direction::Down;
        case Direction::Right: return Direction::Left;
        case Direction::Down: return Direction::Up;
        case Direction::Left: return Direction::Right;
        default: return Direction::None;
    }
}

}  // namespace GameUtils
}  // namespace Slots
