// Localisation: texts, fonts and sizes.

#include <gtest/gtest.h>

#include <filesystem>

#include "core/MultiLanguageUtils.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "kit/Files.h"
#include "tests/support/Errors.h"
#include "tests/support/Paths.h"

namespace {

// Each test gets a new label of size 25, and describeIn() changes this one label again and again,
// so a result can show traces of the language before.
class Localisation : public testing::Test {
protected:
    static void SetUpTestSuite() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    }
    // The language is global. Setting it back gives the next test the same start, whichever
    // language this one ended with.
    ~Localisation() override { MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese); }

    // Text, font and size of a label in this language.
    std::string describeIn(MyLanguageType language) {
        // The language must be set first, because setTextWithLanguage() isn't told which one to
        // use.
        MultiLanguageUtils::setCurrentLanguageType(language);
        setTextWithLanguage(text, text::timeIsUp);
        // Cuts off the folder of the font. sizeof also counts the closing zero of the literal,
        // hence the - 1. A font name shorter than the folder would make substr throw.
        return text->getString() + ' ' + text->getFontName().substr(sizeof("ResourcesV300/font/") - 1) + ' ' +
               std::to_string(int(text->getFontSize()));
    }

    const RefPtr<ui::Text> text = ui::Text::create("", "", 25);
};

}  // namespace

TEST_F(Localisation, FontAndSizeFollowTheLanguage) {
    EXPECT_EQ(describeIn(MyLanguageType::Chinese), "时间到！ cn.ttf 20");
    // The same call again must give 20 again. If the size were derived from the current one
    // instead of the original 25, it would shrink with each call.
    EXPECT_EQ(describeIn(MyLanguageType::Chinese), "时间到！ cn.ttf 20");
    EXPECT_EQ(describeIn(MyLanguageType::German), "Zeit ist um! BUILT TITLING SB.TTF 22");
    EXPECT_EQ(describeIn(MyLanguageType::Indonesian), "Waktu habis! built titling rg.ttf 25");
    // Sets a size between two languages, as a screen may do after creating a label; the Japanese
    // text must then come out at 14.
    text->setFontSize(21);
    EXPECT_EQ(describeIn(MyLanguageType::Japanese), "タイムアップ！ jp.ttf 14");
    // Names of equipment follow the current language too, which is still the Japanese of the line
    // above.
    EXPECT_EQ(getEquipName("BodyCap"), "青空");
}

TEST_F(Localisation, UnknownTextIsEmpty) {
    // Id 0 gives an empty text without an error, so it is checked before an error is announced.
    EXPECT_EQ(getStringWithId(0), "");
    // Must come before the lookup that causes the error. An unknown id also gives an empty text,
    // but reports it.
    expectErrors(1);
    EXPECT_EQ(getStringWithId(123456), "");
}

TEST_F(Localisation, SceneFilesAreTranslated) {
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Japanese);
    const RefPtr<Node> versus = SceneFile::load("Riruvudur/GameUI/Versus.csb");
    handelWithFile(versus);
    handelWithFile(versus);  // translating a node twice must not shrink it twice

    std::string found;
    // A lambda can't call itself by name unless it is stored, hence std::function. A node comes
    // before its children, so the expected text depends on the order of nodes in the scene.
    const std::function<void(Node&)> walk = [&](Node& node) {
        const auto* label = dynamic_cast<ui::Text*>(&node);
        // Labels without a text id are left out.
        if (label && SceneFile::getTextId(node))
            found += label->getString() + ' ' + std::to_string(int(label->getFontSize())) + ' ' + label->getFontName() +
                     '\n';
        for (const RefPtr<Node>& child : node.getChildren()) walk(*child);
    };
    walk(*versus);
    // "VS" keeps its Latin font in Japanese, while the translated label gets the Japanese one.
    EXPECT_EQ(found,
              "VS 92 ResourcesV300/font/BUILT TITLING SB.TTF\n"
              "勝利 25 ResourcesV300/font/jp.ttf\n");
}

TEST_F(Localisation, FillTextInsertsValues) {
    // Inserted values aren't searched for placeholders, so the %s in "50%s off" survives. A
    // percent sign before a space is plain text. Placeholders without a value stay as they are,
    // and values without a placeholder are dropped.
    const struct {
        std::string text;
        std::initializer_list<Value> values;
        const char* filled;
    } cases[] = {
        {"%dd %dh left", {2, 11}, "2d 11h left"},
        {"%s,%s\n%s:%i", {"50%s off", "", "code", -3}, "50%s off,\ncode:-3"},
        {"100% sure %s", {"yes"}, "100% sure yes"},
        {"%s and %s%", {"one"}, "one and %s%"},
        {"none", {1}, "none"},
    };
    for (const auto& [text, values, filled] : cases) EXPECT_EQ(fillText(text, values), filled);
}

namespace {

// Lists the texts that are too large for their button, panel or area.
std::string findOverflows(Node& node, const std::string& file) {
    std::string found;
    const auto check = [&](const ui::Text& text, float width, float space) {
        const Size drawn = text.getDrawnSize(), area = text.getStyle().area;
        // One unit of tolerance absorbs rounding. An area of 0 in one direction means no limit
        // there. The area is compared with the unscaled text, but the space with the scaled width.
        if (width > space + 1 || (area.width > 0 && drawn.width > area.width + 1) ||
            (area.height > 0 && drawn.height > area.height + 1))
            found += file + ": " + text.getName() + " \"" + text.getString() + "\"\n";
    };
    // Captions are checked here with a margin of 12: a button 100 wide accepts a caption of up to
    // 89, tolerance included.
    if (auto* button = dynamic_cast<ui::Button*>(&node); button && button->hasCaption())
        check(button->getCaption(), button->getCaption().getDrawnSize().width, button->getContentSize().width - 12);
    if (const auto* text = dynamic_cast<ui::Text*>(&node)) {
        // Mirrored nodes have a negative scale, so only its absolute value says how wide the text
        // gets.
        float width = text->getDrawnSize().width * std::abs(text->getScaleX());
        const Node* holder = text->getParent();
        // A layout without a width can't limit its content, so the search goes on above it.
        const auto isContainer = [](const Node* n) {
            return n->getContentSize().width > 0 &&
                   (dynamic_cast<const ui::Button*>(n) || dynamic_cast<const ui::Layout*>(n));
        };
        // Converts the width into the units of the container. Its own scale is left out, since it
        // applies to text and container alike. A text 100 wide at scale 0.5, inside a plain node
        // at scale 2, takes up 100 again.
        for (; holder && !isContainer(holder); holder = holder->getParent()) width *= std::abs(holder->getScaleX());
        // Without a container the space is infinite, and just the text's own area counts.
        check(*text, width, holder ? holder->getContentSize().width : INFINITY);
    }
    for (const RefPtr<Node>& child : node.getChildren()) found += findOverflows(*child, file);
    return found;
}

}  // namespace

TEST_F(Localisation, TextsFitTheirAreaInEveryScene) {
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
    // Applies to all scenes of the loop, and is switched off again at the end because the setting
    // is shared.
    SceneFile::allowUnknownClasses(true);
    int scenes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(packageFile())) {
        if (entry.path().extension() != ".csb") continue;
        const RefPtr<Node> root = SceneFile::load(entry.path());
        ASSERT_TRUE(root);
        // Texts, fonts and sizes must be those of the language before they are measured.
        handelWithFile(root);
        const std::string found = findOverflows(*root, entry.path().filename());
        EXPECT_TRUE(found.empty()) << found;
        ++scenes;
    }
    // An empty or misplaced package would otherwise pass without a single scene being checked.
    EXPECT_GT(scenes, 200);
    SceneFile::allowUnknownClasses(false);
}
