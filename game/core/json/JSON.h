#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "game/core/json/LooseValue.h"
#include "game/core/json/Record.h"

// Reads JSON whose form cannot be relied on. Errors don't throw: the result is empty, and `ErrorEvent` tells
// the reason.
//
//     const auto tiers = JSON::GetTemplatedTypeForJson<BetTiers>(reply);
//     if (!tiers) return;
namespace Slots::JSON {

inline Engine::Event<const std::string&> ErrorEvent;

std::optional<Dictionary> GetDictionaryForJson(std::string_view json);

template <class T>
std::optional<T> GetTemplatedTypeForJson(std::string_view json);

template <class T>
std::string SerializeToJson(const T& data, bool usePrintableFormatting = false);  // empty if it fails

// ---- Behind the templates ----

void Attempt(const std::function<void()>& readOrWrite);

template <class T>
std::optional<T> GetTemplatedTypeForJson(std::string_view json) {
    std::optional<T> record;
    Attempt([&] { record = FromJson<T>(json); });
    return record;
}

template <class T>
std::string SerializeToJson(const T& data, bool usePrintableFormatting) {
    std::string text;
    Attempt([&] { text = ToJson(data, {.indented = usePrintableFormatting}); });
    return text;
}

}  // namespace Slots::JSON
