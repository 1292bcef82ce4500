#include "menu/MenuEvent.h"

#include "engine/loop/Events.h"

namespace {

constexpr const char* name = "EVENT_mainLayer";

}  // namespace

void tellMenu(MenuEvent event) {
    int number = int(event);
    Events::In().dispatch(name, &number);
}

void listenToMenu(Ref* owner, std::function<void(MenuEvent)> function) {
    const auto hear = [function = std::move(function)](void* number) {
        function(MenuEvent(*static_cast<int*>(number)));
    };
    Events::In().listen(name, hear, owner);
}
