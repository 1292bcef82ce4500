/*
 * Checks how loosely typed values convert, how property lists are parsed and written, and how
 * settings are kept on the disk. Parsed lists and stored settings are read through the same kinds
 * of conversion, so a number saved as text can be read as an integer. The store's state is shared
 * by the whole process, so each of its tests first selects a writable folder, and changing that
 * folder changes the set of values that is visible.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "kit/PropertyList.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

TEST(Value, ConvertsToEveryScalarType) {
    // Text converts by the number it starts with: " -2.5 coins" gives -2 and -2.5. What exceeds an
    // int is clamped, as 4000000000 to 2147483647. The text "nan" counts as 0 and yet is true,
    // infinity is written as zero, and a list is 0, false and empty text even if it has elements.
    const struct {
        Value value;
        int integer;
        double real;
        bool boolean;
        const char* text;
    } cases[] = {
        {{}, 0, 0, false, ""},
        {"3", 3, 3, true, "3"},
        {" -2.5 coins", -2, -2.5, true, " -2.5 coins"},
        {"nan", 0, 0, true, "nan"},
        {"99999999999", 2147483647, 99999999999., true, "99999999999"},
        {"false", 0, 0, false, "false"},
        {true, 1, 1, true, "true"},
        {0.5f, 0, 0.5, true, "0.5000000"},
        {-1e10, -2147483648, -1e10, true, "-10000000000.0000000000000000"},
        {0.1, 0, 0.1, true, "0.1000000000000000"},
        {std::numeric_limits<double>::infinity(), 2147483647, std::numeric_limits<double>::infinity(), true,
         "0.0000000000000000"},
        {4000000000u, 2147483647, 4e9, true, "4000000000"},
        {Value::List{1, 2}, 0, 0, false, ""},
    };
    for (const auto& [value, integer, real, boolean, text] : cases) {
        SCOPED_TRACE(value.toText());
        EXPECT_EQ(value.toInt(), integer);
        EXPECT_EQ(value.toDouble(), real);
        EXPECT_EQ(value.toBool(), boolean);
        EXPECT_EQ(value.toText(), text);
    }
}

TEST(PropertyList, ReadsFilesOfOtherToolsAndItsOwn) {
    // The spaces around the equals signs, the document type and a comment that contains a key must
    // not disturb the parser.
    const Value list = PropertyList::parse(R"(<?xml version = "1.0" encoding = "UTF - 8"?>
<!DOCTYPE plist PUBLIC "-//X//DTD PLIST 1.0//EN" "x.dtd">
<plist version = "1.0">
<!-- <key>not me</key> -->
<dict>
<key>229</key>
<string>"&lt;Tom &amp;amp; Jerry&gt;&quot;&apos; 羽毛球
</string>
<key>empty</key><string></string>
<key>frames</key><array><integer>-7</integer><real>0.25</real><true/><false/><dict/><string/></array>
</dict>
</plist>)");
    // Entities are decoded once, so "&amp;amp;" becomes "&amp;" and not "&". The line break before
    // the end tag belongs to the text.
    EXPECT_EQ(list["229"].toText(), "\"<Tom &amp; Jerry>\"' 羽毛球\n");
    EXPECT_EQ(list["empty"], Value(""));
    EXPECT_EQ(list["frames"], Value(Value::List{-7, 0.25, true, false, Value::Map(), ""}));
    EXPECT_EQ(list["230"].toText(), "");
    EXPECT_EQ(PropertyList::parse(PropertyList::write(list)), list);

    for (const char* none : {"", "<plist>", "<html><dict></dict></html>"}) {
        EXPECT_TRUE(PropertyList::parse(none).isNone()) << none;
    }
    // A file that can't be read gives an empty map, whereas parsing the texts above gives no value
    // at all.
    EXPECT_EQ(PropertyList::read("no such file"), Value(Value::Map()));
}

TEST(PropertyList, SkipsOnlyDamagedEntries) {
    // Damage costs only the entry it is in. A key without a value is dropped, while a string
    // without its end tag ends at the next tag, so "one" is kept.
    const struct {
        std::string xml;
        Value::Map read;
    } cases[] = {
        {"<dict><key>1</key><strin>x</string><key>2</key><string>two</string></dict>", {{"2", "two"}}},
        {"<dict><key>1</key><key>2</key><string>two</string><key>3</key></dict>", {{"2", "two"}}},
        {"<dict><key>1</key><string>one<key>2</key><string>two</string></dict>", {{"1", "one"}, {"2", "two"}}},
        {"<dict><integer>3</integer><key>1</key><array><a/><true/></array>", {{"1", Value::List{true}}}},
        {"<dict><key>1</key><string>one</string><key>2</ke", {{"1", "one"}}},
    };
    for (const auto& [xml, read] : cases) EXPECT_EQ(PropertyList::parse(xml), Value(read)) << xml;

    std::string deep;
    // A parser that calls itself for each level without a limit would run out of stack here.
    for (int i = 0; i < 100000; ++i) deep += "<array>";
    EXPECT_FALSE(PropertyList::parse(deep).isNone());
    // One error for each of the five cases and one for the deep nesting make six.
    expectErrors(int(std::size(cases)) + 1);
}

TEST(KeyValueStore, StoresValuesPerProfile) {
    const ScratchFolder one, two;
    Files::setWritableFolder(one.path);
    // Quotes, a backslash, a line break, non-ASCII text and control characters all have to survive
    // the file format, at a size of at least 50000 bytes.
    std::string reply = "{\"name\":\"羽\\n\"}\n\x01\x7f";
    while (reply.size() < 50000) reply += reply;

    EXPECT_EQ(KeyValueStore::getInt("coins", 200), 200);
    EXPECT_TRUE(KeyValueStore::getBool("musicOn", true));
    KeyValueStore::set("coins", 5);
    KeyValueStore::set("musicOn", false);
    KeyValueStore::set("volume", 0.3f);
    KeyValueStore::set("account", "42");
    KeyValueStore::set("seed", 4000000000u);
    KeyValueStore::set("gone", 1);
    KeyValueStore::remove("gone");
    KeyValueStore::set("reply", reply);
    EXPECT_EQ(KeyValueStore::getText("coins"), "5");

    // Values are on the disk within a second, so a killed process loses nothing: the next one reads the same file.
    std::this_thread::sleep_for(std::chrono::seconds(1));
    // The copy in the second folder plays the part of the next process: what is read there can
    // only come from the files, not from values still in memory.
    for (const std::string& file : Files::list(one.path)) {
        Files::write(two.path + file.substr(one.path.size()), Files::read(file));
    }
    Files::setWritableFolder(two.path);
    EXPECT_EQ(KeyValueStore::getInt("coins"), 5);
    EXPECT_FALSE(KeyValueStore::getBool("musicOn", true));
    EXPECT_EQ(KeyValueStore::getFloat("volume"), 0.3f);
    // The account was stored as the text "42" and is converted on reading.
    EXPECT_EQ(KeyValueStore::getInt("account"), 42);
    EXPECT_EQ(KeyValueStore::getDouble("seed"), 4e9);
    EXPECT_EQ(KeyValueStore::getInt("gone", -1), -1);
    EXPECT_EQ(KeyValueStore::getText("reply"), reply);

    // The 6 belongs to the second folder alone. The first one still has its 5, and the change must
    // not get lost by switching folders right after it.
    KeyValueStore::set("coins", 6);
    Files::setWritableFolder(one.path);
    EXPECT_EQ(KeyValueStore::getInt("coins"), 5);
    Files::setWritableFolder(two.path);
    EXPECT_EQ(KeyValueStore::getInt("coins"), 6);
}

TEST(KeyValueStore, DamagedFileLosesItsValues) {
    const ScratchFolder folder;
    // The closing brace is missing, so the whole file is rejected: the result is the default 200,
    // not the 6 that could still be read from the text.
    Files::write(folder.path + "device.json", "{\"coins\": 6");
    expectErrors(1);
    Files::setWritableFolder(folder.path);
    EXPECT_EQ(KeyValueStore::getInt("coins", 200), 200);
}

TEST(KeyValueStore, SavesEarlyValuesInTheFirstFolder) {
    const ScratchFolder folder;
    Files::setWritableFolder("");
    KeyValueStore::set("early", 7);
    // The value waits 400 ms without a folder and 600 ms with one. It must be on the disk a second
    // after it was set, not a second after the folder became known.
    std::this_thread::sleep_for(std::chrono::milliseconds(400));
    Files::setWritableFolder(folder.path);
    EXPECT_EQ(KeyValueStore::getInt("early"), 7);
    std::this_thread::sleep_for(std::chrono::milliseconds(600));
    EXPECT_NE(Files::read(folder.path + "device.json").find("\"early\":7"), std::string::npos);
}

TEST(KeyValueStore, CanBeUsedByTwoThreads) {
    const ScratchFolder folder;
    Files::setWritableFolder(folder.path);
    // Reading and setting are two separate calls, so threads that shared a key could lose
    // increments. With a key for each thread both must reach exactly 500, although every fiftieth
    // round flushes while the other thread may be writing.
    const auto count = [](const char* key) {
        for (int i = 0; i < 500; ++i) {
            KeyValueStore::set(key, KeyValueStore::getInt(key) + 1);
            if (i % 50 == 0) KeyValueStore::flush();
        }
    };
    std::thread worker(count, "worker");
    count("main");
    worker.join();
    EXPECT_EQ(KeyValueStore::getInt("worker"), 500);
    EXPECT_EQ(KeyValueStore::getInt("main"), 500);
}
