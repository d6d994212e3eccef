#pragma once

#include <array>
#include <vector>

namespace Services {

class Rule;

// The moments of a spin at which rules act, in their order. Rule.h tells what each may do.
enum class Stage { BeforeStops, OnWindow, OnCleared, Trigger, AfterLines, PlayBonus };

// The rules of a spin, sorted by the stages that they override: a stage that nobody needs costs nothing.
class Stages {
public:
    static constexpr int kCount = int(Stage::PlayBonus) + 1;
    using Needed = std::array<bool, kCount>;

    void Add(const Rule& rule, const Needed& needed) {
        for (int stage = 0; stage < kCount; ++stage)
            if (needed[stage]) _rules[stage].push_back(&rule);
    }
    void Clear() {
        for (auto& rules : _rules) rules.clear();
    }
    const std::vector<const Rule*>& operator[](Stage stage) const { return _rules[int(stage)]; }

private:
    std::array<std::vector<const Rule*>, kCount> _rules;
};

}  // namespace Services
