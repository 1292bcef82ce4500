#pragma once

class SnsTipLayer;

// Tells why the match server lets the player into no room.
void SetTipByCode(SnsTipLayer& tip, int code);
