#pragma once

#include <cstdint>

namespace Slots {

// Changes the amount that a spin has paid.
class IResultMutator {
public:
    virtual ~IResultMutator() = default;
    virtual std::uint64_t Mutate(float baseValue) const = 0;
};

class ResultMultiplier : public IResultMutator {
public:
    explicit ResultMultiplier(float multiplierValue) : MultiplierValue(multiplierValue) {}

    std::uint64_t Mutate(float baseValue) const override {
        return std::uint64_t(MultiplierValue * baseValue);
    }

    float MultiplierValue;
};

}  // namespace Slots
