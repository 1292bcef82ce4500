#pragma once

#include "ui/base/BaseLayer.h"

// The settings, on two tabs: one for sound, look and account, and one with links to the game's community.
class SettingLayer : public BaseLayer {
public:
    static RefPtr<SettingLayer> create() { return make<SettingLayer>(); }
    ~SettingLayer() override;
    bool init() override;

    void communityBtnClicked();

private:
    void bind(const char* button, void (SettingLayer::*action)());
    void bindVolume(const char* slider, const char* key, float fallback, void (*apply)(float));
    void bindFollowButtons();
    void showTab(const char* button, const char* animation);

    void showSettings() { showTab("SettingBtn", "setting"); }
    void nextTrack() { playTrack(1); }
    void previousTrack() { playTrack(-1); }
    void playTrack(int step);
    void showUserCenter();
    void askToEditCharacter();
    void askToDelete();
    static void deleteData();
    static void follow(int number);
};
