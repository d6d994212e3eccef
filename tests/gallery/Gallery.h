#pragma once

// Shows every widget of the engine in the game's look. `./play --gallery` opens it.
namespace Gallery {

void Open();

}  // namespace Gallery
