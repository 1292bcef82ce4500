#pragma once

class SnsTipLayer;

// Shows why the match server has refused to open or join a room.
void SetTipByCode(SnsTipLayer& tip, int code);
