#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/effects/object_config/GameObjectItems.h"

namespace Slots {

struct GameObjectDataString {
    std::string name, value;
};
BOOST_DESCRIBE_STRUCT(GameObjectDataString, (), (name, value))

template <class Number>
struct GameObjectDataNumber : RampHolder {
    enum class Types { None, Score };
    BOOST_DESCRIBE_NESTED_ENUM(Types, None, Score)

    std::string name;
    Types Type = Types::None;
    Number value = 0;
    float duration = 0;  // seconds for counting up to the value

    BOOST_DESCRIBE_CLASS(GameObjectDataNumber, (), (name, Type, value, duration), (), ())
};
using GameObjectDataInt = GameObjectDataNumber<std::int32_t>;
using GameObjectDataLong = GameObjectDataNumber<std::int64_t>;

// Connects the values of one name to an object that shows them.
struct GameObjectDataConnection {
    enum class Types {
        Text,     // shown on the label of the target
        Score,    // shown on the label of the target; counts up from 0 whenever the value changes
        SetState  // the value is the name of the state that the target gets
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Text, Score, SetState)

    std::string name;
    Types Type = Types::Text;
    ObjectRef target;
};
BOOST_DESCRIBE_STRUCT(GameObjectDataConnection, (), (name, Type, target))

// Named texts and numbers, which the game sets and content shows. Setting a value changes all entries of that
// name, but never adds one; reading returns the first.
class GameObjectDataConfig : public Engine::Component {
public:
    void SetString(std::string_view name, const std::string& value);
    std::optional<std::string> GetString(std::string_view name) const;
    void SetInt(std::string_view name, std::int32_t value);
    std::int32_t GetInt(std::string_view name) const;  // -1 if there is no entry
    void SetLong(std::string_view name, std::int64_t value);
    std::int64_t GetLong(std::string_view name) const;  // -1 if there is no entry

    std::vector<GameObjectDataString> DataStrings;
    std::vector<GameObjectDataInt> DataInts;
    std::vector<GameObjectDataLong> DataLongs;

private:
    std::string _name;  // for authors only; the game does not use these two
    Engine::OptionalRef<Engine::SceneObject> _target;

    AUTHORED(GameObjectDataConfig, DataStrings, DataInts, DataLongs, _name, _target)
};

}  // namespace Slots
