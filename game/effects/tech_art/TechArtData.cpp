// Notes that artists keep about their effects. The game does not use them.
#include "engine/object/Described.h"
#include "game/effects/object_config/GameObjectConfig.h"

namespace Slots {

using Engine::Asset;

// Plain data: a named event with a kind and a list of numbers, exposed through AUTHORED.
class TechArtAnimEvent : public Asset {
public:
    enum class Types { Generic, Particle, Audio };
    // Boost.Describe sees only the enumerators listed here, so a new one must be added to both
    // lines.
    BOOST_DESCRIBE_NESTED_ENUM(Types, Generic, Particle, Audio)

    std::string eventName;
    Types Type = Types::Generic;
    std::vector<float> keys;
    AUTHORED(TechArtAnimEvent, eventName, Type, keys)
};
DESCRIBED(TechArtAnimEvent, Asset);

// One entry of TechArtConfigData. Type, DataType and Handler are set independently, and all three
// lists exist whatever DataType says.
struct TechArtDataList {
    enum class Types { Config, Opacity };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Config, Opacity)
    enum class DataTypes { String, Float };
    BOOST_DESCRIBE_NESTED_ENUM(DataTypes, String, Float)
    enum class Handlers { ConfigHandler, OpacityHandler };
    BOOST_DESCRIBE_NESTED_ENUM(Handlers, ConfigHandler, OpacityHandler)

    std::string dataName;
    Types Type = Types::Config;
    DataTypes DataType = DataTypes::String;
    Handlers Handler = Handlers::ConfigHandler;
    std::vector<std::string> stringList;
    std::vector<float> floatList;
    std::vector<GameObjectConfigEvent> eventList;
};
// The struct has no base class, hence the empty parentheses. A member that is not listed here
// stays invisible to code that uses the description.
BOOST_DESCRIBE_STRUCT(TechArtDataList, (),
                      (dataName, Type, DataType, Handler, stringList, floatList, eventList))

class TechArtConfigData : public Asset {
public:
    std::vector<TechArtDataList> dataList;
    AUTHORED(TechArtConfigData, dataList)
};
DESCRIBED(TechArtConfigData, Asset);

}  // namespace Slots
