#pragma once

#include <SDL.h>

#include <string>
#include <vector>

#include "engine/render/Painter.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Draws from few textures: pictures and letters share atlas pages, and only pictures as large as the screen
// have a texture of their own. Changes of texture cost, quads hardly do.
class Renderer {
public:
    Renderer(int width, int height, const char* driver);  // "software", "opengl"
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();  // none: nothing can be drawn

    void Draw(SceneObject& root, bool present = true);
    SceneObject* TouchedAt(SceneObject& root, Vector pixel) const;
    Painter Of(const SceneObject& object) const;  // where it lies now
    void Save(const std::string& file) const;     // the frame that was drawn last
    SDL_Point Size() const { return _size; }

    // Both take the surface over.
    SDL_Texture* Upload(SDL_Surface* surface, bool isOpaque);
    Part AddToAtlas(SDL_Surface* surface);

    void Add(SDL_Texture* texture, const SDL_Vertex (&corners)[4]);
    void Flush();
    SDL_Renderer* Sdl() const { return _renderer; }

    int calls = 0, quads = 0;  // of the last frame

private:
    Painter Screen() const;

    SDL_Window* _window;
    SDL_Renderer* _renderer;
    SDL_Texture *_atlas, *_texture = nullptr;
    SDL_Point _free{}, _size;
    int _shelf = 0;
    std::vector<SDL_Vertex> _vertices;
    std::vector<int> _indices;
};

}  // namespace Engine
