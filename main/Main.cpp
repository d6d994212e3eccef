/*
 * Runs the application without options of its own and loads the scene "First".
 */
#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"

int main(int count, char** arguments) {
    return Engine::TheApplication().Run(count, arguments, [] { Engine::TheScenes().Load("First"); });
}
