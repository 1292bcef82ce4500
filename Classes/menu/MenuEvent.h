#pragma once

#include <functional>

class Ref;

// Events from any screen to the main menu and its counters, dispatched as "EVENT_mainLayer".
enum class MenuEvent : int { CurrenciesChanged = 0, GiftPacks = 5, GameLobby = 6, Community = 7, Equipment = 11 };

void notifyMenu(MenuEvent event);
// Listens until the owner is destroyed or calls Events::In().removeAllOf(owner).
void listenToMenuEvents(Ref* owner, std::function<void(MenuEvent)> function);
