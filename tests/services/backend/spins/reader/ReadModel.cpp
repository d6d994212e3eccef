/*
 * Turns the JSON of a model into arrays and pointers that the reader can walk directly. The
 * constructor needs its order: the symbols come first, then the strips that point to them, then
 * the pay rules and the number of line bets. `Number`, `List` and `Sum` serve models and replies
 * alike and tolerate missing members.
 */
#include "tests/services/backend/spins/reader/ReadModel.h"

#include <algorithm>

namespace Reading {
namespace {

void ReadPays(const json::value& detail, Face& face) {
    // The keys are counts as text, so {"3": 10} gives pays[3] = 10, and counts that are not listed
    // keep 0. A count has to be below 40, the size of `pays`.
    if (const auto* pays = detail.as_object().if_contains("symbolCountValues"))
        for (const auto& [count, pay] : pays->as_object())
            face.pays[std::stoi(count)] = pay.to_number<Coins>();
}

}  // namespace

std::int64_t Number(const json::value& record, std::string_view name) {
    const auto* value = record.as_object().if_contains(name);
    // A member that is present but is no whole number makes `to_number` throw instead of counting
    // as 0.
    return !value ? 0 : value->is_int64() ? value->get_int64() : value->to_number<std::int64_t>();
}

const json::array& List(const json::value& record, std::string_view name) {
    static const json::array empty;
    const auto* value = record.as_object().if_contains(name);
    return value ? value->as_array() : empty;
}

Coins Sum(const json::array& list, std::string_view member) {
    Coins sum = 0;
    for (const auto& entry : list) sum += Number(entry, member);
    return sum;
}

ReadModel::ReadModel(json::value json) : source(std::move(json)) {
    for (const auto& height : List(source, "reelWindowHeights")) heights[reels++] = height.to_number<int>();
    for (const auto& [name, detail] : source.at("symbolDetails").as_object()) {
        // Map nodes stay in place, so the strips and `ordinary` can keep pointers to the faces.
        Face& face = _faces[name];
        face.name = name;
        face.type = detail.at("symbolType").as_string();
        face.isWild = face.type == "wild";
        face.isOrdinary = face.type == "default";
        face.multiplier = std::max(1, int(Number(detail, "multiplier")));
        ReadPays(detail, face);
        if (face.isOrdinary) ordinary.push_back(&face);
    }
    for (const auto& set : List(source, "reelSets")) {
        Strips strips;
        for (const auto& names : List(set, "reelStrips")) {
            auto& strip = strips.emplace_back();
            for (const auto& name : names.as_array()) strip.push_back(Symbol(name));
        }
        reelSets.emplace(set.at("name").as_string(), std::move(strips));
    }

    // Returning here leaves `lines` empty, which is how `CheckWins` tells ways from lines.
    if (const auto* ways = Evaluation("AllWaysEvaluation")) {
        lineBets = Number(*ways, "betInterval");
        return;
    }
    cascades = Evaluation("CascadingPaylineEvaluation");
    const auto& record = *Evaluation(cascades ? "CascadingPaylineEvaluation" : "PaylineEvaluation");
    for (const auto& rows : List(record, "paylines"))
        std::ranges::copy(json::value_to<std::vector<int>>(rows), lines.emplace_back().rows);
    // Each line takes an equal share of the bet: with 20 lines, a bet of 100 gives a `LineBet` of
    // 5.
    lineBets = std::ssize(lines);
    const auto& directions = List(record, "directions");
    // Without a list of directions the lines pay from the left only. A list that exists has to
    // name each side that pays.
    fromLeft = directions.empty() || std::ranges::count(directions, json::value("LeftToRight")) > 0;
    fromRight = std::ranges::count(directions, json::value("RightToLeft")) > 0;
    if (const auto* bars = record.as_object().if_contains("barSymbolDetail")) {
        ReadPays(*bars, mixedBars);
        for (const auto& name : List(*bars, "symbolNames")) _faces.at(name.as_string().c_str()).isBar = true;
    }
}

const Face* ReadModel::Symbol(const json::value& name) const {
    const auto found = _faces.find(std::string_view(name.as_string()));
    if (found == _faces.end()) throw std::runtime_error("no symbol " + json::serialize(name));
    return &found->second;
}

const json::value* ReadModel::Evaluation(std::string_view type) const {
    // The lists are searched in this order, and the first match is returned. The pointer leads
    // into `source`, so it must not outlive the model.
    for (const char* list : {"evaluations", "earlyEvaluations", "lateEvaluations"})
        for (const auto& record : List(source, list))
            if (record.at("$type").as_string() == type) return &record;
    const auto* choice = source.as_object().if_contains("choiceEvaluation");
    return choice && choice->at("$type").as_string() == type ? choice : nullptr;
}

}  // namespace Reading
