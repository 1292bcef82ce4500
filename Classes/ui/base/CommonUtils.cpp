/*
 * Formats countdowns, extracts members from JSON, fits texts and nodes into their space and
 * triggers changes of screen. The functions are independent of each other apart from small
 * helpers; the only shared state is the pair of hooks `serverTime` and `makeLoginScene`. The end
 * of the day is computed from `serverTime`, but split into hours and minutes in the device's time
 * zone.
 */
#include "ui/base/CommonUtils.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "kit/Json.h"

namespace {

constexpr int daySeconds = 86400, hourSeconds = 3600;

tm localTime(time_t time) {
    tm parts{};
    localtime_r(&time, &parts);
    return parts;
}

time_t now() { return CommonUtils::serverTime(); }

std::string twoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

// Steps back over UTF-8 continuation bytes (binary 10xxxxxx), so that a letter is never cut in
// half: for "aé", which has 3 bytes, it returns 1. The text must not be empty.
size_t startOfLastLetter(const std::string& text) {
    size_t at = text.size() - 1;
    while (at > 0 && (uint8_t(text[at]) & 0xC0) == 0x80) --at;
    return at;
}

}  // namespace

// ---- Days and times

float CommonUtils::getLeftSecondsForThisDayOver() {
    const tm time = localTime(now());
    // At 23:59:00 this is 86400 + 60 - 86340 = 120 seconds.
    return float(daySeconds + 60 - (time.tm_hour * hourSeconds + time.tm_min * 60 + time.tm_sec));
}

std::string CommonUtils::getLocalizedTimeStringWithTimeInSeconds(int seconds) {
    seconds = std::max(seconds, 0);  // a countdown may be read shortly after its end
    return twoDigits(seconds / hourSeconds) + ":" + twoDigits(seconds % hourSeconds / 60) + ":" +
           twoDigits(seconds % 60);
}

std::string CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(int seconds) {
    const std::string whole = getLocalizedTimeStringWithTimeInSeconds(seconds);
    // Drops the hours with their colon: "00:02:03" becomes "02:03".
    return seconds >= hourSeconds ? whole : whole.substr(whole.find(':') + 1);
}

std::string CommonUtils::getLocalizedTimeString_daysOrSeconds(int seconds) {
    // Exactly one day still reads "24:00:00". Above that a day that has begun counts in full:
    // 90000 seconds give 90000 / 86400 + 1 = 2 days.
    if (seconds <= daySeconds) return getLocalizedTimeStringWithTimeInSeconds(seconds);
    return std::to_string(seconds / daySeconds + 1) + " " + getStringWithId(text::days);
}

// ---- Numbers

int CommonUtils::getRandomInt(int min, int max) { return max > min ? min + std::rand() % (max - min + 1) : min; }

// ---- Parts of a JSON text

std::string CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(const std::string& json,
                                                                         const std::string& key) {
    // Looks only at the outermost object. The value is written anew from the parsed tree, so a
    // string keeps its quotes.
    for (const auto& [name, value] : Json::parse(json).members()) {
        if (name == key) return value.write();
    }
    return {};
}

// ---- Widgets

void CommonUtils::localizeText(ui::Text* text, const std::string& string, int size) {
    localizeText_innerUse(text, string);
    if (size > 0) text->setFontSize(float(size));
    text->fitFontSize(float(getFontSize(int(text->getGivenFontSize()))));
}

void CommonUtils::localizeText_innerUse(ui::Text* text, const std::string& string) {
    text->setFontName(getFont());
    text->setString(string);
}

void CommonUtils::showInOneLine(ui::Text& text, const std::string& string, float maxWidth) {
    constexpr float minFontSize = 17;  // still easy to read
    // Without a fixed area the measured width is that of the whole line. Starting from the given
    // font size undoes the shrinking for an earlier string.
    text.setArea({});
    text.setString(string);
    text.setFontSize(text.getGivenFontSize());
    const float width = text.getContentSize().width;
    // At size 30, a text 300 wide that may take 200 gets size 20. If it may take only 100, size 10
    // would be too small, so it gets 17 and the loop below cuts it.
    if (width > maxWidth) text.fitFontSize(std::max(std::floor(text.getFontSize() * maxWidth / width), minFontSize));
    // `start` holds the text without the ellipsis, so each round removes one more letter. In the
    // narrowest case only "…" remains.
    for (std::string start = string; text.getContentSize().width > maxWidth && !start.empty();) {
        start.erase(startOfLastLetter(start));
        text.setString(start + "…");
    }
}

void CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(Node* node, float margin) {
    const float width = node->getContentSize().width;
    // Without a parent the room equals the node's own width, so the scale stays as it is.
    const float room = node->getParent() ? node->getParent()->getContentSize().width : width;
    // A node 400 wide in a parent of 300 with margin 10 gets the scale 280 / 400 = 0.7. One that
    // just fits the parent is left alone, even if it reaches into the margin.
    if (width > room) node->setScale((room - 2 * margin) / width);
}

void CommonUtils::centerBesideIcon(Node* icon, std::initializer_list<ui::Text*> texts, float gap) {
    const float width = icon->getParent()->getContentSize().width, iconWidth = icon->getBoundingBox().size.width;
    // One gap lies between icon and texts, the other two are the least space at the outer edges.
    // With width 400, icon 50 and gap 10 the room is 320; a text 200 wide then gives left = 70,
    // the icon's middle at 95 and the text at 130.
    const float room = width - iconWidth - 3 * gap;
    float widest = 0;
    for (ui::Text* text : texts) {
        const float wanted = text->getContentSize().width;
        text->setScale(std::min(1.0f, room / wanted));
        widest = std::max(widest, std::min(wanted, room));
    }
    const float left = (width - iconWidth - gap - widest) / 2;
    // Expects the icon to be anchored in its middle and the texts at their left edge.
    icon->setPositionX(left + iconWidth / 2);
    for (ui::Text* text : texts) text->setPositionX(left + iconWidth + gap);
}

bool CommonUtils::isTouchedNode(Node* node, const Touch& touch) {
    // Compares in the node's own coordinates, so its scale and rotation are taken into account.
    // Visibility isn't checked.
    return Rect{{}, node->getContentSize()}.contains(node->convertTouchToNodeSpace(touch));
}

void CommonUtils::registerClassWithName(const std::string& name, SceneFile::Accessor reader) {
    SceneFile::registerReader(name + "Reader", reader);
}

// ---- Screens

void CommonUtils::notifyMenuLayerChangedCoreData() {
    // Handlers get the address of this local variable, so they may use it only during the
    // dispatch.
    int allCounters = 0;
    Events::In().dispatch("EVENT_mainLayer", &allCounters);
}

// `makeLoginScene` has no default and must be set before, as calling an empty std::function
// throws.
void CommonUtils::transToLoginScene(bool autoGuest) { Director::In().replaceScene(makeLoginScene(autoGuest)); }
