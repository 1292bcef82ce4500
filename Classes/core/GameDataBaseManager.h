#pragma once

#include "economy/GameDataBaseManager.h"
