/*
 * Looks up texts and equipment names in the current language and puts them into the interface.
 * Choosing a language loads two dictionaries from files that carry its suffix, and all lookups
 * then read these shared copies. For scene files, handelWithFile() walks the node tree and
 * replaces each text that has an id, along with its font and size. Texts that are already on
 * screen do not change with the language until they are set again.
 */
#include "core/MultiLanguageUtils.h"

#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/Log.h"
#include "kit/PropertyList.h"

namespace {

struct Language {
    const char* suffix;  // of its files
    const char* font;
    float sizeFactor = 1;
};

// Indexed by MyLanguageType, so the rows must keep the order of that enum. A row without a factor
// leaves font sizes unscaled.
constexpr Language languages[] = {
    {"en", titlingFont},
    {"cn", "ResourcesV300/font/cn.ttf", 0.825f},
    {"hk", "ResourcesV300/font/hk.ttf", 0.86f},
    {"fr", titlingFont},
    {"ge", titlingFont, 0.9f},
    {"sp", titlingFont},
    {"kr", "ResourcesV300/font/kr.ttf", 0.8f},
    {"jp", "ResourcesV300/font/jp.ttf", 0.7f},
    {"id", regularTitlingFont},
};

MyLanguageType current = MyLanguageType::English;
Value texts, equipNames;

const Language& language() { return languages[int(current)]; }

Value readDictionary(const std::string& prefix) {
    return PropertyList::read("ResourcesV300/" + prefix + language().suffix + ".xml");
}

std::string find(const Value& dictionary, const std::string& key) {
    const Value& text = dictionary[key];
    if (text.isNone()) Log::error("no text \"%s\" in the language \"%s\"", key.c_str(), language().suffix);
    return text.toText();
}

void fitSize(ui::Text& text) { text.fitFontSize(float(getFontSize(int(text.getGivenFontSize())))); }

// "VS" and the two texts after it look the same in every language.
bool keepsTitleFont(int id) { return id >= text::versus && id <= text::versus + 2; }

void localise(ui::Text& text, int id) {
    text.setString(getStringWithId(id));
    // Returns before the size is fitted, so these texts keep the size they have.
    if (keepsTitleFont(id)) return text.setFontName(titlingFont);
    // A text in the regular titling keeps it where the language has no letters of its own.
    if (text.getFontName() != regularTitlingFont || language().font != titlingFont) text.setFontName(getFont());
    fitSize(text);
}

ui::Text* textOf(Node& node) {
    // A button is not a text itself; its caption takes the translation.
    if (auto* button = dynamic_cast<ui::Button*>(&node)) return &button->getCaption();
    return dynamic_cast<ui::Text*>(&node);
}

void forEachTextWithId(Node& node, void (*change)(ui::Text& text, int id)) {
    for (const RefPtr<Node>& child : node.getChildren()) {
        // Descends before looking at the id, so texts below a node without one are reached too.
        // The node passed in at the start is not translated itself.
        forEachTextWithId(*child, change);
        const int id = SceneFile::getTextId(*child);
        if (id == 0) continue;
        if (ui::Text* text = textOf(*child)) change(*text, id);
    }
}

}  // namespace

MyLanguageType MultiLanguageUtils::getCurrentLanguageType() { return current; }

void MultiLanguageUtils::setCurrentLanguageType(MyLanguageType type) {
    // English is preset but not yet loaded, so the same language may only be skipped once there
    // are texts.
    if (type == current && !texts.toMap().empty()) return;
    // Must come before the two reads, which take the file suffix from it.
    current = type;
    refreshLanguageDictionary();
    refreshEquipDictionary();
}

void MultiLanguageUtils::refreshLanguageDictionary() { texts = readDictionary("language_"); }

void MultiLanguageUtils::refreshEquipDictionary() { equipNames = readDictionary("language_name_"); }

std::string getStringWithId(int id) { return find(texts, std::to_string(id)); }

std::string getEquipName(const std::string& key) { return find(equipNames, key); }

std::string fillText(const std::string& text, std::initializer_list<Value> values) {
    std::string result;
    auto value = values.begin();
    for (size_t i = 0; i < text.size(); ++i) {
        // A "%" counts as a place only directly before s, d or i. At the end of the text the
        // search finds nothing, so a final "%" is copied.
        const bool place = text[i] == '%' && text.find_first_of("sdi", i + 1) == i + 1;
        // Once the values run out, further places stay as written: "%d of %d" with only 3 gives "3
        // of %d". Surplus values are ignored.
        if (place && value != values.end()) {
            result += (value++)->toText();
            ++i;
        } else {
            result += text[i];
        }
    }
    return result;
}

std::string getFont() { return language().font; }

// Rounds down: size 30 in Chinese gives 24.75, so 24.
int getFontSize(int size) { return int(float(size) * language().sizeFactor); }

void setTextWithLanguage(ui::Text* text, int id, int size) {
    if (!text) return;
    text->setFontName(getFont());
    text->setString(getStringWithId(id));
    // Has to precede fitSize(), which starts from the size given to the text.
    if (size) text->setFontSize(float(size));
    fitSize(*text);
}

void handelWithFile(Node* node) { forEachTextWithId(*node, localise); }

std::string getCsbWithLanguage(const std::string& name) { return name + ".csb"; }
