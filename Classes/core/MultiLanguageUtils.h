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

// The language of the game with its two dictionaries: one of texts by number, one of the names of equipment.
class MultiLanguageUtils {
public:
    static MyLanguageType getCurrentLanguageType();
    static void setCurrentLanguageType(MyLanguageType type);

    // Read the dictionaries of the current language again.
    static void refreshLanguageDictionary();
    static void refreshEquipDictionary();
};

// By its name in assets/texts/texts.tsv: text::hours. A missing text is an error in the log, and empty.
std::string getStringWithId(int id);
// By the word for the kind of equipment and the name of the piece: "RacketBasic".
std::string getEquipName(const std::string& key);
// Puts the values in the place of %s, %d and %i, in their order; all else stays as it is.
std::string fillText(const std::string& text, std::initializer_list<Value> values);

// Latin letters and digits, bold and regular.
constexpr const char* titlingFont = "ResourcesV300/font/BUILT TITLING SB.TTF";
constexpr const char* regularTitlingFont = "ResourcesV300/font/built titling rg.ttf";
std::string getFont();
// The size in which the letters of the current language look as large as Latin ones.
int getFontSize(int size);

// Text, font and size at once; 0 stands for the size that the text had before a language changed it.
void setTextWithLanguage(ui::Text* text, int id, int size = 0);
// Gives all texts below a node of a scene file the current language, as far as the file numbers them.
void handelWithFile(Node* node);
// The scene file of this name, one for all languages.
std::string getCsbWithLanguage(const std::string& name);
