#pragma once

#include <functional>

class Ref;

// Events that any screen can send to the main menu, under the name "EVENT_mainLayer".
enum class MenuEvent : int { CurrenciesChanged = 0, GiftPacks = 5, GameLobby = 6, Community = 7, Equipment = 11 };

void tellMenu(MenuEvent event);
// Listens until the owner is destroyed or calls Events::In().removeAllOf(owner).
void listenToMenu(Ref* owner, std::function<void(MenuEvent)> function);
