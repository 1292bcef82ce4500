#pragma once

class SettingLayer;
enum class MyLanguageType : int;

// What the settings have no button for, or only one that is off.
class MoreSettings {
public:
    // The screen speaks the next language at once, or for -1 the one before.
    static void changeLanguage(SettingLayer& screen, int step);
    // Leaves the screen. When it speaks another language than before, the menu is made anew, to speak it as well.
    static void close(SettingLayer& screen, MyLanguageType before);

    // The third tab, about the game.
    static void showAbout(SettingLayer& screen);

    // On and off; the device remembers it.
    static void switchMusic();
    static void switchEffects();
};
