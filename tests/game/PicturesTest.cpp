/*
 * Looks up every picture in the package index without keeping it, then adds up the texture pages
 * that are still alive and checks that they stay below the limit while a picture held all along is
 * still the loaded one.
 */
#include "engine/draw/Picture.h"

#include <gtest/gtest.h>

#include <map>

#include "kit/Files.h"
#include "pictures_generated.h"
#include "tests/support/Paths.h"

// Loads every picture, as if one screen after the other had been opened.
TEST(Pictures, UnusedPagesAreFreedAboveTheCacheLimit) {
    Files::setPackageRoot(packageFile());
    const std::string index = Files::read("pictures.idx");
    const RefPtr<Picture> held = Picture::find("Riruvudur/UI/button-main.png");
    std::map<const Texture*, WeakPtr<Texture>> pages;
    for (const pack::Picture* record : *pack::GetPictures(index.data())->pictures()) {
        Texture& page = Picture::find(record->name()->str())->getTexture();
        pages[&page] = &page;
    }

    size_t bytes = 0;
    for (const auto& [address, page] : pages) {
        // Weak pointers keep no page alive, so freed ones are skipped.
        if (page) bytes += size_t(page->getPixelsWide()) * size_t(page->getPixelsHigh()) * 4;
    }
    EXPECT_LT(bytes >> 20, 120u) << "megabytes of loaded pages";
    EXPECT_EQ(Picture::find("Riruvudur/UI/button-main.png"), held) << "a picture in use must stay loaded";
}
