#pragma once

#include <functional>

#include "simulation/control/CharacterData.h"

// Lets the server say how a computer opponent plays in the mode that is set. The game chooses that by itself.
void getAIDataFromServer(const RefPtr<CharacterData>& opponent, std::function<void(bool succeeded)> done);
