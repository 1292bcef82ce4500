/*
 * Takes settings from a JSON reply into `param` of the single instance. Three rules decide what
 * happens to missing values: single settings keep their present value, members of objects read by
 * readWhole become 0, and the lists of gameControl are replaced or extended by readControl. The
 * reply may therefore be partial, and initParams can run again with a newer one.
 */
#include "NetSystem/store/OnlineParamCenter.h"

#include <utility>

#include "kit/Json.h"
#include "ui/dialogs/PopUpLayer.h"

namespace {

// A value of another type counts as missing here, whereas the bool variant converts whatever is
// present.
void read(const Json& json, int& value) { value = json.isNumber() ? json.toInt() : value; }
void read(const Json& json, bool& value) { value = json ? json.toBool() : value; }
void read(const Json& json, std::string& value) { value = json.toText(value); }

// Reads an object that is always sent completely: missing members become 0.
using Members = std::initializer_list<std::pair<const char*, int*>>;
// With {"interval": 30}, interval becomes 30 and pause 0. If the whole object is missing, nothing
// changes; a member that is present but no number also keeps its value.
void readWhole(const Json& object, const Members& members) {
    if (!object.isObject()) return;
    for (const auto& [name, value] : members) {
        if (!object[name]) *value = 0;
        read(object[name], *value);
    }
}

// These store the value first and then tell whether its type was right, so that readList can drop
// the element.
bool convert(const Json& json, int& value) { return read(json, value), json.isNumber(); }
bool convert(const Json& json, float& value) { return value = float(json.toDouble()), json.isNumber(); }
bool convert(const Json& json, Vec2& value) {
    value = {float(json[size_t(0)].toInt()), float(json[size_t(1)].toInt())};
    return json[size_t(0)].isNumber() && json[size_t(1)].isNumber();
}

// Old values go first, so the list never mixes two replies. Unfit elements are left out and later
// ones move up: [4, "x", 2] gives {4, 2}.
template <class T> void readList(const Json& json, std::vector<T>& list) {
    list.clear();
    for (const Json& element : json.elements()) {
        T value{};
        if (convert(element, value)) list.push_back(value);
    }
}

}  // namespace

OnlineParamCenter* OnlineParamCenter::getInstance() {
    static OnlineParamCenter instance;
    return &instance;
}

void OnlineParamCenter::initParams(const Json& json) {
    if (!json.isObject()) return;
    read(json["rateSwitch"], param.rateSwitch);
    // Derived from the stored setting rather than from the reply, so it stays right if the reply
    // lacks rateSwitch.
    PopUpLayer::ratingPays = param.rateSwitch == "normal";
    read(json["showRateMatchWinCnt"], param.showRateMatchWinCnt);
    read(json["interstitialEnableFromMatchWinCnt"], param.interstitialEnableFromMatchWinCnt);
    readWhole(json["InterstitialControl"], {{"interval", &param.interval},
                                            {"pause", &param.pause},
                                            {"profile", &param.profile},
                                            {"achievement", &param.achievement},
                                            {"setting", &param.setting},
                                            {"success", &param.success},
                                            {"fail", &param.fail},
                                            {"home", &param.home}});

    const Json videos = json["VideoControl"];
    readWhole(videos, {{"openChest", &param.openChest},
                       {"summaryChest", &param.summaryChest},
                       {"RetryVideoMax", &param.RetryVideoMax}});
    // The number of entries is fixed by `param`: surplus ones in the reply are ignored, and
    // missing ones keep their value.
    for (size_t i = 0; i < param.shopChest.size(); ++i) read(videos["shopChest"][i], param.shopChest[i]);

    read(json["displayNameAndAvatar"], param.displayNameAndAvatar);
    readWhole(json["jumpWaitFrameRange"],
              {{"jumpWaitFrameMin", &param.jumpWaitFrameMin}, {"jumpWaitFrameMax", &param.jumpWaitFrameMax}});
    read(json["turnOnInterstitial"], param.turnOnInterstitial);
    read(json["aiLogicType"], param.aiLogicType);
    readControl(json["gameControl"]);
    read(json["GameOverRewardType"]["A"], param.A);
    read(json["GameOverRewardType"]["B"], param.B);
    read(json["isTestAccountEnable"], param.isTestAccountEnable);
}

// Tells three cases apart: an object replaces all six lists, a missing one leads to defaults, and
// a value of any other type changes nothing.
void OnlineParamCenter::readControl(const Json& control) {
    if (control.isObject()) {
        readList(control["birdieSpeed"], param.birdieSpeed);
        readList(control["AIHitNum"], param.AIHitNum);
        readList(control["AISmashNum"], param.AISmashNum);
        readList(control["shortHitDis"], param.shortHitDis);
        readList(control["longHitDis"], param.longHitDis);
        readList(control["scoreMode"], param.scoreMode);
    } else if (!control) {
        // Appends defaults behind the values of earlier replies.
        constexpr size_t matches = 17;
        // Generic, because the lists hold float, int and Vec2. Each call adds 17 equal entries;
        // scoreMode gets none.
        const auto append = [](auto& list, auto value) { list.insert(list.end(), matches, value); };
        append(param.birdieSpeed, 0.89f);
        append(param.AIHitNum, 4);
        append(param.AISmashNum, 2);
        append(param.shortHitDis, Vec2{160, 250});
        append(param.longHitDis, Vec2{50, 200});
    }
}
