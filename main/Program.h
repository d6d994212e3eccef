#pragma once

// Runs the game with its options, for both programs. `prepare` is called before the first scene.
int RunProgram(int count, char** arguments, void (*prepare)() = nullptr);
