#pragma once

#include <boost/json/object.hpp>

#include <filesystem>
#include <functional>
#include <optional>

#include "game/core/stores/IDataStore.h"

namespace Slots {

// A store that holds its values in memory.
class BaseDataStore : public virtual IDataStore {
public:
    void Set(const std::string& key, const StoredValue& value) override;
    bool GetBool(const std::string& key) const override;
    double GetDouble(const std::string& key) const override;
    float GetFloat(const std::string& key) const override;
    std::string GetString(const std::string& key) const override;
    std::int32_t GetInt(const std::string& key) const override;
    std::int64_t GetLong(const std::string& key) const override;
    void Remove(const std::string& key) override;
    bool Contains(const std::string& key) const override;

protected:
    boost::json::object MemoryDataStore;

private:
    template <class T>
    T Get(const std::string& key) const;
};

// Throws if the values that were read cannot be right.
using StoreCheck = std::function<void(const IDataStore& read)>;

// A store that also writes its values to a file after each change. A write that is interrupted leaves the old
// file intact, and a file that cannot be read is put aside.
class BaseFileDataStore : public BaseDataStore {
public:
    void Set(const std::string& key, const StoredValue& value) override;
    void Remove(const std::string& key) override;

    const std::filesystem::path& FilePath() const { return _filePath; }
    bool WasDamaged() const { return _wasDamaged; }  // the file was unreadable, and its values are lost

protected:
    explicit BaseFileDataStore(std::filesystem::path filePath, bool isKeptTwice = false)
        : _filePath(std::move(filePath)), _isKeptTwice(isKeptTwice) {}

    void LoadData(const StoreCheck& check = {});  // called by the constructors of derived classes
    void SaveData();

    // Convert the values, as JSON text, to the bytes of the file and back. `Decode` throws if the file is
    // damaged.
    virtual std::string Encode(const std::string& text) const = 0;
    virtual std::string Decode(const std::string& bytes) const = 0;

private:
    void Understand(const std::string& bytes, const StoreCheck& check);

    std::filesystem::path _filePath;
    const bool _isKeptTwice;  // see `ReadKeptTwice`
    bool _wasDamaged = false;
};

}  // namespace Slots
