#include "menu/settings/SetCharacter.h"

#include <utility>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PlayerName.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "ui/dialogs/TipsNode.h"

namespace {

constexpr int emptyNameFrame = 38;

S2CRoles& self() { return Global::In().playerCharacter->role; }

}  // namespace

bool SetCharacter::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("SetCharacter/SetCharacter.csb", true);
    SoundControl::sharedCenter()->myPlayBackgroundMusic(musicTrack, true);
    auto* const input = find<ui::TextField>("nameInput");
    input->setPlaceHolder(getStringWithId(2));
    input->addEventListener([this](Node&, int) { enterName(); });
    find<ui::Button>("ConfirmBtn")->addClickEventListener([this](Node&) { confirm(); });
    find<ui::Button>("BackBtn")->addClickEventListener([this](Node&) { goBack(); });
    find<Node>("cilckPanel")->setVisible(false);
    find<ui::Text>("idnametext")->setString(getOwnName());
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
    if (step != ChoosingLooks || !ADSdk::getInstance()->couldUseWords()) return leave();
    enterName();
}

// ---- The look

void SetCharacter::initFigure() {
    figure = PlayerAnimate::create();
    figure->addShadow();
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    find<Node>("player")->addChild(figure);
    dress();
}

void SetCharacter::dress() { EquipDataManager::makeSpineWearing(figure->getSkeleton(), Global::In().playerCharacter); }

void SetCharacter::bindChoices() {
    Node* const skin = find<Node>("skin");
    bindChoice(rootNode, {"yellow", "orange", "black"}, self().hairColor,
               [](const std::string& colour) { self().hairColor = colour; });
    bindChoice(skin, {"white", "brown", "black"}, self().bodyColor,
               [](const std::string& colour) { self().bodyColor = colour; });
    bindChoice(rootNode, {"male", "female"}, self().male ? "male" : "female",
               [](const std::string& gender) { self().male = gender == "male"; });
}

void SetCharacter::bindChoice(Node* parent, std::vector<std::string> values, std::string chosen,
                              std::function<void(const std::string&)> choose) {
    const auto mark = [parent, values](const std::string& value) {
        for (const std::string& each : values) find<ui::Button>(parent, each)->setEnabled(each != value);
    };
    mark(chosen);
    for (const std::string& value : values) {
        find<ui::Button>(parent, value)->addClickEventListener([=, this](Node&) {
            SoundControl::sharedCenter()->myPlayEffect("buttonNormal");
            choose(value);
            mark(value);
            dress();
        });
    }
}

// ---- The name

void SetCharacter::enterName() {
    const std::string& name = find<ui::TextField>("nameInput")->getString();
    const Step next = name.find_first_not_of(' ') == std::string::npos ? WaitingForName : EnteringName;
    if (std::exchange(step, next) == next) return;
    next == EnteringName ? play("EnterAName", true) : timeline->gotoFrameAndPause(emptyNameFrame);
}

// Without a new name he keeps the old one.
void SetCharacter::confirm() {
    SoundControl::sharedCenter()->myPlayEffect("button");
    switch (step) {
        case WaitingForName: return chooseLooks();
        case EnteringName: return checkName();
        case ChoosingLooks: return save();
    }
}

void SetCharacter::checkName() {
    const auto onChecked = [this](bool allowed, const std::string& name) {
        if (!allowed) return TipsNode::show(1205);
        self().nick = name;
        find<ui::Text>("idnametext")->setString(name);
        chooseLooks();
    };
    ADSdk::getInstance()->checkWords(find<ui::TextField>("nameInput")->getString(), ifHere(this, onChecked));
}

void SetCharacter::chooseLooks() {
    step = ChoosingLooks;
    play("Character");
}

// ---- Kept

void SetCharacter::save() {
    const Batch batch("SetCharacterSaveCharacter", ifHere(this, [this](bool succeeded) {
                          if (!succeeded) return;
                          for (const char* event :
                               {"Event_UserNameChanged", "Event_UserNameChangedProfile", "Event_refreshPlayerDress"}) {
                              Events::In().dispatch(event);
                          }
                          leave();
                      }));
    Global::In().playerCharacter->saveSet_network(nullptr);
}
