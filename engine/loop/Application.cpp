/*
 * Keeps the address of the instance for In(), which is valid only between constructor and
 * destructor.
 */
#include "engine/loop/Application.h"

namespace {
Application* application = nullptr;
}

Application::Application() { application = this; }
Application::~Application() { application = nullptr; }
Application& Application::In() { return *application; }
