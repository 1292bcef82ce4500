/*
 * Small conversions that keep no state of their own, apart from the shuffle, which reseeds the
 * global std::rand().
 */
#include "core/Helpers.h"

#include <cstdlib>
#include <utility>

#include "core/datetime.h"
#include "engine/ui/Button.h"
#include "kit/Numbers.h"

namespace {

int dayOf(const std::string& time) { return moon::datetime(stringToLL(time)).dayNumber; }

}  // namespace

long long stringToLL(const std::string& text) { return numbers::parseInteger(text); }

bool isSameDay(const std::string& one, const std::string& other) { return dayOf(one) == dayOf(other); }

std::vector<std::string> split(const std::string& text, const std::string& separator) {
    // An empty separator would be found at every position without moving `start`, so the loop
    // would never end.
    if (separator.empty()) return {text};
    std::vector<std::string> pieces;
    size_t start = 0;
    for (size_t end; (end = text.find(separator, start)) != std::string::npos; start = end + separator.size())
        pieces.push_back(text.substr(start, end - start));
    // The rest after the last separator, possibly empty: "a,,b" gives "a", "" and "b", and an
    // empty text gives one empty piece.
    pieces.push_back(text.substr(start));
    return pieces;
}

void getRandomArray(int* values, int count, int seed) {
    std::srand(unsigned(seed));
    // Swaps each place with itself or a later one. The divisor count - i is at least 1, at the
    // last place.
    for (int i = 0; i < count; ++i) std::swap(values[i], values[i + std::rand() % (count - i)]);
}

void enableButtonScaleAct(ui::Button* button, float scale) {
    if (button) button->setZoomScale(scale);
}
