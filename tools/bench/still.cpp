// Measures the time of a step and its frame on a screen on which nothing moves.

#include <chrono>
#include <cstdio>

#include "engine/loop/Window.h"
#include "engine/scene/SceneFile.h"
#include "tools/bench/MeasuredGame.h"
#include "ui/base/Loading.h"

int main() {
    const MeasuredGame game;
    Director::In().replaceScene(createScene(Layer::create()));
    Director::In().step();
    Director::In().getRunningScene()->addChild(SceneFile::load("Riruvudur/MainLayer/SettingLayer.csb"));

    const auto show = [](int frames) {
        while (frames-- > 0) {
            Director::In().step();
            Window::In()->draw();
        }
    };
    show(60);  // until all pages and glyphs are loaded
    constexpr int frames = 600;
    using namespace std::chrono;
    const auto start = steady_clock::now();
    show(frames);
    std::printf("still_ms %.3f ms\n", duration<double, std::milli>(steady_clock::now() - start).count() / frames);
}
