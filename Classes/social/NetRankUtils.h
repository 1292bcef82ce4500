#pragma once

#include "engine/ui/ListView.h"

class ImageHttp;

// The ten groups, which more than one screen lists.
class NetRankUtils {
public:
    // Fills the screen's "PanelListView", the highest group first, with the player's face in his own one.
    static ui::ListView* handleListView(Node& screen);
    // The face that the list has for a group.
    static ImageHttp* getFace(const ui::ListView& list, int level);
    static void showFace(ImageHttp& face);
    static void showGroup(Node& node, int level);
};
