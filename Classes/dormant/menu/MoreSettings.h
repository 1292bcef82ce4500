#pragma once

class SettingLayer;
enum class MyLanguageType : int;

// Settings whose buttons are missing or disabled.
class MoreSettings {
public:
    // Switches to the next language, or for -1 to the previous one, and translates the screen.
    static void changeLanguage(SettingLayer& screen, int step);
    // Leaves the screen. If the language differs from `before`, saves it and reloads the menu.
    static void close(SettingLayer& screen, MyLanguageType before);

    // Opens the third tab, about the game.
    static void showAbout(SettingLayer& screen);

    // Turn music or effects on or off, and save the setting on the device.
    static void switchMusic();
    static void switchEffects();
};
