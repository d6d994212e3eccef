#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"

// Reads and writes pictures that the game keeps or sends.
namespace Slots::GameUtils {

// Writes a PNG file. The file is replaced in one step, so a reader finds either the old picture or the new
// one.
void SaveTextureToDisk(const std::filesystem::path& filePath, SDL_Surface& texture);
// Null if there is no such file, or if it holds no picture.
Engine::Pixels LoadTextureFromDisk(const std::filesystem::path& filePath);

std::string EncodeJPG(SDL_Surface& texture, int quality);  // the content of a JPEG file; `quality` in percent

// Several pictures in one text: first their number, then for each its length and its JPEG file. Numbers have
// 4 bytes, the lowest first. Unpacking throws if the data are cut off or malformed.
std::string PackImagesJPG(const std::vector<Engine::Pixels>& args);
std::vector<Engine::Pixels> UnpackImagesJPG(std::string_view data);

}  // namespace Slots::GameUtils
