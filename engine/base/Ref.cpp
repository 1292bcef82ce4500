#include "engine/base/Ref.h"

namespace {

// The count during destruction, far above any real one: a destructor may retain and release its own object.
constexpr int dying = 1 << 30;

}  // namespace

void Ref::release() {
    if (--references != 0) return;
    references = dying;
    if (alive) *alive = false;
    delete this;
}

std::shared_ptr<const bool> Ref::aliveFlag() {
    if (!alive) alive = std::make_shared<bool>(references < dying);
    return alive;
}
