#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "engine/object/Event.h"

namespace Slots {

// Names a variable in code. VariableIds.h lists the variables of the game's tables.
struct DVarId {
    std::string_view id;
};

// A named value whose changes can be heard. Listeners are told of every assignment, even if the value stays
// the same, so a text variable can carry messages. T is bool, int, std::uint64_t, float or std::string.
template <class T>
class DataVar : public Engine::Object {
public:
    DataVar(std::string id, T value, bool isSaved = false, bool isTracked = false)
        : name(std::move(id)), bSave(isSaved), bTrack(isTracked), _value(std::move(value)) {}

    const T& Value() const { return _value; }
    void SetValue(T value) {
        _value = std::move(value);
        if (bTrack) Trace();
        OnChanged(*this);
    }
    void Set(T value, bool notify) {  // writes no trace
        _value = std::move(value);
        if (notify) OnChanged(*this);
    }

    Engine::Event<DataVar&> OnChanged;

    const std::string name;
    const bool bSave;   // kept from one start of the game to the next
    const bool bTrack;  // each assignment is logged

private:
    void Trace() const;

    T _value;
};

}  // namespace Slots
