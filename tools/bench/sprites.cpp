// Measures 10,000 moving sprites of 20 pictures, relative to SDL's own renderer, which batches, too. Both draw the same
// pixels of one atlas page at the same places, with the same filter and order. The sprites are as small as coins and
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

constexpr int spriteCount = 10000, kinds = 20, side = 16, turns = 4;
constexpr double turnSeconds = 0.5;
constexpr int wide = 1136, high = 640;

Vec2 placeOf(int sprite, int time) {
    const float i = float(sprite), t = float(time) * Director::stepSeconds;
    return {wide / 2 + 520 * std::sin(i * 0.37f + t), high / 2 + 290 * std::cos(i * 0.73f + t)};
}

// A ball on a transparent background, in another colour for each kind.
Pixels ball(int kind) {
    Pixels pixels = Pixels::blank(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const float away = std::hypot(float(x) + 0.5f - side / 2, float(y) + 0.5f - side / 2);
            const float alpha = std::clamp(side / 2 - away, 0.0f, 1.0f);
            const Color3B colour{uint8_t(kind * 12), uint8_t(255 - kind * 12), uint8_t(x * 16)};
            const int parts[] = {colour.r, colour.g, colour.b, 255};
            for (int i = 0; i < 4; ++i) pixels.data[size_t((y * side + x) * 4 + i)] = uint8_t(float(parts[i]) * alpha);
        }
    }
    return pixels;
}

class Engine {
public:
    Engine() {
        Window::create("", wide, high);
        const RefPtr<Scene> scene = Scene::create();
        Director::In().replaceScene(scene);
        Director::In().step();

        const RefPtr<Texture> page = Texture::create(Pixels::blank(side * kinds, side));
        for (int kind = 0; kind < kinds; ++kind) page->update(kind * side, 0, ball(kind));
        const RefPtr<Picture> all = Picture::create(page);
        for (int i = 0; i < spriteCount; ++i) {
            sprites.push_back(Sprite::create(all->cut({{float(i % kinds * side), 0}, {side, side}})));
            scene->addChild(sprites.back());
        }
    }
    ~Engine() {
        Director::In().shutDown();
        Window::close();
    }

    void draw(int time) {
        for (int i = 0; i < spriteCount; ++i) sprites[size_t(i)]->setPosition(placeOf(i, time));
        Window::In()->draw();
    }

private:
    std::vector<RefPtr<Sprite>> sprites;
};

class Sdl {
public:
    Sdl() {
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        window = SDL_CreateWindow("", 0, 0, wide, high, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
        const SDL_BlendMode premultiplied = SDL_ComposeCustomBlendMode(
            SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
            SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
        page = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, side * kinds, side);
        for (int kind = 0; kind < kinds; ++kind) {
            const SDL_Rect place = placeOnPage(kind);
            SDL_UpdateTexture(page, &place, ball(kind).data.get(), side * 4);
        }
        SDL_SetTextureBlendMode(page, premultiplied);
    }
    ~Sdl() {
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
    }

    void draw(int time) {
        SDL_RenderClear(renderer);
        for (int i = 0; i < spriteCount; ++i) {
            const Vec2 at = placeOf(i, time);
            const SDL_FRect place{at.x - side / 2, high - at.y - side / 2, side, side};
            const SDL_Rect picture = placeOnPage(i % kinds);
            SDL_RenderCopyF(renderer, page, &picture, &place);
        }
        SDL_RenderPresent(renderer);
    }

private:
    static SDL_Rect placeOnPage(int kind) { return {kind * side, 0, side, side}; }

    SDL_Window* window;
    SDL_Renderer* renderer;
    SDL_Texture* page;
};

// Seconds for the fastest frame of a turn, the least disturbed by other programs.
template <class Renderer> double measureBestFrame() {
    using Clock = std::chrono::steady_clock;
    const auto since = [](Clock::time_point start) {
        return std::chrono::duration<double>(Clock::now() - start).count();
    };
    Renderer renderer;
    double best = 1e9;
    const auto turn = Clock::now();
    for (int time = 0; since(turn) < turnSeconds; ++time) {
        const auto start = Clock::now();
        renderer.draw(time);
        glFinish();
        best = std::min(best, since(start));
    }
    return best;
}

}  // namespace

int main() {
    if (!SDL_getenv("DISPLAY") && !SDL_getenv("WAYLAND_DISPLAY")) SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    double engine = 1e9, sdl = 1e9;
    for (int turn = 0; turn < turns; ++turn) {
        engine = std::min(engine, measureBestFrame<Engine>());
        sdl = std::min(sdl, measureBestFrame<Sdl>());
    }
    std::printf("sprites_vs_sdl %.2f ratio\n", sdl / engine);
}
