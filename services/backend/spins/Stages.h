#pragma once

#include <array>
#include <vector>

namespace Services {

class Rule;

// The stages of a spin, in their order. Rule.h says what rules may do in each.
enum class Stage { BeforeStops, OnWindow, OnCleared, Trigger, AfterLines, PlayBonus };

// Rules, sorted by the stages that they override. A stage without rules costs no time.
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
