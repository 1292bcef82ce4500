#pragma once

#include <memory>

// What a C library has made, and the function that releases it.
template <typename T, void (*release)(T*)> using Owned = std::unique_ptr<T, decltype([](T* thing) { release(thing); })>;
