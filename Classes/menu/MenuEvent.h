#pragma once

#include <functional>

class Ref;

// What any screen may tell the main menu, with the event "EVENT_mainLayer".
enum class MenuEvent : int { CurrenciesChanged = 0, GiftPacks = 5, GameLobby = 6, Community = 7, Equipment = 11 };

void tellMenu(MenuEvent event);
// Until the owner has gone, or leaves: Events::In().removeAllOf(owner).
void listenToMenu(Ref* owner, std::function<void(MenuEvent)> function);
