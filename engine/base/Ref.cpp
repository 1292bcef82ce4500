#include "engine/base/Ref.h"

namespace {

// Far above any real count: a destructor may hold and let go of its own object without destroying it twice.
constexpr int dying = 1 << 30;

}  // namespace

void Ref::release() {
    if (--references != 0) return;
    references = dying;
    if (alive) *alive = false;
    delete this;
}

std::shared_ptr<const bool> Ref::life() {
    if (!alive) alive = std::make_shared<bool>(references < dying);
    return alive;
}
