#pragma once

#include "engine/ui/ListView.h"

class ImageHttp;

// The list of the ten groups, which several screens show.
class NetRankUtils {
public:
    // Fills the screen's "PanelListView", the highest group first. The player's group shows his picture.
    static ui::ListView* handleListView(Node& screen);
    // The picture in a group's list item.
    static ImageHttp* getFace(const ui::ListView& list, int level);
    static void showFace(ImageHttp& face);
    static void showGroup(Node& node, int level);
};
