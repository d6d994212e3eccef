#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/core/json/JSON.h"

// Texts that the game ships with, from content/texts. None if there is no such file; with `errorMessage` a
// line in the log tells so.
namespace Slots::GameUtils {

std::optional<std::string> LoadTextAsset(std::string_view path, bool errorMessage = true);

template <class T>
std::optional<T> LoadJson(std::string_view path, bool errorMessage = true) {
    const auto text = LoadTextAsset(path, errorMessage);
    return text ? JSON::GetTemplatedTypeForJson<T>(*text) : std::nullopt;
}

}  // namespace Slots::GameUtils
