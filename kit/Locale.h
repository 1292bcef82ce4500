#pragma once

// Characters in UTF-8 and numbers with a point, whatever the player's system is set to. For the start of a program, and
// again once a Java machine has started in it, which takes over the system's settings.
void setGameLocale();
