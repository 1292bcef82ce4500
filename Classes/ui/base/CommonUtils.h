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

// Helper functions for screens and services.
class CommonUtils {
public:
    // ---- Days and times, in the player's own time zone
    // Seconds until one minute past the next midnight.
    static float getLeftSecondsForThisDayOver();
    static std::string getLocalizedTimeStringWithTimeInSeconds(int seconds);    // 01:02:03
    static std::string getLocalizedTimeStringWithTimeInSeconds_4(int seconds);  // 02:03 below an hour
    static std::string getLocalizedTimeString_daysOrSeconds(int seconds);       // a number of days above one day

    // A random number from min to max, both included.
    static int getRandomInt(int min, int max);

    // The JSON text of an object's member; empty when there is none.
    static std::string getLeafJsonStringFromContainerJsonStringWithKey(const std::string& json, const std::string& key);

    // ---- Widgets
    // Sets the text, with font and size for the current language; size 0 keeps the size.
    static void localizeText(ui::Text* text, const std::string& string, int size);
    // Sets only text and font.
    static void localizeText_innerUse(ui::Text* text, const std::string& string);
    // Fits a text, such as a long name, into one line of this width: shrinks the letters, then cuts the end.
    static void showInOneLine(ui::Text& text, const std::string& string, float maxWidth);
    // Shrinks a node that is wider than its parent, to leave this margin on both sides.
    static void makeNodeAutoResizeToItsParentWidthWithMargin(Node* node, float margin);
    // Centres an icon and the texts beside it in their parent. The texts are left-aligned and shrink if needed.
    static void centerBesideIcon(Node* icon, std::initializer_list<ui::Text*> texts, float gap);
    static bool isTouchedNode(Node* node, const Touch& touch);
    // Registers a node class that scene files can name.
    static void registerClassWithName(const std::string& name, SceneFile::Accessor reader);

    // ---- Screens
    // Call it when coins, diamonds or drinks have changed: updates the menu's counters.
    static void notifyMenuLayerChangedCoreData();
    static void transToLoginScene(bool autoGuest);

    // ---- Set at launch by higher-level code
    static inline std::function<RefPtr<Scene>(bool autoGuest)> makeLoginScene;
    static inline std::function<time_t()> serverTime = [] { return time_t(Clock::wall()); };
};
