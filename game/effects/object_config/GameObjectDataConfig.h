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
    float duration = 0;  // of the count with which it is shown

    BOOST_DESCRIBE_CLASS(GameObjectDataNumber, (), (name, Type, value, duration), (), ())
};
using GameObjectDataInt = GameObjectDataNumber<std::int32_t>;
using GameObjectDataLong = GameObjectDataNumber<std::int64_t>;

// Ties the values of one name to an object that shows them.
struct GameObjectDataConnection {
    enum class Types {
        Text,     // on its label
        Score,    // on its label, counted up from 0 whenever it changes
        SetState  // the text names the state that it is put into
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Text, Score, SetState)

    std::string name;
    Types Type = Types::Text;
    ObjectRef target;
};
BOOST_DESCRIBE_STRUCT(GameObjectDataConnection, (), (name, Type, target))

// Texts and numbers that the game writes by name, and that content shows as it likes. Setting writes all of
// that name and adds none; getting reads the first.
class GameObjectDataConfig : public Engine::Component {
public:
    void SetString(std::string_view name, const std::string& value);
    std::optional<std::string> GetString(std::string_view name) const;
    void SetInt(std::string_view name, std::int32_t value);
    std::int32_t GetInt(std::string_view name) const;  // -1: there is none
    void SetLong(std::string_view name, std::int64_t value);
    std::int64_t GetLong(std::string_view name) const;  // likewise

    std::vector<GameObjectDataString> DataStrings;
    std::vector<GameObjectDataInt> DataInts;
    std::vector<GameObjectDataLong> DataLongs;

private:
    std::string _name;  // notes for authors
    Engine::OptionalRef<Engine::SceneObject> _target;

    AUTHORED(GameObjectDataConfig, DataStrings, DataInts, DataLongs, _name, _target)
};

}  // namespace Slots
