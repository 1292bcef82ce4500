/*
 * Edits the player's role in up to three steps. If the host can check words, the page starts with
 * the name, and enterName moves between WaitingForName and EnteringName as the input changes;
 * otherwise it goes straight to the looks. Choices and accepted names are written directly to the
 * role in Global, and refresh redraws the figure and buttons from it. Confirming the looks sends
 * the role to the server, and the page closes when that succeeds.
 */
#include "menu/settings/SetCharacter.h"

#include <tuple>
#include <utility>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PlayerName.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Events.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "ui/dialogs/Tips.h"

namespace {

constexpr int emptyNameFrame = 38;
constexpr Vec2 overHead = {0, 315};

S2CRoles& self() { return Global::In().playerCharacter->role; }

}  // namespace

bool SetCharacter::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("SetCharacter/SetCharacter.csb", true);
    SoundControl::sharedCenter()->myPlayBackgroundMusic(musicTrack, true);
    auto* const input = find<ui::TextField>("nameInput");
    input->setPlaceHolder(getStringWithId(text::yourName));
    // The kind of event doesn't matter, as enterName reads the whole text again.
    input->addEventListener([this](Node&, int) { enterName(); });
    onTap("ConfirmBtn", [this] { confirm(); });
    onTap("BackBtn", [this] { goBack(); });
    find<Node>("cilckPanel")->setVisible(false);
    find<ui::Text>("idnametext")->setString(getOwnName());
    // Has to come before initFigure, whose closing refresh sets the icons and enabled states of
    // the buttons collected here.
    bindChoices();
    initFigure();
    if (ADSdk::getInstance()->couldUseWords()) {
        play("Start");
    } else {
        chooseLooks();
    }
    return true;
}

void SetCharacter::goBack() {
    // From the looks, going back returns to the name if there is a name step. In the other cases
    // it closes the page.
    if (step != ChoosingLooks || !ADSdk::getInstance()->couldUseWords()) return leave();
    enterName();
}

// ---- The look

void SetCharacter::initFigure() {
    figure = PlayerAnimate::create();
    figure->addShadow();
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    find<Node>("player")->addChild(figure);
    nameTip = Tips::create();
    nameTip->setPosition(overHead);
    find<Node>("player")->addChild(nameTip);
    refresh();
}

void SetCharacter::bindChoices() {
    for (const char* colour : {"yellow", "orange", "black"}) {
        bindChoice(rootNode, colour, [colour](S2CRoles& role) { role.hairColor = colour; });
    }
    for (const char* colour : {"white", "brown", "black"}) {
        // Both lists contain "black", so the skin buttons are searched below their own node.
        bindChoice(find<Node>("skin"), colour, [colour](S2CRoles& role) { role.bodyColor = colour; });
    }
    bindChoice(rootNode, "male", [](S2CRoles& role) { role.male = true; });
    bindChoice(rootNode, "female", [](S2CRoles& role) { role.male = false; });
}

void SetCharacter::bindChoice(Node* parent, const char* name, std::function<void(S2CRoles&)> choose) {
    auto* const button = find<ui::Button>(parent, name);
    // Captures a copy of choose, because the original is moved into choices below.
    const auto tapped = [this, choose] {
        choose(self());
        refresh();
    };
    onTap(*button, tapped, "buttonNormal");
    choices.push_back({button, std::move(choose)});
}

// Each button previews the face with its choice.
void SetCharacter::refresh() {
    EquipDataManager::makeSpineWearing(figure->getSkeleton(), self());
    // The fields must stay in the order of getPortrait's parameters, since std::apply passes them
    // on as they are. The tuple holds references, so the role has to outlive it.
    const auto looksOf = [](const S2CRoles& role) { return std::tie(role.male, role.hairColor, role.bodyColor); };
    for (const auto& [button, choose] : choices) {
        // A copy, so that a preview doesn't change the player. If his hair is black, the "black"
        // choice leaves the copy equal and its button is disabled, while "yellow" makes it differ
        // and stays enabled.
        S2CRoles role = self();
        choose(role);
        find<Sprite>(button, "Icon")->setPicture(std::apply(getPortrait, looksOf(role)));
        button->setEnabled(looksOf(role) != looksOf(self()));
    }
}

// ---- The name

void SetCharacter::enterName() {
    const std::string& name = find<ui::TextField>("nameInput")->getString();
    // A name of spaces alone counts as empty, while " Al" counts as entered.
    const Step next = name.find_first_not_of(' ') == std::string::npos ? WaitingForName : EnteringName;
    // Typing on within the same step returns here, so the animation doesn't restart with each
    // letter.
    if (std::exchange(step, next) == next) return;
    next == EnteringName ? play("EnterAName", true) : timeline->gotoFrameAndPause(emptyNameFrame);
}

// An empty input keeps the old name.
void SetCharacter::confirm() {
    switch (step) {
        case WaitingForName: return chooseLooks();
        case EnteringName: return checkName();
        case ChoosingLooks: return save();
    }
}

void SetCharacter::checkName() {
    const auto onChecked = [this](bool allowed, const std::string& name) {
        // The step stays EnteringName, so the player can change the name and confirm again.
        if (!allowed) return nameTip->setTipsWithAutoClose(Tips::SpeechBubble, text::takeAnotherName, 2, false);
        self().nick = name;
        find<ui::Text>("idnametext")->setString(name);
        chooseLooks();
    };
    ADSdk::getInstance()->checkWords(find<ui::TextField>("nameInput")->getString(), ifAlive(this, onChecked));
}

void SetCharacter::chooseLooks() {
    step = ChoosingLooks;
    play("Character");
}

// ---- Saving

void SetCharacter::save() {
    // The batch has to exist before saveSet_network is called, and its callback receives the
    // result, which is why that call gets none. After a failure the page stays open for another
    // try.
    const Batch batch("SetCharacterSaveCharacter", ifAlive(this, [this](bool succeeded) {
                          if (!succeeded) return;
                          for (const char* event :
                               {"Event_UserNameChanged", "Event_UserNameChangedProfile", "Event_refreshPlayerDress"}) {
                              Events::In().dispatch(event);
                          }
                          leave();
                      }));
    Global::In().playerCharacter->saveSet_network(nullptr);
}
