#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

#include <boost/json.hpp>

namespace Services {

struct SpinResult;

// A list that keeps its entries when it is cleared, and uses them again with their old content. Millions of
// spins are played to measure a machine, and so none of them allocates memory. Entries keep their addresses.
template <class Entry>
class Reused {
public:
    Entry& Add() {
        if (_size == std::ssize(_entries)) _entries.push_back(std::make_unique<Entry>());
        return *_entries[_size++];
    }
    void Clear() { _size = 0; }

    int Size() const { return _size; }
    Entry& operator[](int index) { return *_entries[index]; }
    const Entry& operator[](int index) const { return *_entries[index]; }

    struct Iterator {
        const Entry& operator*() const { return **at; }
        void operator++() { ++at; }
        bool operator==(const Iterator&) const = default;
        const std::unique_ptr<Entry>* at;
    };
    Iterator begin() const { return {_entries.data()}; }
    Iterator end() const { return {_entries.data() + _size}; }

private:
    std::vector<std::unique_ptr<Entry>> _entries;
    int _size = 0;
};

// The base of the data that a rule keeps with a spin or a run. JSON is made only for replies, with the
// records of their spin.
struct RuleRecord {
    virtual ~RuleRecord() = default;
    // Adds members to the reply. It already has those of the reels and their wins, which may be changed.
    virtual void Write(const SpinResult&, boost::json::object& /*reply*/) const {}
};

// At most one record of each class.
class RuleRecords {
public:
    // The record of this class. Makes it if there is none yet.
    template <class Record>
    Record& Keep() {
        const std::size_t at = PlaceOf(typeid(Record));
        if (at < _used) return static_cast<Record&>(*_entries[at].record);
        if (at == _entries.size()) _entries.push_back({&typeid(Record), std::make_unique<Record>()});
        std::swap(_entries[at], _entries[_used]);
        return static_cast<Record&>(*_entries[_used++].record) = Record();
    }
    template <class Record>
    const Record* Find() const {
        const std::size_t at = PlaceOf(typeid(Record));
        return at < _used ? static_cast<const Record*>(_entries[at].record.get()) : nullptr;
    }
    void Clear() { _used = 0; }

    void Write(const SpinResult& spin, boost::json::object& reply) const {
        for (std::size_t at = 0; at < _used; ++at) _entries[at].record->Write(spin, reply);
    }

private:
    std::size_t PlaceOf(const std::type_info& type) const {
        std::size_t at = 0;
        while (at < _entries.size() && _entries[at].type != &type) ++at;
        return at;
    }

    struct Entry {
        const std::type_info* type;
        std::unique_ptr<RuleRecord> record;
    };
    std::vector<Entry> _entries;  // those beyond the used ones wait for another spin
    std::size_t _used = 0;
};

}  // namespace Services
