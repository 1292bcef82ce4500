#pragma once

#include <ctime>
#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "engine/scene/SceneFile.h"
#include "kit/Clock.h"
#include "kit/Value.h"

class Scene;
class Touch;
namespace ui {
class Text;
}

// What screens and services share.
class CommonUtils {
public:
    // ---- Days and times, in the player's own time zone
    // Until the game's next day begins, one minute past midnight.
    static float getLeftSecondsForThisDayOver();
    static std::string getLocalizedTimeStringWithTimeInSeconds(int seconds);    // 01:02:03
    static std::string getLocalizedTimeStringWithTimeInSeconds_4(int seconds);  // 02:03 below an hour
    static std::string getLocalizedTimeString_daysOrSeconds(int seconds);       // more than a day counts in days

    static int getRandomInt(int min, int max);

    // A part of a JSON text, as it stands there; empty for anything else.
    static std::string getLeafJsonStringFromContainerJsonStringWithKey(const std::string& json, const std::string& key);

    // ---- Widgets
    // Text, and font and size for the current language; 0 keeps the size.
    static void localizeText(ui::Text* text, const std::string& string, int size);
    static void localizeText_innerUse(ui::Text* text, const std::string& string);
    // In one line: a text that would be wider than the room, such as a long name, gets smaller letters, or loses some.
    static void showInOneLine(ui::Text& text, const std::string& string, float room);
    // Shrinks what is wider than its parent.
    static void makeNodeAutoResizeToItsParentWidthWithMargin(Node* node, float margin);
    // Icon and texts in the middle of their parent together; the texts begin at one line, and shrink if they have to.
    static void centerBesideIcon(Node* icon, std::initializer_list<ui::Text*> texts, float gap);
    static bool isTouchedNode(Node* node, const Touch& touch);
    // From then on scene files can name the class.
    static void registerClassWithName(const std::string& name, SceneFile::Accessor reader);

    // ---- Screens
    // Coins, diamonds or drinks have changed: the menu's counters look again.
    static void notifyMenuLayerChangedCoreData();
    static void transToLoginScene(bool autoGuest);

    // ---- Told at launch by those who know
    static inline std::function<RefPtr<Scene>(bool autoGuest)> makeLoginScene;
    static inline std::function<time_t()> serverTime = [] { return time_t(Clock::wall()); };
};
