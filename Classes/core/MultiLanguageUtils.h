#pragma once

#include <initializer_list>
#include <string>

#include "core/texts_generated.h"
#include "kit/Value.h"

class Node;
namespace ui {
class Text;
}

enum class MyLanguageType : int {
    English,
    Chinese,
    ChineseHongKong,
    French,
    German,
    Spanish,
    Korean,
    Japanese,
    Indonesian
};

// The current language and its two dictionaries: texts by id, and names of equipment.
class MultiLanguageUtils {
public:
    static MyLanguageType getCurrentLanguageType();
    static void setCurrentLanguageType(MyLanguageType type);

    static void refreshLanguageDictionary();  // reads the texts again
    static void refreshEquipDictionary();     // reads the names of equipment again
};

// The text with this id, such as text::hours of assets/texts/texts.tsv. A missing one logs an error and is empty.
std::string getStringWithId(int id);
// The key is the kind of equipment and the name of the piece: "RacketBasic".
std::string getEquipName(const std::string& key);
// Replaces %s, %d and %i by the values, in order.
std::string fillText(const std::string& text, std::initializer_list<Value> values);

// Fonts for Latin letters and digits, bold and regular.
constexpr const char* titlingFont = "ResourcesV300/font/BUILT TITLING SB.TTF";
constexpr const char* regularTitlingFont = "ResourcesV300/font/built titling rg.ttf";
// The current language's font.
std::string getFont();
// Scales a font size, so that the current language's letters look as large as Latin ones.
int getFontSize(int size);

// Sets text and font, and fits the font size to the language; size 0 starts from the text's own.
void setTextWithLanguage(ui::Text* text, int id, int size = 0);
// Translates all texts below a node of a scene file, if they have a text id there.
void handelWithFile(Node* node);
// The scene file of this name, one for all languages.
std::string getCsbWithLanguage(const std::string& name);
