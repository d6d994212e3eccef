#pragma once

#include <boost/describe/class.hpp>

#include <algorithm>
#include <memory>
#include <tuple>
#include <vector>

#include "engine/object/Class.h"
#include "game/core/data/DataVar.h"

namespace Slots {

// Turns a name from content into a variable's name: "can spin" becomes "CAN_SPIN".
namespace CodeGen {
std::string SpacesToUnderscores(std::string_view input);
std::string UpperCaseWithUnderscores(std::string_view input);
}  // namespace CodeGen

// Variables of all types, found by name, in the order in which they were added. Names are case-sensitive.
class ServerDataTable {
    template <class T>
    using Variables = std::vector<std::unique_ptr<DataVar<T>>>;

public:
    template <class T>
    DataVar<T>* Find(std::string_view key, bool errorOnNotExist = false) const;
    // Returns the existing variable of that name unchanged, or a new one.
    template <class T>
    DataVar<T>& Add(std::string_view key, T initialValue, bool isSaved = false, bool isTracked = false) {
        if (DataVar<T>* known = Find<T>(key)) return *known;
        auto made =
            std::make_unique<DataVar<T>>(std::string(key), std::move(initialValue), isSaved, isTracked);
        return *std::get<Variables<T>>(_variables).emplace_back(std::move(made));
    }
    DataVar<int>* FindIntFromPrefix(std::string_view prefix) const;

    // Copies every value of the other table into this one.
    void UpdateWithServerData(const ServerDataTable& dt);

    template <class Visit>
    void ForEach(Visit visit) const {
        const auto visitAll = [&](const auto& variables) {
            for (const auto& variable : variables) visit(*variable);
        };
        std::apply([&](const auto&... variables) { (visitAll(variables), ...); }, _variables);
    }

private:
    std::tuple<Variables<bool>, Variables<int>, Variables<std::uint64_t>, Variables<float>,
               Variables<std::string>>
        _variables;
};

// A variable as content declares it.
template <class T>
struct VarDef {
    std::string id;
    T value{};
    bool bSave = false, bTrack = false;

    BOOST_DESCRIBE_CLASS(VarDef, (), (id, value, bSave, bTrack), (), ())
};

// A set of variables that content declares and all code shares:
//
//     content/data/Slots.json     {"DataTable": {"BoolVars": {"id": "CAN_SPIN", "value": true}}}
//     GetBool(SlotsBools::CAN_SPIN)->SetValue(false);
//
// Names have to be written in capitals with underscores, or they are not found.
class DataTable : public Engine::Asset {
public:
    static constexpr std::string_view ECONOMY = "Economy", GAMEGLOBALS = "GameGlobals", SLOTS = "Slots";

    // Null if there is no such variable. With `errorOnNotExist` the log says so.
    DataVar<bool>* GetBool(DVarId key, bool errorOnNotExist = false);
    DataVar<int>* GetInt(DVarId key, bool errorOnNotExist = false);
    DataVar<std::uint64_t>* GetULong(DVarId key, bool errorOnNotExist = false);
    DataVar<float>* GetFloat(DVarId key, bool errorOnNotExist = false);
    DataVar<std::string>* GetString(DVarId key, bool errorOnNotExist = false);

    // Tries the prefix as given, then in the form of a name.
    DataVar<int>* FindIntFromPrefix(std::string_view prefix);

    ServerDataTable& GetTableForServer();  // all variables; more can be added to it while the game runs

    // Copies every value of the other table into this one. Listeners and traces are told of each.
    void SetDataTableVarsFromSourceDataTable(DataTable& dtSrc);

    // Only variables declared with `bSave` are kept, in the preferences. Loading them tells no listener.
    void Load();
    void Save();
    // The key in the preferences: "GameGlobals.INT.COINS".
    template <class T>
    std::string MakeKey(const DataVar<T>& variable) const;

private:
    template <class T>
    DataVar<T>* Get(DVarId key, bool errorOnNotExist);

    std::vector<VarDef<bool>> BoolVars;
    std::vector<VarDef<int>> IntVars;
    std::vector<VarDef<std::uint64_t>> ULongVars;
    std::vector<VarDef<float>> FloatVars;
    std::vector<VarDef<std::string>> StringVars;
    std::unique_ptr<ServerDataTable> _variables;  // made from the declarations on first use

    AUTHORED(DataTable, BoolVars, IntVars, ULongVars, FloatVars, StringVars)
};

}  // namespace Slots
