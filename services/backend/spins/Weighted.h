#pragma once

#include <stdexcept>
#include <vector>

#include "services/backend/spins/Chance.h"
#include "services/backend/spins/Members.h"

namespace Services {

// A table to draw from. The chance of an entry is its share of the sum of all weights.
template <class Value>
class Weighted {
public:
    Weighted() = default;
    // Reads a list of records with a "weight". `read` makes the value of a record.
    template <class Read>
    Weighted(const boost::json::value& list, Read read) {
        for (const auto& entry : list.as_array())
            Add(read(entry.as_object()), MemberOr(entry.as_object(), "weight", 1));
        if (_total <= 0) throw std::runtime_error("a table without weight");
    }

    void Add(Value value, int weight) {
        if (weight < 0 || __builtin_add_overflow(_total, weight, &_total))
            throw std::runtime_error("a weight out of range");
        _values.push_back(std::move(value));
        _weights.push_back(weight);
    }

    int Size() const { return int(_values.size()); }
    const std::vector<Value>& Values() const { return _values; }
    const Value& operator[](int index) const { return _values[index]; }
    double Share(int index) const { return double(_weights[index]) / _total; }

    int DrawIndex(Chance& chance) const {
        int index = 0;
        for (int drawn = chance.Below(_total); drawn >= _weights[index];) drawn -= _weights[index++];
        return index;
    }
    const Value& Draw(Chance& chance) const { return _values[DrawIndex(chance)]; }

    template <class Worth = std::identity>
    double Mean(Worth worth = {}) const {
        double sum = 0;
        for (int index = 0; index < Size(); ++index) sum += Share(index) * worth(_values[index]);
        return sum;
    }

private:
    std::vector<Value> _values;
    std::vector<int> _weights;
    int _total = 0;
};

// Reads a table of numbers, which are in `member` of each record.
inline Weighted<int> WeightedNumbers(const boost::json::value& list, const char* member = "value") {
    return {list, [&](const boost::json::object& entry) { return entry.at(member).to_number<int>(); }};
}

// A chance: so many outcomes out of so many.
struct Odds {
    Odds() = default;
    explicit Odds(const boost::json::value& json)
        : chance(json.at("chance").to_number<int>()), outOf(json.at("outOf").to_number<int>()) {
        if (chance < 0 || outOf < std::max(chance, 1)) throw std::runtime_error("a chance out of range");
    }

    bool Happens(Chance& source) const { return source.Below(outOf) < chance; }
    double Share() const { return double(chance) / outOf; }

    int chance = 0;
    int outOf = 1;
};

}  // namespace Services
