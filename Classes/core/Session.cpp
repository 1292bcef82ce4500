#include "core/Session.h"

#include <utility>
#include <vector>

namespace {

std::vector<std::function<void()>>& registered() {
    static std::vector<std::function<void()>> all;
    return all;
}

}  // namespace

void Session::atEnd(std::function<void()> forget) { registered().push_back(std::move(forget)); }

// A destructor may recreate an object that is gone already. The loop then destroys that one, too.
void Session::end() {
    while (!registered().empty()) {
        const std::function<void()> forget = std::move(registered().back());
        registered().pop_back();
        forget();
    }
}
