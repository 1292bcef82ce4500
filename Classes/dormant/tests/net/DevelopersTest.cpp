/*
 * Exercises tools meant for developers: the log window, the pause mask, SQL helpers, CSV
 * conversion, functions that reset gifts, and two demo lists. The tests press the tools' own
 * buttons or call their functions, then check the resulting state, files or visible texts. Both
 * CSV tests read the same small table, whose rows were chosen for their edge cases. The demo tests
 * search the node tree for a text, since cells come and go as the lists scroll.
 */
#include <algorithm>

#include "core/tables/Tables.h"
#include "dormant/developers/ConfigData.h"
#include "dormant/developers/CppCSV.h"
#include "dormant/developers/CsvToXml.h"
#include "dormant/developers/GiftDebug.h"
#include "dormant/developers/ListView_DemoLayer.h"
#include "dormant/developers/LogLayer.h"
#include "dormant/developers/PauseGameMaskLayer.h"
#include "dormant/developers/TableViewDemoLayer.h"
#include "dormant/tests/net/Dormant.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "gifts/LotteryTurntable2023DataSingleton.h"
#include "gifts/OfflineDataSingleton.h"
#include "kit/Files.h"
#include "kit/PropertyList.h"

TEST_F(Dormant, LogLayerShowsNewLines) {
    // The lines exist before the layer does, so it has to show earlier output too.
    DebugString = {"one", "two"};
    Director::In().getRunningScene()->addChild(LogBtnLayer::create());
    // Looks the list up on each call. The cast to a reference throws if the node is of another
    // type.
    const auto count = [this] { return dynamic_cast<ui::ListView&>(*waitFor("listView")).getItems().size(); };
    press("SHOW_LOG");
    EXPECT_EQ(count(), 2u);
    for (int i = 0; i < 20; ++i) DebugString.push_back("line");
    waitSeconds(0.1f);
    // The 20 lines written while the window is open join the first two.
    EXPECT_EQ(count(), 22u);
    saveScreenshot("log");
    press("Clear");
    EXPECT_EQ(count(), 0u);
    press("Pause");
    EXPECT_TRUE(Director::In().isPaused());
    press("Resume");
    EXPECT_FALSE(Director::In().isPaused());
    // The same button closes the window again.
    press("SHOW_LOG");
    EXPECT_FALSE(findVisible("listView"));
}

TEST_F(Dormant, TouchResumesThePausedGame) {
    const auto pause = [] {
        PauseGameMaskLayer::createAndAddToRunningScene();
        return Director::In().isPaused();
    };
    // Pausing twice must not stack two masks: after a single touch the game runs and removeIfExist
    // finds nothing more to remove.
    EXPECT_TRUE(pause() && pause());
    tap(Vec2{10, 10});
    EXPECT_FALSE(Director::In().isPaused() || PauseGameMaskLayer::removeIfExist()) << "the touch must remove the mask";
    // Removing the mask from code must resume the game just as a touch does.
    EXPECT_TRUE(pause() && PauseGameMaskLayer::removeIfExist());
    EXPECT_FALSE(Director::In().isPaused());
}

TEST_F(Dormant, SqlStatementsChangeTheConfigDatabase) {
    // A temporary table disappears with its database connection, so the game's own tables stay as
    // they are. The insertion returns the number of changed rows, 2, and the query the sum 1 + 2.
    execDML("CREATE TEMP TABLE mine (number)");
    EXPECT_EQ(execDML("INSERT INTO mine VALUES (1), (2)"), 2);
    EXPECT_EQ(execScalar("SELECT SUM(number) FROM mine"), 3);
}

namespace {

// With quotes, a number, an empty row, and a last row that isn't complete.
constexpr const char* tableText = "text,number\n\"Hi, \"\"you\"\" & <me>\",7,2.5\n\n1 &lt; 2,\nlost";

}  // namespace

TEST_F(Dormant, TranslationTablesAreConvertedToPropertyLists) {
    const std::string folder = Files::writableFolder();
    Files::write(folder + "table.csv", tableText);
    CsvToXml::handelFile("table", 4);
    // The keys count the rows after the header. Doubled quotes become single ones, the entity
    // becomes a plain sign, and both the empty row and the incomplete last one give an empty text
    // instead of being skipped, so later keys don't shift.
    EXPECT_EQ(PropertyList::read(folder + "ResourcesV300/table.xml"),
              (Value::Map{{"1", "Hi, \"you\" & <me>"}, {"2", ""}, {"3", "1 < 2"}, {"4", ""}}));
    CsvToXml::handelEquipNameFile("table", 10000);
    const Value names = PropertyList::read(folder + "table.xml");
    // Here the first row gets the name of a piece of equipment as its key instead of a number.
    EXPECT_EQ(names["BodyBasic"].toText(), "Hi, \"you\" & <me>");
    EXPECT_FALSE(names["RacketBasic"].isNone());
    CsvToXml::hanelAllLanuguae();
    EXPECT_FALSE(Files::exists(folder + "ResourcesV300/language_cn.xml")) << "this language has no table";
}

TEST_F(Dormant, CsvTableIsLoadedAndSaved) {
    const std::string folder = Files::writableFolder();
    Files::write(folder + "table.csv", tableText);
    CppCSV table;
    EXPECT_FALSE(table.LoadCSV("nothing.csv"));
    EXPECT_TRUE(table.LoadCSV("table.csv") && table.SaveCSV((folder + "copy.csv").c_str()));
    // Reading the copy back proves that quotes, commas and signs survive the saving.
    EXPECT_TRUE(table.LoadCSV("copy.csv"));
    int whole = 0;
    float real = 0;
    // In this class row 0 is the header, so row 1 holds 7 and 2.5.
    EXPECT_TRUE(table.GetIntValue(1, 1, whole) && table.GetFloatValue(1, 2, real));
    // Neither a cell without a number nor a row past the end can be read. Both calls must also
    // leave the 7 alone, as the sum 7 + 2.5 = 9.5 is checked afterwards.
    EXPECT_FALSE(table.GetIntValue(2, 0, whole) || table.GetIntValue(9, 0, whole));
    EXPECT_EQ(float(whole) + real, 9.5f);
    EXPECT_EQ(*table.GetStringValue(1, 0), "Hi, \"you\" & <me>");
}

TEST_F(Dormant, DebugFunctionsResetDailyGifts) {
    using Wheels = LotteryTurntable2023DataSingleton;
    const auto count = [] { return OfflineDataSingleton::getOfflineAdCount(); };
    // The count starts at zero, so taking one away is refused, which the log marks with an
    // exclamation mark. The next call shows that the callback may be null. After that, 3 - 1
    // leaves 2.
    GiftDebug::addOfflineAdCount(-1, logCallback("below zero"));
    GiftDebug::addOfflineAdCount(-1, nullptr);
    GiftDebug::addOfflineAdCount(3, logCallback("plus 3"));
    GiftDebug::addOfflineAdCount(-1, logCallback("minus 1"));
    EXPECT_EQ(count(), 2);
    GiftDebug::resetOfflineCount(logCallback("count reset"));
    EXPECT_EQ(count(), 0);
    OfflineDataSingleton::InitOfflineTime(logCallback("away"));
    // Moves the test's time on by an hour, which must show up as time away until the rewards are
    // reset.
    now += 3600;
    EXPECT_GT(OfflineDataSingleton::getOfflineSecond(), 3000);
    GiftDebug::testRandom(logCallback("rewards reset"));
    EXPECT_EQ(OfflineDataSingleton::getOfflineSecond(), 0);

    Wheels::addCount(false, -1, logCallback("negative spins"));
    // After 99 spins neither a free one nor one for an ad is left, until debugReset allows them
    // again.
    Wheels::addCount(false, 99, logCallback("spins"));
    EXPECT_FALSE(Wheels::allowFreeOrSeeAd(false));
    EXPECT_EQ(GiftDebug::getSecond(), 0);
    GiftDebug::recordTime(logCallback("pause"));
    EXPECT_EQ(GiftDebug::getSecond(), cfg::Tables::In().common().turntableWaitSeconds);
    GiftDebug::debugReset(logCallback("wheels reset"));
    EXPECT_TRUE(Wheels::allowFreeOrSeeAd(false));
    EXPECT_EQ(GiftDebug::getSecond(), 0);
    // The refused spins were requested late but stand second in the log: a refusal is reported at
    // once, while the accepted changes report later, in the order of their calls.
    waitForLog("below zero! negative spins! plus 3 minus 1 count reset away rewards reset spins pause wheels reset ");
}

namespace {

bool showsText(const Node& node, const std::string& text) {
    // A hidden node ends the search for its whole branch, so texts below it don't count as shown.
    if (!node.isVisible()) return false;
    // A button is judged by its title alone, and its children aren't searched.
    if (const auto* const button = dynamic_cast<const ui::Button*>(&node)) return button->getTitleText() == text;
    const auto* const label = dynamic_cast<const ui::Text*>(&node);
    const auto& children = node.getChildren();
    // The whole text has to match, not a part of it.
    return (label && label->getString() == text) ||
           std::any_of(children.begin(), children.end(), [&](const auto& child) { return showsText(*child, text); });
}

}  // namespace

TEST_F(Dormant, DemoTableShowsAndExpandsItsRows) {
    const RefPtr<Node> table = open(TableViewDemoLayer::create());
    press("AddValueBtn");
    EXPECT_TRUE(showsText(*table, "A_value=1_cellId=0"));
    // The details stay hidden until the rows are expanded. Either word will do, as the test
    // doesn't rely on which one a row contains.
    EXPECT_FALSE(showsText(*table, "Male") || showsText(*table, "Female"));
    press("ExpandBtn");
    EXPECT_TRUE(showsText(*table, "Male") || showsText(*table, "Female"));
    saveScreenshot("table-demo");
    press("SwitchDataSource");
    EXPECT_TRUE(showsText(*table, "B_value=0_cellId=0"));
    EXPECT_FALSE(showsText(*table, "A_value=1_cellId=0"));
    // Moves the table 600 to the left, which takes the first cell out of sight. Expanding
    // afterwards must not jump back to the start.
    drag({900, 460}, {300, 460});
    press("ExpandBtn");
    EXPECT_FALSE(showsText(*table, "B_value=0_cellId=0")) << "the table must keep its scroll position";
}

TEST_F(Dormant, DemoListReusesItsItems) {
    const RefPtr<Node> list = open(ListView_DemoLayer::create());
    EXPECT_TRUE(showsText(*list, "Data01_item_0"));
    press("SwitchDataSource");
    const Vec2 middle = middleOf(*list->getChildren().front());
    // Drags the list 200 to the left, enough for its first item to disappear.
    drag(middle + Vec2{80, 0}, middle - Vec2{120, 0});
    EXPECT_FALSE(showsText(*list, "Data02_item_0"));
    // A position far beyond the end makes the list settle on its last items, so the item numbered
    // 51 has to appear.
    dynamic_cast<ui::ScrollView&>(*list->getChildren().front()).setInnerContainerPosition({-100000, 0});
    waitSeconds(0.1f);
    saveScreenshot("list-demo");
    EXPECT_TRUE(showsText(*list, "Data02_item_51"));
}
