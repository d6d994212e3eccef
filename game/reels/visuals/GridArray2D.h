#pragma once

#include <string>
#include <vector>

#include "engine/object/Value.h"
#include "engine/render/Color.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

// One row of the table.
template <class T>
struct GridRow {
    std::vector<T> array;
};
struct FloatArray : GridRow<float> {
    float MaxAbsoluteArrayValue() const;  // the lowest possible number if the row is empty
};

// An authored table with values of one type, such as a depth for each cell of the reel window.
class GridArray2D : public Engine::Asset {
public:
    enum class Types { Float, Int, Bool, String, Color, GameObject };

    Types type = Types::Float;  // says which of the lists below is used
    int x = 8, y = 8;
    std::vector<FloatArray> floats;
    std::vector<GridRow<int>> ints;
    std::vector<GridRow<bool>> bools;
    std::vector<GridRow<std::string>> strings;
    std::vector<GridRow<Engine::Color>> colors;
    std::vector<GridRow<Engine::Ref<Engine::SceneObject>>> gameObjects;

    AUTHORED(GridArray2D, type, x, y, floats, ints, bools, strings, colors, gameObjects)
};
BOOST_DESCRIBE_ENUM(GridArray2D::Types, Float, Int, Bool, String, Color, GameObject)

}  // namespace Slots

// Rows are written as plain lists.
template <class T>
struct Engine::Value<Slots::GridRow<T>> {
    static void Read(Slots::GridRow<T>& row, const boost::json::value& json, Reading& reading) {
        Value<std::vector<T>>::Read(row.array, json, reading);
    }
    static void Copy(Slots::GridRow<T>& to, const Slots::GridRow<T>& from, const Copying& copying) {
        Value<std::vector<T>>::Copy(to.array, from.array, copying);
    }
};
template <>
struct Engine::Value<Slots::FloatArray> : Engine::Value<Slots::GridRow<float>> {};
