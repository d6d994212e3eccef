#pragma once

#include <boost/describe/class.hpp>

#include <algorithm>
#include <memory>
#include <tuple>
#include <vector>

#include "engine/object/Class.h"
#include "game/core/data/DataVar.h"

namespace Slots {

// The form in which variables are named: "can spin" is CAN_SPIN.
namespace CodeGen {
std::string SpacesToUnderscores(std::string_view input);
std::string UpperCaseWithUnderscores(std::string_view input);
}  // namespace CodeGen

// Variables of all types by name, in the order in which they came. Names are taken exactly.
class ServerDataTable {
    template <class T>
    using Variables = std::vector<std::unique_ptr<DataVar<T>>>;

public:
    template <class T>
    DataVar<T>* Find(std::string_view key, bool errorOnNotExist = false) const;
    // The variable of that name as it is, or a new one.
    template <class T>
    DataVar<T>& Add(std::string_view key, T initialValue, bool isSaved = false, bool isTracked = false) {
        if (DataVar<T>* known = Find<T>(key)) return *known;
        auto made =
            std::make_unique<DataVar<T>>(std::string(key), std::move(initialValue), isSaved, isTracked);
        return *std::get<Variables<T>>(_variables).emplace_back(std::move(made));
    }
    DataVar<int>* FindIntFromPrefix(std::string_view prefix) const;

    // Takes over every value of the other table.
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

// A set of variables that content declares and everybody shares:
//
//     content/data/Slots.json     {"DataTable": {"BoolVars": {"id": "CAN_SPIN", "value": true}}}
//     GetBool(SlotsBools::CAN_SPIN)->SetValue(false);
//
// Names are written in capitals with underscores, else nobody finds them.
class DataTable : public Engine::Asset {
public:
    static constexpr std::string_view ECONOMY = "Economy", GAMEGLOBALS = "GameGlobals", SLOTS = "Slots";

    // None if there is no such variable; a line in the log tells so if it should be there.
    DataVar<bool>* GetBool(DVarId key, bool errorOnNotExist = false);
    DataVar<int>* GetInt(DVarId key, bool errorOnNotExist = false);
    DataVar<std::uint64_t>* GetULong(DVarId key, bool errorOnNotExist = false);
    DataVar<float>* GetFloat(DVarId key, bool errorOnNotExist = false);
    DataVar<std::string>* GetString(DVarId key, bool errorOnNotExist = false);

    DataVar<int>* FindIntFromPrefix(std::string_view prefix);  // as it is given, or as a name

    ServerDataTable& GetTableForServer();  // all of them, and room for more while the game runs

    // Takes over every value of the other table; listeners and traces hear of each.
    void SetDataTableVarsFromSourceDataTable(DataTable& dtSrc);

    // The variables that are marked so, from and to the preferences. Loading tells no listener.
    void Load();
    void Save();
    template <class T>
    std::string MakeKey(const DataVar<T>& variable) const;  // there: "GameGlobals.INT.COINS"

private:
    template <class T>
    DataVar<T>* Get(DVarId key, bool errorOnNotExist);

    std::vector<VarDef<bool>> BoolVars;
    std::vector<VarDef<int>> IntVars;
    std::vector<VarDef<std::uint64_t>> ULongVars;
    std::vector<VarDef<float>> FloatVars;
    std::vector<VarDef<std::string>> StringVars;
    std::unique_ptr<ServerDataTable> _variables;  // made from the declarations when it is first asked for

    AUTHORED(DataTable, BoolVars, IntVars, ULongVars, FloatVars, StringVars)
};

}  // namespace Slots
