#include "engine/loop/Window.h"

#include <GLES2/gl2.h>
#include <SDL2/SDL.h>
#include <malloc.h>

#include <cstdlib>
#include <string_view>

#include "engine/loop/Application.h"
#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/tree/Node.h"
#include "kit/Log.h"

namespace {

std::unique_ptr<Window>& current() {
    static std::unique_ptr<Window> window;
    return window;
}

constexpr int mouse = -1;  // touch id of the mouse

int keyCode(SDL_Keycode key) {
    if (key >= SDLK_a && key <= SDLK_z) return KeyA + (key - SDLK_a);
    if (key >= SDLK_0 && key <= SDLK_9) return Key0 + (key - SDLK_0);
    switch (key) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return KeyBack;
        case SDLK_LEFT: return KeyLeft;
        case SDLK_RIGHT: return KeyRight;
        case SDLK_KP_ENTER: return KeyEnter;
        case SDLK_PERIOD: return KeyPeriod;
        default: return KeyNone;
    }
}

// Text edits by special keys: backspace, return, paste. Letters arrive as SDL_TEXTINPUT.
std::string editByKey(const SDL_Keysym& key) {
    if (key.sym == SDLK_BACKSPACE) return "\b";
    if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) return "\n";
    if (key.sym != SDLK_v || !(key.mod & KMOD_CTRL)) return {};
    const std::unique_ptr<char, decltype(&SDL_free)> pasted(SDL_GetClipboardText(), SDL_free);
    return pasted ? pasted.get() : "";
}

}  // namespace

Window* Window::In() { return current().get(); }

void Window::close() { current() = nullptr; }

bool Window::create(const std::string& title, int width, int height) {
    std::unique_ptr<Window> window(new Window);
    if (!window->open(title, width, height)) {
        Log::error("can't open a window: %s", SDL_GetError());
        return false;
    }
    current() = std::move(window);
    return true;
}

// The attributes decide which driver is loaded, and they can only be set once the video subsystem runs.
bool Window::loadDriver() {
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");  // the input method shows its own composition text
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    // Without a graphics card, the driver allocates megabytes for each frame; returning them to the system in between
    // would take longer than drawing. Setting one threshold switches off the automatic tuning of the other, so both
    // are set. One arena: with one per thread, each would retain memory of its own.
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_ARENA_MAX, 1);
    return SDL_GL_LoadLibrary(nullptr) == 0;
}

bool Window::open(const std::string& title, int width, int height) {
    // Stays loaded to the end of the program: the next window need not wait for the graphics driver.
    static const bool loaded = loadDriver();
    if (!loaded) return false;
    // Without a display, SDL falls back to its offscreen driver, and the game would run invisibly.
    isOffscreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    if (isOffscreen && !std::getenv("SDL_VIDEODRIVER")) {
        const char* const display = std::getenv("DISPLAY");
        SDL_SetError("the display \"%s\" can't be opened", display ? display : "");
        return false;
    }
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) return false;
    context = SDL_GL_CreateContext(window);
    if (!context) return false;
    Texture::beginContext();
    // No vsync: the main loop keeps the time, and waiting for the screen would delay its steps.
    SDL_GL_SetSwapInterval(0);
    return true;
}

Window::~Window() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
}

// ---- Sizes

Size Window::getFrameSize() const {
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {float(width), float(height)};
}

float Window::getScale() const {
    const Size frame = getFrameSize(), design = Director::In().getWinSize();
    return std::min(frame.width / design.width, frame.height / design.height);
}

Rect Window::getViewport() const {
    const Size frame = getFrameSize(), view = Director::In().getWinSize() * getScale();
    // Borders of less than 1 % look like a fault; stretching the picture by as much isn't visible.
    if (std::min(view.width / frame.width, view.height / frame.height) > 0.99f) return {{}, frame};
    return {{(frame.width - view.width) / 2, (frame.height - view.height) / 2}, view};
}

Vec2 Window::toDesignSpace(float x, float y) const {
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    const Size frame = getFrameSize();
    const Vec2 pixel{x * frame.width / float(width), frame.height - y * frame.height / float(height)};
    return (pixel - getViewport().origin) / getScale();
}

// ---- Events

void Window::poll() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event);

    // Reads the state, not the event: SDL also reports "restored" when a window was only maximised.
    const bool isHidden = SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED;
    if (std::exchange(isMinimised, isHidden) != isHidden) {
        Application& game = Application::In();
        isHidden ? game.applicationDidEnterBackground() : game.applicationWillEnterForeground();
    }

    const Node* const field = Input::In().getTextFocus();
    if (bool(field) != bool(SDL_IsTextInputActive())) field ? startTextInput(*field) : SDL_StopTextInput();
}

// Tells the input method where the field is: its list of candidates opens beside it.
void Window::startTextInput(const Node& field) const {
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    const Size frame = getFrameSize();
    const Rect view = getViewport(), place = field.getWorldTransform() * Rect{{}, field.getContentSize()};
    const Vec2 corner = view.origin + Vec2{place.left(), place.top()} * getScale();
    const float points = float(width) / frame.width;
    const Size size = place.size * getScale() * points;
    const SDL_Rect area = {int(corner.x * points), int((frame.height - corner.y) * points), int(size.width),
                           int(size.height)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

void Window::handle(const SDL_Event& event) {
    Input& input = Input::In();
    switch (event.type) {
        case SDL_QUIT: return Director::In().end();
        case SDL_WINDOWEVENT: needsRedraw = true; return;  // moved, resized or uncovered
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return input.touch(mouse, event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended,
                               toDesignSpace(float(event.button.x), float(event.button.y)));
        case SDL_MOUSEMOTION:
            return input.touch(mouse, TouchPhase::Moved, toDesignSpace(float(event.motion.x), float(event.motion.y)));
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            const TouchPhase phase = event.type == SDL_FINGERDOWN     ? TouchPhase::Began
                                     : event.type == SDL_FINGERMOTION ? TouchPhase::Moved
                                                                      : TouchPhase::Ended;
            const Vec2 at = toDesignSpace(event.tfinger.x * float(width), event.tfinger.y * float(height));
            return input.touch(int(event.tfinger.fingerId), phase, at);
        }
        case SDL_TEXTINPUT: return input.text(event.text.text);
        case SDL_KEYDOWN:
            if (const std::string change = editByKey(event.key.keysym); !change.empty()) input.text(change);
            [[fallthrough]];
        case SDL_KEYUP:
            if (event.key.repeat) return;
            return input.key(keyCode(event.key.keysym.sym), event.type == SDL_KEYDOWN);
    }
}

// ---- Drawing

void Window::drawWithoutPresenting() {
    Director::In().draw(canvas);
    render();
}

void Window::render() {
    const Rect view = getViewport();
    glViewport(int(view.left()), int(view.bottom()), int(view.size.width), int(view.size.height));
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    canvas.finish();
}

void Window::draw() {
    Texture::uploadPreloaded();
    Director::In().draw(canvas);
    if (!canvas.hasChanged() && !std::exchange(needsRedraw, false)) return;
    render();
    // Ends the program when the display is lost: without a graphics card, the driver would retry for ever.
    SDL_PumpEvents();
    SDL_GL_SwapWindow(window);
    // Offscreen, nothing else waits for the rendering: the driver would queue frames and use up memory.
    if (isOffscreen) glFinish();
}

Pixels Window::capture() {
    drawWithoutPresenting();
    const Rect view = getViewport();
    return Pixels::readFramebuffer(int(view.left()), int(view.bottom()), int(view.size.width), int(view.size.height));
}
