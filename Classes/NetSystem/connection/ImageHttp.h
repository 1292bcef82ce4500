#pragma once

#include <string>

#include "ui/base/CsbNode.h"

class Sprite;

// Shows a picture from a URL, and a placeholder until it is loaded.
class ImageHttp : public CsbNode_abstract {
public:
    static RefPtr<ImageHttp> create() { return make<ImageHttp>(); }
    void initAfterLoadFromCsb();

    void loadImage_network(const std::string& url, const std::string& saveName, const std::string& placeholder);
    void addWhiteBorder();

private:
    void show(const std::string& path);

    Sprite* iconSprite = nullptr;
    std::string saveName;  // of the latest requested picture
};
