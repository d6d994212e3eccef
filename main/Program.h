#pragma once

// What both entries run: the game, with its options. `prepare` comes before its first scene.
int RunProgram(int count, char** arguments, void (*prepare)() = nullptr);
