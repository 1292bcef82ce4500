#include "core/Helpers.h"

#include <cmath>
#include <cstdlib>
#include <utility>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "core/datetime.h"
#include "engine/ui/Button.h"
#include "kit/Numbers.h"

std::string getNumString(int number) { return std::to_string(number); }

int getFixedInt(float number) { return numbers::cutTo<int>(std::round(number)); }

std::string getDayString() { return std::to_string(NetTimeSys::getInstance()->getRealTime()); }

bool isSameDay(const std::string& one, const std::string& other) {
    const auto day = [](const std::string& time) { return moon::datetime(numbers::wholeFromText(time)).dayNumber; };
    return day(one) == day(other);
}

void getRandomArray(int* values, int count, int seed) {
    std::srand(unsigned(seed));
    for (int i = 0; i < count; ++i) std::swap(values[i], values[i + std::rand() % (count - i)]);
}

std::string getShareUrl() { return Settings::In().shareLink; }

void enableButtonScaleAct(ui::Button* button, float scale) {
    if (button) button->setZoomScale(scale);
}
