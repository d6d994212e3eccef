/*
 * Runs the game under a folder name of its own, with `DevelopmentProgram::Begin` called before the
 * first scene.
 */
#include "engine/app/Application.h"
#include "game/debug/DevelopmentProgram.h"
#include "main/Program.h"

int main(int count, char** arguments) {
    Engine::TheApplication().SetFolderName("Slots Development");
    return RunProgram(count, arguments, Slots::DevelopmentProgram::Begin);
}
