#include "core/Session.h"

#include <utility>
#include <vector>

namespace {

std::vector<std::function<void()>>& registered() {
    static std::vector<std::function<void()>> all;
    return all;
}

}  // namespace

void Session::onEnd(std::function<void()> cleanUp) { registered().push_back(std::move(cleanUp)); }

// A destructor may recreate an object that is gone already. The loop then destroys that one, too.
void Session::end() {
    while (!registered().empty()) {
        const std::function<void()> cleanUp = std::move(registered().back());
        registered().pop_back();
        cleanUp();
    }
}
