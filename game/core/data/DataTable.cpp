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
    for (char& c : upper) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
    return upper;
}

std::string UpperCaseWithUnderscores(std::string_view text) {
    std::string name = UpperCase(text);
    std::ranges::replace(name, ' ', '_');
    return name;
}

void Store(const std::string& key, bool value) { Preferences::SetInteger(key, value ? 1 : 0); }
void Store(const std::string& key, int value) { Preferences::SetInteger(key, value); }
void Store(const std::string& key, std::uint64_t value) { Preferences::SetText(key, ToText(value)); }
void Store(const std::string& key, float value) { Preferences::SetFloat(key, value); }
void Store(const std::string& key, const std::string& value) { Preferences::SetText(key, value); }

// What is kept in a form that does not read leaves the value as it is.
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

template <class T>
void DataVar<T>::Trace() const {
    Engine::Log(Engine::LogLevel::Info, "", Format("DataVar<{0}>->{1}={2}", kTypeName<T>, name, _value));
}
template class DataVar<bool>;
template class DataVar<int>;
template class DataVar<std::uint64_t>;
template class DataVar<float>;
template class DataVar<std::string>;

// ---- The variables ----

DataVar<int>* ServerDataTable::FindIntFromPrefix(std::string_view prefix) const {
    for (const auto& variable : std::get<Variables<int>>(_variables))
        if (variable->name.starts_with(prefix)) return variable.get();
    return nullptr;
}

void ServerDataTable::UpdateWithServerData(const ServerDataTable& dt) {
    dt.ForEach([this]<class T>(const DataVar<T>& theirs) {
        if (DataVar<T>* own = Find<T>(theirs.name))
            own->SetValue(theirs.Value());
        else
            Add<T>(theirs.name, theirs.Value());
    });
}

// ---- A table of the game ----

ServerDataTable& DataTable::GetTableForServer() {
    if (_variables) return *_variables;
    _variables = std::make_unique<ServerDataTable>();
    const auto add = [this]<class T>(const std::vector<VarDef<T>>& declared) {
        for (const auto& [id, value, bSave, bTrack] : declared) _variables->Add<T>(id, value, bSave, bTrack);
    };
    add(BoolVars), add(IntVars), add(ULongVars), add(FloatVars), add(StringVars);
    return *_variables;
}

template <class T>
DataVar<T>* DataTable::Get(DVarId key, bool errorOnNotExist) {
    const std::string wanted = UpperCaseWithUnderscores(key.id);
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

template <class T>
std::string DataTable::PreferenceOf(const DataVar<T>& variable) const {
    return Format("{0}.{1}.{2}", Name(), UpperCase(kTypeName<T>), variable.name);
}

void DataTable::Load() {
    GetTableForServer().ForEach([this]<class T>(DataVar<T>& variable) {
        const std::string key = PreferenceOf(variable);
        if (variable.bSave && Preferences::Has(key)) variable.Set(Restored(key, variable.Value()), false);
    });
}

void DataTable::Save() {
    GetTableForServer().ForEach([this]<class T>(const DataVar<T>& variable) {
        if (!variable.bSave) return;
        const std::string key = PreferenceOf(variable);
        Store(key, variable.Value());
        Engine::Log(Engine::LogLevel::Info, "", Format("{0} = {1}", key, variable.Value()));
    });
}

}  // namespace Slots
