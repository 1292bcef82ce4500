// Measures 10,000 moving sprites of 20 pictures, relative to SDL's own renderer, which batches, too. Both draw the same
// pixels of one atlas page at the same positions, with the same filter and order. The sprites are as small as coins and
// sparks: without a graphics card, large ones would only measure the fill rate.

#include <GLES2/gl2.h>
#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>

#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"
#include "engine/loop/Window.h"
#include "engine/tree/Sprite.h"

namespace {

constexpr int spriteCount = 10000, kinds = 20, spriteSize = 16, rounds = 4;
constexpr double roundSeconds = 0.5;
constexpr int windowWidth = 1136, windowHeight = 640;

// Moves each sprite on an ellipse, with its index as the phase. The centres stay within 48 to 1088
// and 30 to 610, so no sprite is ever cut off at the window's edge, which would change the work
// per frame.
Vec2 positionOf(int sprite, int step) {
    const float i = float(sprite), t = float(step) * Director::stepSeconds;
    return {windowWidth / 2 + 520 * std::sin(i * 0.37f + t), windowHeight / 2 + 290 * std::cos(i * 0.73f + t)};
}

// A ball on a transparent background, in another colour for each kind.
Pixels makeBall(int kind) {
    Pixels pixels = Pixels::blank(spriteSize, spriteSize);
    for (int y = 0; y < spriteSize; ++y) {
        for (int x = 0; x < spriteSize; ++x) {
            const float distance = std::hypot(float(x) + 0.5f - spriteSize / 2, float(y) + 0.5f - spriteSize / 2);
            // Fades the rim over the last pixel before the radius of 8: a pixel centre 7.25 away
            // from the middle gets 0.75, and one beyond 8 gets 0.
            const float alpha = std::clamp(spriteSize / 2 - distance, 0.0f, 1.0f);
            // The largest values are 19 * 12 = 228 and 15 * 16 = 240, so none overflows its byte.
            const Color3B colour{uint8_t(kind * 12), uint8_t(255 - kind * 12), uint8_t(x * 16)};
            // All four channels are scaled by alpha, which makes the colours premultiplied; the
            // blend mode in Sdl relies on that.
            const int channels[] = {colour.r, colour.g, colour.b, 255};
            for (int i = 0; i < 4; ++i)
                pixels.data[size_t((y * spriteSize + x) * 4 + i)] = uint8_t(float(channels[i]) * alpha);
        }
    }
    return pixels;
}

// The engine's side of the comparison. Everything is created in the constructor, so draw() costs
// only the new positions and the drawing.
class Engine {
public:
    Engine() {
        Window::create("", windowWidth, windowHeight);
        const RefPtr<Scene> scene = Scene::create();
        Director::In().replaceScene(scene);
        Director::In().step();

        const RefPtr<Texture> page = Texture::create(Pixels::blank(spriteSize * kinds, spriteSize));
        for (int kind = 0; kind < kinds; ++kind) page->update(kind * spriteSize, 0, makeBall(kind));
        const RefPtr<Picture> all = Picture::create(page);
        for (int i = 0; i < spriteCount; ++i) {
            // Sprite 23 shows kind 3, cut from the page at x = 48. Neighbours differ in picture
            // but share the texture.
            sprites.push_back(Sprite::create(all->crop({{float(i % kinds * spriteSize), 0}, {spriteSize, spriteSize}})));
            scene->addChild(sprites.back());
        }
    }
    ~Engine() {
        Director::In().shutDown();
        Window::close();
    }

    void draw(int step) {
        for (int i = 0; i < spriteCount; ++i) sprites[size_t(i)]->setPosition(positionOf(i, step));
        Window::In()->draw();
    }

private:
    std::vector<RefPtr<Sprite>> sprites;
};

// SDL's side, with the same interface as Engine, so that measureBestFrame() can run either.
class Sdl {
public:
    Sdl() {
        // SDL reads these hints when it creates the renderer and the texture, so they have to be
        // set before both.
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        window = SDL_CreateWindow("", 0, 0, windowWidth, windowHeight, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
        // Adds the source to the background times 1 - alpha. SDL's usual blending would multiply
        // the colours by alpha a second time.
        const SDL_BlendMode premultiplied = SDL_ComposeCustomBlendMode(
            SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
            SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
        page = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, spriteSize * kinds,
                                 spriteSize);
        for (int kind = 0; kind < kinds; ++kind) {
            const SDL_Rect area = areaOnPage(kind);
            SDL_UpdateTexture(page, &area, makeBall(kind).data.get(), spriteSize * 4);
        }
        SDL_SetTextureBlendMode(page, premultiplied);
    }
    ~Sdl() {
        // This also frees the renderer's textures, so `page` needs no call of its own.
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
    }

    void draw(int step) {
        SDL_RenderClear(renderer);
        for (int i = 0; i < spriteCount; ++i) {
            const Vec2 at = positionOf(i, step);
            // Positions are centres and count upwards, while SDL wants the top left corner and
            // counts downwards: a y of 320 becomes 640 - 320 - 8 = 312.
            const SDL_FRect target{at.x - spriteSize / 2, windowHeight - at.y - spriteSize / 2, spriteSize, spriteSize};
            const SDL_Rect source = areaOnPage(i % kinds);
            SDL_RenderCopyF(renderer, page, &source, &target);
        }
        SDL_RenderPresent(renderer);
    }

private:
    static SDL_Rect areaOnPage(int kind) { return {kind * spriteSize, 0, spriteSize, spriteSize}; }

    SDL_Window* window;
    SDL_Renderer* renderer;
    SDL_Texture* page;
};

// Seconds for the fastest frame of a round, the least disturbed by other programs.
template <class Renderer> double measureBestFrame() {
    using Clock = std::chrono::steady_clock;
    const auto since = [](Clock::time_point start) {
        return std::chrono::duration<double>(Clock::now() - start).count();
    };
    // Created before the clock starts and destroyed on return, so setup is not measured and the
    // two renderers never exist side by side.
    Renderer renderer;
    double best = 1e9;
    const auto roundStart = Clock::now();
    for (int step = 0; since(roundStart) < roundSeconds; ++step) {
        const auto start = Clock::now();
        renderer.draw(step);
        // Drawing calls may return before the work is done; waiting for it here puts the whole
        // frame into the measured time.
        glFinish();
        best = std::min(best, since(start));
    }
    return best;
}

}  // namespace

int main() {
    // Without a display, SDL has to be told to draw offscreen before the first window is created.
    if (!SDL_getenv("DISPLAY") && !SDL_getenv("WAYLAND_DISPLAY")) SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    double engine = 1e9, sdl = 1e9;
    // Alternates between the two, so that a slow phase of the machine is less likely to hit only
    // one of them.
    for (int round = 0; round < rounds; ++round) {
        engine = std::min(engine, measureBestFrame<Engine>());
        sdl = std::min(sdl, measureBestFrame<Sdl>());
    }
    // SDL's time comes first, so higher is better for the engine: 3 ms against 2 ms gives 1.5.
    std::printf("sprites_vs_sdl %.2f ratio\n", sdl / engine);
}
