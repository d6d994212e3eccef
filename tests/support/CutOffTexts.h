#pragma once

#include <string>
#include <vector>

#include "engine/ui/Label.h"

// Returns the visible texts below an object that a player cannot read in full, with their paths: texts that
// exceed their rectangle, that were shortened with "…", or that still have a placeholder in braces.
//
//     EXPECT_EQ(CutOffTexts(dialog.Host()), std::vector<std::string>());
inline std::vector<std::string> CutOffTexts(const Engine::SceneObject& top) {
    constexpr float kLeading = 0.45f;  // a part of the font size: the free space below the last line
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
