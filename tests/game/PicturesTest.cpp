#include "engine/draw/Picture.h"

#include <gtest/gtest.h>

#include <map>

#include "kit/Files.h"
#include "pictures_generated.h"
#include "tests/support/Places.h"

// Opening one screen after the other doesn't keep the pictures of all in memory.
TEST(Pictures, UnusedPagesAreFreedAboveTheCacheLimit) {
    Files::setPackageRoot(packageFile());
    const std::string index = Files::read("pictures.idx");
    const RefPtr<Picture> held = Picture::find("Riruvudur/UI/button-main.png");
    std::map<const Texture*, WeakPtr<Texture>> pages;
    for (const pack::Picture* record : *pack::GetPictures(index.data())->pictures()) {
        Texture& page = Picture::find(record->name()->str())->getTexture();
        pages[&page] = &page;
    }

    size_t all = 0;
    for (const auto& [address, page] : pages) {
        if (page) all += size_t(page->getPixelsWide()) * size_t(page->getPixelsHigh()) * 4;
    }
    EXPECT_LT(all >> 20, 120u) << "megabytes";
    EXPECT_EQ(Picture::find("Riruvudur/UI/button-main.png"), held) << "somebody held it";
}
