/*
 * Builds a small machine with its payline manager, and lets a test make up wins and read what is
 * on show as one string. BuildLines has to run first, because paylines and canvas are null until
 * then and Shown reads both. Win makes results for the same three lines that BuildLines gives to
 * the manager, and completed counts the cycles the manager reports as finished.
 */
#pragma once

#include "engine/ui/Canvas.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/PaylineManager.h"
#include "tests/game/slot/SmallMachineTest.h"

namespace Slots {

// A machine with five reels, two rows and three lines: the upper row, the lower row, and a zigzag. Each line
// is shown for 0.5 seconds, and all lines together for 0.25 seconds.
class WinsTest : public SmallMachineTest {
protected:
    using Type = PaylineManager::PaylineAnimationType;
    using State = PaylineManager::PaylineState;

    // The templates are written before Build, since its configuration refers to "@Cell" and
    // "@Line". With an empty controller name no PaylineController template is written.
    void BuildLines(const std::string& controller = {}) {
        Write("templates", R"({"PaylineIndicator": {}})", "Cell");
        Write("templates", R"({"LineRenderer": {}})", "Line");
        for (const std::string symbol : {"x", "S"})
            Write("templates", R"({"Animator": {}, "Symbol": {"reelStripName": ")" + symbol + "\"}}",
                  "Symbol_" + symbol);
        if (!controller.empty()) Write("templates", "{\"" + controller + "\": {}}", "PaylineController");
        Build(
            R"("paylinesConfig": {"paylineXOffset": 10, "paylineIndicator": "@Cell", "colors": ["#ff0000", "#00ff00"],
                                    "paylineStroke": {"lineTemplate": "@Line"}})");
        Engine::SceneObject& surface = game->Host().AddChild("Lines");
        // The canvas is set through reflection, after Build, on the finished game. The field is
        // not tested for null, so its name here must match the one registered by the class.
        const Engine::Field* field = Engine::ClassOf(*game).FindField("paylineCanvas");
        *static_cast<Engine::OptionalRef<Engine::Canvas>*>(field->at(*game)) = &surface.Add<Engine::Canvas>();
        canvas = &surface;

        auto lines = std::make_shared<SpinModel::PaylineEvaluation>();
        lines->Paylines = {{{0, 0, 0, 0, 0}, {1, 1, 1, 1, 1}, {0, 1, 0, 1, 0}}};
        game->MathModel()->Evaluations = {{lines}};
        paylines = game->PaylineManager();
        paylines->Initialize(game->Config()->ReelWindowConfig()->ReelLayouts(), lines, 0.5f);
        paylines->SetCycleTime(0.5f);
        paylines->SetShowAllPaylinesTime(0.25f);
        paylines->CycleComplete.Add(paylines, [this] { ++completed; });
    }

    static std::shared_ptr<SpinModel::PaylineResult> Win(int line, int symbols,
                                                         const std::string& direction = "LeftToRight") {
        // These rows repeat the paylines of BuildLines and must change together with them.
        static const std::vector<SpinModel::Int32> kRows[] = {
            {0, 0, 0, 0, 0}, {1, 1, 1, 1, 1}, {0, 1, 0, 1, 0}};
        auto win = std::make_shared<SpinModel::PaylineResult>();
        win->PaylineIndex = line;
        win->Payline = kRows[std::clamp(line, 0, 2)];
        win->SymbolCount = symbols;
        win->Direction = direction;
        win->Payout = win->CompoundPayout = 10;
        win->PaylineSymbols = {{"x"}};
        return win;
    }

    // The highlighted cells and the lines on show, for example "0 2 | 1".
    std::string Shown() const {
        std::string shown;
        for (std::size_t i = 0; i < paylines->Children().size(); ++i)
            if (paylines->Children()[i]->CurrentState() == PaylineIndicator::States::ActiveAwarding)
                shown += std::to_string(i) + " ";
        shown += "|";
        // What follows the eight characters of "Payline:" is appended. A child with a shorter name
        // would make substr throw.
        for (const auto& line : canvas->Children())
            shown += line->Name().substr(std::string("Payline:").size());
        return shown;
    }

    PaylineManager* paylines = nullptr;
    Engine::SceneObject* canvas = nullptr;
    int completed = 0;
};

}  // namespace Slots
