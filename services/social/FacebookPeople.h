#pragma once

#include <SDL_surface.h>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <boost/json/array.hpp>

// The people of the local Facebook, for itself and for the backend, which may ask it about its players.
namespace Services::FacebookPeople {

inline constexpr std::string_view kGraphAddress = "https://graph.facebook.example/";
std::string PortraitAddress(std::string_view id);

std::vector<std::string> FriendsOf(const boost::json::array& people, std::string_view id);

// Head and shoulders, in colours that belong to this person alone.
std::shared_ptr<SDL_Surface> DrawPortrait(std::string_view id, int size);

}  // namespace Services::FacebookPeople
