/*
 * Starts the application with Gallery::Open, which loads the gallery's scene.
 */
#include "engine/app/Application.h"
#include "tests/gallery/Gallery.h"

int main(int count, char** arguments) {
    return Engine::TheApplication().Run(count, arguments, Gallery::Open);
}
