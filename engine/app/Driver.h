#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/object/Vector.h"

namespace Engine {
class SceneObject;
}

// Plays the game by a script, in place of a player. Each line is a step:
//
//     # Names may have blanks. A press comes from a finger: nothing may lie in its way.
//     wait scene Lobby HUD
//     press SpinButton
//     wait idle
//     print CoinsText
//     picture build/spin.png
//
// README.md lists all steps. A step that cannot be done in time throws, and the text says why.
namespace Engine::Driver {

// ---- Scripts ----

void Play(const std::filesystem::path& script);  // errors name file, line and step
void Do(std::string_view line);

// Adds a step of the game. `words` are the beginning of its line, such as "service" or "wait machine"; `step`
// gets the rest.
void AddStep(std::string words, std::function<void(const std::string& rest)> step);

// Adds a check for `wait idle`. It is called once a frame, and answers what still goes on, or an empty text.
// It may also press something that waits for the player.
void AddBusyCheck(std::function<std::string()> check);

// Called by busy checks when something has made progress. The time limit of `wait idle` then begins again.
void NoteProgress();
void NotePress(const std::string& name);  // printed by `wait idle aloud`

// Adds a function that finds objects by names that no object has, such as a tile by its machine. It also
// brings the object into view, or answers null.
void AddFinder(std::function<SceneObject*(const std::string& name)> finder);

// ---- The steps, for tests ----

inline constexpr std::int64_t kFinger = 1;
inline constexpr double kPatience = 30;  // seconds of game time

void Frames(int count);
void Seconds(double seconds);
void WaitUntil(const std::function<bool()>& condition, const std::string& what, double seconds = kPatience);
void WaitForScene(const std::string& name);
SceneObject& WaitForObject(const std::string& name);  // waits until it is active
std::string WhatGoesOn();                             // calls the busy checks once
void WaitUntilIdle();
bool CanBePressed(const SceneObject& object);  // false if it is disabled or covered
void Press(const std::string& name);           // waits until nothing covers the object
Vector MiddleOf(const SceneObject& object);    // in pixels
void TapAtOnce(const std::string& name);       // does not wait until it can be pressed
void TapAgain();                               // at the same place, whatever lies there by now
void Hold(const std::string& name, double seconds);
void Tap(const SceneObject& object);             // for busy checks; the press happens in the next frames
void Drag(const std::string& name, Vector way);  // begins at the middle; in units of the screen
void PressKey(const std::string& name);          // "back"
void Type(const std::string& text);
std::string TextOf(const std::string& name);  // the text of the label, or of the first one below the object
void SavePicture(const std::filesystem::path& file);

}  // namespace Engine::Driver
