#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/object/Vector.h"

namespace Engine {
class SceneObject;
}

// Plays the game from a script, a step on each line, in the place of a player:
//
//     # Names may have blanks. A press comes from a finger: nothing may lie in its way.
//     wait scene Lobby HUD
//     press SpinButton
//     wait idle
//     print CoinsText
//     picture build/spin.png
//
// README.md lists all steps. One that does not come true in its time throws, and says what was in its way.
namespace Engine::Driver {

// ---- Scripts ----

void Play(const std::filesystem::path& script);  // an error names file, line and step
void Do(std::string_view line);

// A step that only this game has, by the words that its line begins with: "service", "wait machine". It gets
// the rest of the line.
void AddStep(std::string words, std::function<void(const std::string& rest)> step);

// For `wait idle`: answers what still goes on, or nothing. It is asked once a frame, and may press what waits
// for the player.
void AddBusyCheck(std::function<std::string()> check);

// For busy checks: what they wait for has got on, so the patience of `wait idle` begins anew.
void NoteProgress();
void NotePress(const std::string& name);  // printed by `wait idle aloud`

// For names that mean something to players while no object is called so: it finds the object and brings it
// into view, or answers none.
void AddFinder(std::function<SceneObject*(const std::string& name)> finder);

// ---- The steps, for tests ----

inline constexpr std::int64_t kFinger = 1;
inline constexpr double kPatience = 30;  // seconds of game time

void Frames(int count);
void Seconds(double seconds);
void WaitUntil(const std::function<bool()>& condition, const std::string& what, double seconds = kPatience);
void WaitForScene(const std::string& name);
SceneObject& WaitForObject(const std::string& name);  // an active one
std::string WhatGoesOn();                             // asks the busy checks once
void WaitUntilIdle();
bool CanBePressed(const SceneObject& object);  // now: it is awake, and nothing covers it
void Press(const std::string& name);           // down, up and click, once nothing covers it
Vector MiddleOf(const SceneObject& object);    // in pixels: where a finger goes
void TapAtOnce(const std::string& name);       // where it is now, whether it hears or not
void Hold(const std::string& name, double seconds);
void Tap(const SceneObject& object);             // the same for busy checks: it happens in the next frames
void Drag(const std::string& name, Vector way);  // from its middle, in units of the screen
void PressKey(const std::string& name);          // "back"
void Type(const std::string& text);
std::string TextOf(const std::string& name);  // of a label, or of the first one below the object
void SavePicture(const std::filesystem::path& file);

}  // namespace Engine::Driver
