#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"

// Pictures that the game keeps or sends itself.
namespace Slots::GameUtils {

// As a PNG file. Whoever reads it meanwhile finds the old picture or the new one.
void SaveTextureToDisk(const std::filesystem::path& filePath, SDL_Surface& texture);
// None if there is no such file, or no picture in it.
Engine::Pixels LoadTextureFromDisk(const std::filesystem::path& filePath);

std::string EncodeJPG(SDL_Surface& texture, int quality);  // a JPEG file; the quality goes up to 100

// Several pictures in one piece: their number, then for each its length and its JPEG file; the numbers have 4
// bytes, the lowest first. Unpacking throws for data that ends too early, or holds something else.
std::string PackImagesJPG(const std::vector<Engine::Pixels>& args);
std::vector<Engine::Pixels> UnpackImagesJPG(std::string_view data);

}  // namespace Slots::GameUtils
