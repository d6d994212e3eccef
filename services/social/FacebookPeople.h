#pragma once

#include <SDL_surface.h>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <boost/json/array.hpp>

// The people of the local Facebook. Used by itself and by the backend, which asks it about its players.
namespace Services::FacebookPeople {

inline constexpr std::string_view kGraphAddress = "https://graph.facebook.example/";
std::string PortraitAddress(std::string_view id);

std::vector<std::string> FriendsOf(const boost::json::array& people, std::string_view id);

// Draws head and shoulders, in colours that follow from the id.
std::shared_ptr<SDL_Surface> DrawPortrait(std::string_view id, int size);

}  // namespace Services::FacebookPeople
