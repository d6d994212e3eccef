#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Engine {

class Animator;

// Names of states and parameters are compared by their hashes.
constexpr std::size_t HashOf(std::string_view name) {
    std::uint64_t hash = 0xcbf29ce484222325;
    for (const char letter : name) hash = (hash ^ std::uint8_t(letter)) * 0x100000001b3;
    return hash;
}

// Accepts a name or its hash.
struct NameHash {
    constexpr NameHash(std::size_t hash) : hash(hash) {}
    template <class Text>
        requires std::is_convertible_v<const Text&, std::string_view>
    constexpr NameHash(const Text& name) : hash(HashOf(name)), text(name) {}

    std::size_t hash;
    std::string_view text = {};  // for messages, where it is known
};

// An animator's state at one moment.
struct StateInfo {
    std::size_t nameHash = 0, fullPathHash = 0;  // HashOf("Hitch"), HashOf("Base Layer.Hitch")
    float normalizedTime = 0;                    // 1 when it has been played once, 2 after a second pass
    float length = 0;                            // seconds that a pass takes, at the state's speed
    bool loop = false;
    int layer = 0;

    bool IsName(NameHash name) const { return name.hash == nameHash || name.hash == fullPathHash; }
};

// Attached to a state by an artist, and told when an animator enters and leaves that state. Each animator has
// its own instance for each such state.
class StateBehaviour : public Object {
public:
    virtual void OnStateEnter(Animator&, const StateInfo&) {}
    virtual void OnStateExit(Animator&, const StateInfo&) {}
    virtual void OnStateUpdate(Animator&, const StateInfo&) { _updates = false; }  // each frame in between

private:
    friend class AnimatorLayer;
    bool _updates = true;  // false once the class is known to have no update; the animator can then rest
};

}  // namespace Engine
