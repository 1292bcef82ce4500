/*
 * Sends menu events through the general event system as a pointer to an int, and turns them back
 * into the enum for listeners.
 */
#include "menu/MenuEvent.h"

#include "engine/loop/Events.h"

namespace {

constexpr const char* name = "EVENT_mainLayer";

}  // namespace

void notifyMenu(MenuEvent event) {
    // Lives only until this function returns, so a listener has to read the number during the
    // dispatch.
    int number = int(event);
    Events::In().dispatch(name, &number);
}

void listenToMenuEvents(Ref* owner, std::function<void(MenuEvent)> function) {
    const auto onEvent = [function = std::move(function)](void* number) {
        function(MenuEvent(*static_cast<int*>(number)));
    };
    Events::In().listen(name, onEvent, owner);
}
