/*
 * Packages the fonts named in fonts.txt and checks that pictures use no others. The list is parsed
 * into Font entries; when the task runs, Fontconfig finds each font's file, which is copied whole
 * or subset, and a new fonts.txt in the package tells where each one is. Problems are reported at
 * the line of the list and the loop goes on, so one build shows them all.
 */
#include "tools/package/Fonts.h"

#include <fontconfig/fontconfig.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "tools/package/FontSubset.h"
#include "tools/package/Steps.h"

namespace {

// The face is the index within a file that can hold several fonts.
struct FontFile {
    std::string path;
    int face = 0;
};

// Finds a font of the system. The path is empty if it isn't installed.
FontFile findFont(const Font& font) {
    // FcFontList returns only fonts that have this full name, whereas FcFontMatch would substitute
    // a similar one. If several are found, the first counts.
    FcPattern* pattern = FcPatternCreate();
    FcPatternAddString(pattern, FC_FULLNAME, reinterpret_cast<const FcChar8*>(font.fullName.c_str()));
    FcObjectSet* details = FcObjectSetBuild(FC_FILE, FC_INDEX, nullptr);
    FcFontSet* found = FcFontList(nullptr, pattern, details);

    FontFile file;
    FcChar8* path = nullptr;
    if (found->nfont > 0 && FcPatternGetString(found->fonts[0], FC_FILE, 0, &path) == FcResultMatch) {
        // The path belongs to the font set, so it is copied before the set is destroyed.
        file.path = reinterpret_cast<const char*>(path);
        FcPatternGetInteger(found->fonts[0], FC_INDEX, 0, &file.face);
    }
    FcFontSetDestroy(found);
    FcObjectSetDestroy(details);
    FcPatternDestroy(pattern);
    return file;
}

// Copies or subsets the font. Returns its file in the package, and the face in it.
std::string pack(const Font& font, const FontFile& file, const std::string& texts, Output& output) {
    // A whole file keeps its name and its face index.
    if (font.subset.empty()) {
        const std::string packed = "fonts/" + std::filesystem::path(file.path).filename().string();
        output.copy(packed, file.path);
        return packed + '\t' + std::to_string(file.face);
    }
    Characters characters = charactersOf(texts);
    if (font.subset == "common") characters.merge(commonIdeographs());
    // A font called "title.ttf" becomes "fonts/title.otf". The subset holds a single face, hence
    // the 0 below.
    const std::string packed = "fonts/" + std::filesystem::path(font.name).stem().string() + ".otf";
    output.write(packed, subsetFont(file.path, file.face, characters));
    return packed + "\t0";
}

// A packaged font gets a line with its name, its file in the package and its face. A path is
// passed on with its name and subset, without any lookup or check.
void packFonts(const Source& list, const std::vector<Font>& fonts, const std::string& texts, Output& output) {
    std::string lines;
    for (const Font& font : fonts) {
        const bool isPath = font.fullName.starts_with('/');
        const FontFile file = isPath ? FontFile() : findFont(font);
        if (isPath)
            lines += font.name + '\t' + font.fullName + '\t' + font.subset + '\n';
        else if (file.path.empty())
            output.error(list, list.lineOf(font.name), "the font \"" + font.fullName + "\" isn't installed");
        else if (!font.subset.empty() && font.subset != "common" && font.subset != "texts")
            output.error(list, list.lineOf(font.name), "the subset must be \"common\" or \"texts\"");
        else
            lines += font.name + '\t' + pack(font, file, texts, output) + '\n';
    }
    output.write("fonts.txt", lines);
}

}  // namespace

// Lines with fewer than two fields, such as empty ones, are ignored. Without a third field the
// subset is empty, which means that the font is copied whole.
std::vector<Font> fontsOf(const Sources& sources) {
    std::vector<Font> fonts;
    const Source* list = sources.find("fonts.txt");
    if (!list) return fonts;
    for (std::string_view line : split(list->text, '\n')) {
        const auto fields = split(line, '\t');
        if (fields.size() < 2) continue;
        fonts.push_back(
            {std::string(fields[0]), std::string(fields[1]), std::string(fields.size() > 2 ? fields[2] : "")});
    }
    return fonts;
}

void checkFonts(const Source& svg, const std::vector<Font>& fonts, Output& output) {
    if (svg.text.find("<text") == svg.text.npos) return;
    // Matches both the attribute and the CSS property, and captures only the first family of a
    // list: font-family="Some Sans, serif" gives "Some Sans". It is static because compiling a
    // regex is slow.
    static const std::regex pattern(R"(font-family\s*[:=]\s*["']*([^"';,>}]+))");
    std::sregex_iterator use(svg.text.begin(), svg.text.end(), pattern), end;
    if (use == end) output.error(svg, svg.lineOf("<text"), "the text needs a font-family");
    for (; use != end; ++use) {
        const std::string family = (*use)[1];
        // The list has full names, which may add a style to the family: "Some Sans" is accepted if
        // "Some Sans Bold" is listed.
        if (std::ranges::none_of(fonts, [&](const Font& font) { return font.fullName.starts_with(family); }))
            output.error(svg, svg.lineOf((*use)[0].str()), "fonts.txt doesn't have this font");
    }
}

std::vector<Task> fonts(Sources& sources) {
    const auto list = sources.take([](const Source& source) { return source.name == "fonts.txt"; });
    if (list.empty()) return {};
    std::string texts;
    for (const char* table : {"texts/texts.tsv", "texts/names.tsv"})
        if (const Source* source = sources.find(table)) texts += source->text;
    // The texts are passed as settings because their tables aren't among the task's sources: a
    // changed text must run the task again. The task keeps a plain pointer to the list, so the
    // sources must outlive it.
    return {{"fonts", list, texts, [source = list[0], fonts = fontsOf(sources), texts](Output& output) {
                 packFonts(*source, fonts, texts, output);
             }}};
}
