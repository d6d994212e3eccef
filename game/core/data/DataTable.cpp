/*
 * Turns the variables that a table declares into live ones, finds them by type and name, and moves
 * their values to and from the device's preferences. The methods of `DataTable` that touch
 * variables go through `GetTableForServer`, which builds them on first use, so no call for setup
 * has to come first. `Load` and `Save` walk over all variables and get the same key for each from
 * `MakeKey`. Values of another table can be merged in by type and name.
 */
#include "game/core/data/DataTable.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/storage/Preferences.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"

namespace Slots {

namespace Preferences = Engine::Preferences;

DESCRIBED(DataTable, Engine::Asset);

namespace {

// These names are not just for the log: in capitals they are part of the keys of saved values, so
// changing one loses what was saved under it.
template <class T>
constexpr std::string_view kTypeName = "";
template <>
constexpr std::string_view kTypeName<bool> = "Bool";
template <>
constexpr std::string_view kTypeName<int> = "Int";
template <>
constexpr std::string_view kTypeName<std::uint64_t> = "ULong";
template <>
constexpr std::string_view kTypeName<float> = "Float";
template <>
constexpr std::string_view kTypeName<std::string> = "String";

std::string UpperCase(std::string_view text) {
    std::string upper(text);
    // The cast to unsigned matters, because `std::toupper` is undefined for negative values, which
    // a plain `char` may hold.
    for (char& c : upper) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
    return upper;
}

void Store(const std::string& key, bool value) { Preferences::SetInteger(key, value ? 1 : 0); }
void Store(const std::string& key, int value) { Preferences::SetInteger(key, value); }
// Kept as decimal text, which the matching `Restored` parses again.
void Store(const std::string& key, std::uint64_t value) { Preferences::SetText(key, ToText(value)); }
void Store(const std::string& key, float value) { Preferences::SetFloat(key, value); }
void Store(const std::string& key, const std::string& value) { Preferences::SetText(key, value); }

// `value` is the present value. It is returned if the stored text cannot be read.
bool Restored(const std::string& key, bool) { return Preferences::GetInteger(key) != 0; }
int Restored(const std::string& key, int value) {
    return GameUtils::Convert(Preferences::GetInteger(key, value));
}
std::uint64_t Restored(const std::string& key, std::uint64_t value) {
    return ParseNumber<std::uint64_t>(Preferences::GetText(key)).value_or(value);
}
float Restored(const std::string& key, float value) { return float(Preferences::GetFloat(key, value)); }
std::string Restored(const std::string& key, const std::string& value) {
    return Preferences::GetText(key, value);
}

}  // namespace

std::string CodeGen::SpacesToUnderscores(std::string_view input) {
    std::string name(input);
    std::ranges::replace(name, ' ', '_');
    return name;
}
// "Can Spin" becomes "CAN_SPIN".
std::string CodeGen::UpperCaseWithUnderscores(std::string_view input) {
    return UpperCase(SpacesToUnderscores(input));
}

template <class T>
void DataVar<T>::Trace() const {
    Engine::Log(Engine::LogLevel::Info, "", Format("DataVar<{0}>->{1}={2}", kTypeName<T>, name, _value));
}

// ---- The variables ----

template <class T>
DataVar<T>* ServerDataTable::Find(std::string_view key, bool errorOnNotExist) const {
    // Each type has a list of its own, so an int and a bool may share a name. The comparison is
    // exact: the caller must pass the name just as it is stored.
    for (const auto& variable : std::get<Variables<T>>(_variables))
        if (variable->name == key) return variable.get();
    if (errorOnNotExist) Engine::LogError(Format("Get{0}->{1} Does NOT exist", kTypeName<T>, key));
    return nullptr;
}

// The first match in the list's order wins, and an empty prefix matches the first variable there
// is.
DataVar<int>* ServerDataTable::FindIntFromPrefix(std::string_view prefix) const {
    for (const auto& variable : std::get<Variables<int>>(_variables))
        if (variable->name.starts_with(prefix)) return variable.get();
    return nullptr;
}

// Variables that `dt` lacks keep their values. A name counts as present only within the same type,
// so an int never overwrites a float of that name.
void ServerDataTable::UpdateWithServerData(const ServerDataTable& dt) {
    dt.ForEach([this]<class T>(const DataVar<T>& theirs) {
        if (DataVar<T>* own = Find<T>(theirs.name))
            own->SetValue(theirs.Value());
        else
            Add<T>(theirs.name, theirs.Value());
    });
}

// ---- DataTable ----

ServerDataTable& DataTable::GetTableForServer() {
    if (_variables) return *_variables;
    _variables = std::make_unique<ServerDataTable>();
    const auto add = [this]<class T>(const std::vector<VarDef<T>>& declared) {
        // Only here do `bSave` and `bTrack` come from the declaration.
        for (const auto& [id, value, bSave, bTrack] : declared) _variables->Add<T>(id, value, bSave, bTrack);
    };
    add(BoolVars), add(IntVars), add(ULongVars), add(FloatVars), add(StringVars);
    return *_variables;
}

template <class T>
DataVar<T>* DataTable::Get(DVarId key, bool errorOnNotExist) {
    // Callers may write "can spin" for "CAN_SPIN". In turn, only a variable that is stored in the
    // converted form can be found this way.
    const std::string wanted = CodeGen::UpperCaseWithUnderscores(key.id);
    DataVar<T>* found = GetTableForServer().Find<T>(wanted);
    if (!found && errorOnNotExist)
        Engine::LogError(Format("Get{0}->{1} Does NOT exist in {2}", kTypeName<T>, wanted, Name()));
    return found;
}
DataVar<bool>* DataTable::GetBool(DVarId key, bool errorOnNotExist) {
    return Get<bool>(key, errorOnNotExist);
}
DataVar<int>* DataTable::GetInt(DVarId key, bool errorOnNotExist) { return Get<int>(key, errorOnNotExist); }
DataVar<std::uint64_t>* DataTable::GetULong(DVarId key, bool errorOnNotExist) {
    return Get<std::uint64_t>(key, errorOnNotExist);
}
DataVar<float>* DataTable::GetFloat(DVarId key, bool errorOnNotExist) {
    return Get<float>(key, errorOnNotExist);
}
DataVar<std::string>* DataTable::GetString(DVarId key, bool errorOnNotExist) {
    return Get<std::string>(key, errorOnNotExist);
}

// Tries the prefix both converted and as given: "Bet Level" matches "BET_LEVEL_1" as well as "Bet
// Level 1".
DataVar<int>* DataTable::FindIntFromPrefix(std::string_view prefix) {
    const std::string name = CodeGen::UpperCaseWithUnderscores(prefix);
    DataVar<int>* first = nullptr;
    // The walk cannot stop early and visits the other types too, so `!first` keeps the first match
    // from being replaced by a later one.
    GetTableForServer().ForEach([&]<class T>(DataVar<T>& variable) {
        if constexpr (std::is_same_v<T, int>)
            if (!first && (variable.name.starts_with(name) || variable.name.starts_with(prefix)))
                first = &variable;
    });
    return first;
}

// Takes over names and values only; whether the source saves or tracks a variable is not passed
// on.
void DataTable::SetDataTableVarsFromSourceDataTable(DataTable& dtSrc) {
    dtSrc.GetTableForServer().ForEach([this]<class T>(const DataVar<T>& theirs) {
        GetTableForServer().Add<T>(theirs.name, theirs.Value()).SetValue(theirs.Value());
    });
}

// For a table named "Slots", the bool "CAN_SPIN" gets the key "Slots.BOOL.CAN_SPIN". The type
// keeps variables of the same name apart. Renaming the table or the variable, or changing its
// type, leaves the old saved value behind.
template <class T>
std::string DataTable::MakeKey(const DataVar<T>& variable) const {
    return Format("{0}.{1}.{2}", Name(), UpperCase(kTypeName<T>), variable.name);
}

void DataTable::Load() {
    GetTableForServer().ForEach([this]<class T>(DataVar<T>& variable) {
        const std::string key = MakeKey(variable);
        // The check for the key is needed above all for bools: their `Restored` ignores the
        // present value, so without it a variable that is true by default could turn false before
        // it was ever saved.
        if (variable.bSave && Preferences::Has(key)) variable.Set(Restored(key, variable.Value()), false);
    });
}

// Does not flush the preferences; `DataManager::Save` does so after the last table.
void DataTable::Save() {
    GetTableForServer().ForEach([this]<class T>(const DataVar<T>& variable) {
        if (!variable.bSave) return;
        const std::string key = MakeKey(variable);
        Store(key, variable.Value());
        if constexpr (!std::is_same_v<T, bool> && !std::is_same_v<T, std::uint64_t>)
            Engine::Log(Engine::LogLevel::Info, "", Format("{0} = {1}", key, variable.Value()));
    });
}

// The bodies of these templates are in this file, so other files can link only to the types
// instantiated here. A further type also needs a `kTypeName`, a `Store` and a `Restored`. The list
// stands at the end because instantiating `DataVar<T>` takes in only members defined before it.
#define VARIABLES_OF(T)                                                       \
    template class DataVar<T>;                                                \
    template DataVar<T>* ServerDataTable::Find(std::string_view, bool) const; \
    template std::string DataTable::MakeKey(const DataVar<T>&) const
VARIABLES_OF(bool);
VARIABLES_OF(int);
VARIABLES_OF(std::uint64_t);
VARIABLES_OF(float);
VARIABLES_OF(std::string);
#undef VARIABLES_OF

}  // namespace Slots
