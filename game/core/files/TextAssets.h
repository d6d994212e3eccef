#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/core/json/JSON.h"

// Texts that come with the game, from content/texts. Empty if there is no such file; with `errorMessage` the
// log says so.
namespace Slots::GameUtils {

std::optional<std::string> LoadTextAsset(std::string_view path, bool errorMessage = true);

template <class T>
std::optional<T> LoadJson(std::string_view path, bool errorMessage = true) {
    const auto text = LoadTextAsset(path, errorMessage);
    return text ? JSON::GetTemplatedTypeForJson<T>(*text) : std::nullopt;
}

}  // namespace Slots::GameUtils
