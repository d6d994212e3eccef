/*
 * Turns placeholders in paytable texts into formatted figures of the machine. FillIn finds the
 * braces and passes names without a dot to Named, which calculates from the current bet and model,
 * and names with a dot to AtPath, which walks through the JSON form of a math model. Model keeps
 * these JSON trees in _models, so each part of an id is looked up once per object. A lookup
 * without a result leaves its placeholder as it was.
 */
#include "game/wins/paytable/PaytableFigures.h"

#include <boost/algorithm/string/predicate.hpp>

#include <span>

#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Wins.h"
#include "game/wins/paytable/PaylinesPageManager.h"

namespace Slots {
namespace {

using JsonValues = std::vector<const boost::json::value*>;

// Compares whole parts of the type name, so a class is found without its namespace. Values without
// "$type" never match.
bool IsOfClass(const boost::json::value& record, std::string_view name) {
    const auto* type = record.is_object() ? record.as_object().if_contains("$type") : nullptr;
    return type && std::ranges::count(Split(type->as_string(), ".:, "), name) > 0;
}

// Finds the values to which one step of a path leads.
void StepInto(const boost::json::value& from, std::string_view step, JsonValues& found) {
    // An element can be chosen by "*", by its index or by its class, and several elements can
    // match.
    if (const auto* list = from.if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            if (step == "*" || step == std::to_string(i) || IsOfClass((*list)[i], step))
                found.push_back(&(*list)[i]);
    if (const auto* record = from.if_object())
        for (const auto& [name, member] : *record) {
            // Member names match regardless of case. A member whose name ends with "evaluations"
            // is entered without using up the step, so a path can name the evaluation class
            // directly.
            if (step == "*" || boost::iequals(name, step))
                found.push_back(&member);
            else if (boost::iends_with(name, "evaluations") && step.ends_with("Evaluation"))
                StepInto(member, step, found);
        }
}

std::string FigureText(double figure) { return ToText(figure, "#,##0.##"); }

}  // namespace

std::string PaytableFigures::FillIn(std::string text) {
    // The search goes on one character after the brace, even if nothing was replaced. So in "{foo
    // {bet}}" the inner placeholder is still found.
    for (std::size_t open = 0; (open = text.find('{', open)) != text.npos; ++open) {
        const std::size_t close = text.find('}', open);
        if (close == text.npos) break;
        const std::string name = text.substr(open + 1, close - open - 1);
        if (const auto figure = name.find('.') == name.npos ? Named(name) : AtPath(name))
            text.replace(open, close - open + 1, *figure);
    }
    return text;
}

std::optional<std::string> PaytableFigures::Named(std::string_view name) const {
    const SpinModel::MathModel& model = *_machine.MathModel();
    const auto lines = LinesOf(model);
    const auto ways = MathModelExtensions::GetEvaluation<SpinModel::AllWaysEvaluation>(model);
    const auto heights = model.ReelWindowHeights.value_or(std::vector<SpinModel::Int32>());
    const auto bet = double(_machine.CurrentBetAmount());
    // With a bet of 100 and 20 lines there are 20 units of 5 coins. Names that depend on units
    // stay unanswered if there are none, which also prevents a division by zero.
    const double units = ways ? ways->BetInterval.value_or(0) : double(lines.shapes.size());

    if (name == "bet") return FigureText(bet);
    if (name == "units" && units > 0) return FigureText(units);
    if (name == "unit" && units > 0) return FigureText(bet / units);
    if (name == "reels") return FigureText(double(heights.size()));
    if (name == "lines" && !lines.shapes.empty()) return FigureText(double(lines.shapes.size()));
    if (name == "direction")
        return lines.paysFromTheRight ? "from the left and from the right" : "from the left";
    if (name != "ways" || !ways) return std::nullopt;
    // Five reels with 3 rows each give 3 * 3 * 3 * 3 * 3 = 243 ways.
    double product = 1;
    for (const auto& height : heights) product *= height.value_or(1);
    return FigureText(product);
}

std::optional<std::string> PaytableFigures::AtPath(std::string_view path) {
    const auto pathAndChoice = Split(path, ":");
    const auto steps = Split(pathAndChoice[0], ".");
    // These pointers lead into _models, whose entries do not move when others are added.
    JsonValues values{&Model(std::string(steps[0]))};
    // Each step empties the list and refills it with what the previous values lead to.
    for (const std::string_view step : std::span(steps).subspan(1))
        for (const auto* value : std::exchange(values, {})) StepInto(*value, step, values);

    const std::string_view choice = pathAndChoice.size() > 1 ? pathAndChoice[1] : "";
    // Counts values of any kind, so it has to come before the numbers are picked out.
    if (choice == "count" && !values.empty()) return FigureText(double(values.size()));
    std::vector<double> figures;
    for (const auto* value : values)
        if (value->is_number()) figures.push_back(value->to_number<double>());
    if (figures.empty()) return std::nullopt;
    if (choice == "min") return FigureText(std::ranges::min(figures));
    if (choice == "max") return FigureText(std::ranges::max(figures));
    if (!choice.empty()) return std::nullopt;

    // Duplicates are compared as formatted text, in order of first appearance: 5, 8, 5, 12 becomes
    // "5, 8 or 12".
    std::vector<std::string> words;
    for (const double figure : figures)
        if (std::ranges::count(words, FigureText(figure)) == 0) words.push_back(FigureText(figure));
    return JoinWords(words, " or ");
}

const boost::json::value& PaytableFigures::Model(const std::string& partOfId) {
    // The entry starts as a JSON null and stays so if no model is found. The failure is thus
    // remembered too, and StepInto finds nothing in it.
    const auto [known, isNew] = _models.try_emplace(partOfId);
    if (!isNew) return known->second;
    if (const auto model = MathModelRepository::GetMathModelByIdSubstring(_machine.MachineName(), partOfId))
        known->second = ToJsonValue(*model, {.typeNames = "Slots::SpinModel"});
    return known->second;
}

std::string JoinWords(const std::vector<std::string>& words, std::string_view beforeLast) {
    std::string joined;
    for (std::size_t i = 0; i < words.size(); ++i) {
        if (i > 0) joined += i + 1 == words.size() ? beforeLast : ", ";
        joined += words[i];
    }
    return joined;
}

}  // namespace Slots
