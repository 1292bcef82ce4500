#pragma once

#include <memory>

// Owning pointer to an object of a C library, with the function that releases it.
template <typename T, void (*release)(T*)>
using Owned = std::unique_ptr<T, decltype([](T* object) { release(object); })>;
