/*
 * Shows the placeholder at once and swaps in the picture when HttpGetImgMgr has it on disk.
 * `saveName` connects the two steps: a picture that arrives for an earlier name is ignored.
 */
#include "NetSystem/connection/ImageHttp.h"

#include "NetSystem/connection/HttpGetImgMgr.h"
#include "engine/loop/ColorLayer.h"
#include "engine/tree/Sprite.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<ImageHttp> imageHttp("ImageHttp");

}  // namespace

void ImageHttp::initAfterLoadFromCsb() { iconSprite = find<Sprite>("IconSprite"); }

void ImageHttp::loadImage_network(const std::string& url, const std::string& name, const std::string& placeholder) {
    if (!iconSprite) initAfterLoadFromCsb();
    iconSprite->setPicture(placeholder);
    // Must be set before the download call, which runs the callback at once for a cached picture.
    // Without a URL the name is cleared, so a late download can't replace the placeholder.
    saveName = url.empty() ? "" : name;
    if (url.empty()) return;
    HttpGetImgMgr::getInstance()->downloadImageWithUrl(url, name, ifAlive(this, [=, this](const std::string& path) {
                                                           if (saveName == name) show(path);
                                                       }));
}

// Scales the downloaded picture to the icon's size.
void ImageHttp::show(const std::string& path) {
    const Size size = iconSprite->getContentSize();
    iconSprite->setPicture(path);
    iconSprite->setContentSize(size);
}

// With an icon 100 wide, the white square gets 100 and the icon shrinks to 88, which leaves 6 on
// each side.
void ImageHttp::addWhiteBorder() {
    constexpr float width = 6;
    const float side = iconSprite->getContentSize().width;
    const RefPtr<ColorLayer> border = ColorLayer::create({255, 255, 255, 255}, {side, side});
    border->ignoreAnchorPointForPosition(false);
    border->setAnchorPoint({0.5f, 0.5f});
    iconSprite->getParent()->addChild(border, -1);
    iconSprite->setContentSize({side - 2 * width, side - 2 * width});
}
