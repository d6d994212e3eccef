#pragma once

#include <string>
#include <vector>

#include "engine/ui/Label.h"

// The texts on show below an object that a player cannot read as they were meant: those that run over their
// rectangle, end in "…" for want of room, or still have a place in braces. Each comes with its path.
//
//     EXPECT_EQ(CutOffTexts(dialog.Host()), std::vector<std::string>());
inline std::vector<std::string> CutOffTexts(const Engine::SceneObject& top) {
    constexpr float kLeading = 0.45f;  // of a letter's size: the free space below the last line
    std::vector<std::string> faults;
    for (Engine::Label* label : top.GetAllInChildren<Engine::Label>()) {
        if (!label->IsEnabled() || label->Text().empty()) continue;
        auto& overflow =
            *static_cast<Engine::TextOverflow*>(ClassOf(*label).FindField("overflow")->at(*label));
        const auto authored = std::exchange(overflow, Engine::TextOverflow::Overflow);
        const Engine::Vector whole = label->RenderedSize(), room = SizeOf(label->Host());
        overflow = authored;
        if (whole.x > room.x + 1 || whole.y > room.y + kLeading * label->FontSize() ||
            label->Text().find('{') != std::string::npos)
            faults.push_back(label->Host().Path() + ": " + label->Text());
    }
    return faults;
}
