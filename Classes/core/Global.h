#pragma once

#include "app/Global.h"
