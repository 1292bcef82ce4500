#pragma once

// Lets the leagues look as if the player had never been there: those that open from now on show it.
void debugClearAnimRecord();
