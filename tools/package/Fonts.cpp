#include "tools/package/Fonts.h"

#include <fontconfig/fontconfig.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "tools/package/Steps.h"

namespace {

struct FontFile {
    std::string path;
    int face = 0;
};

// Where the system keeps a font; no path when it lacks it.
FontFile findFont(const Font& font) {
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FULLNAME, reinterpret_cast<const FcChar8*>(font.fullName.c_str()));
    FcObjectSet* details = FcObjectSetBuild(FC_FILE, FC_INDEX, nullptr);
    FcFontSet* found = FcFontList(nullptr, wanted, details);

    FontFile file;
    FcChar8* path = nullptr;
    if (found->nfont > 0 && FcPatternGetString(found->fonts[0], FC_FILE, 0, &path) == FcResultMatch) {
        file.path = reinterpret_cast<const char*>(path);
        FcPatternGetInteger(found->fonts[0], FC_INDEX, 0, &file.face);
    }
    FcFontSetDestroy(found);
    FcObjectSetDestroy(details);
    FcPatternDestroy(wanted);
    return file;
}

void packFonts(const Source& list, const std::vector<Font>& fonts, Output& output) {
    std::string lines;
    std::vector<std::string> copied;
    for (const Font& font : fonts) {
        const FontFile file = findFont(font);
        if (file.path.empty()) {
            output.fault(list, list.lineOf(font.name), "this machine has no font \"" + font.fullName + '"');
            continue;
        }
        const std::string packed = "fonts/" + std::filesystem::path(file.path).filename().string();
        if (!std::ranges::count(copied, packed)) output.copy(packed, file.path);
        copied.push_back(packed);
        lines += font.name + '\t' + packed + '\t' + std::to_string(file.face) + '\n';
    }
    output.write("fonts.txt", lines);
}

}  // namespace

std::vector<Font> fontsOf(const Sources& sources) {
    std::vector<Font> fonts;
    const Source* list = sources.find("fonts.txt");
    if (!list) return fonts;
    for (std::string_view line : split(list->text, '\n')) {
        const auto words = split(line, '\t');
        if (words.size() == 2) fonts.push_back({std::string(words[0]), std::string(words[1])});
    }
    return fonts;
}

void checkWords(const Source& svg, const std::vector<Font>& fonts, Output& output) {
    if (svg.text.find("<text") == svg.text.npos) return;
    static const std::regex pattern(R"(font-family\s*[:=]\s*["']*([^"';,>}]+))");
    std::sregex_iterator use(svg.text.begin(), svg.text.end(), pattern), end;
    if (use == end) output.fault(svg, svg.lineOf("<text"), "the text needs a font-family");
    for (; use != end; ++use) {
        const std::string family = (*use)[1];
        if (std::ranges::none_of(fonts, [&](const Font& font) { return font.fullName.starts_with(family); }))
            output.fault(svg, svg.lineOf((*use)[0].str()), "the font is not one of fonts.txt");
    }
}

std::vector<Task> fonts(Sources& sources) {
    const auto list = sources.take([](const Source& source) { return source.name == "fonts.txt"; });
    if (list.empty()) return {};
    return {{"fonts", list, "",
             [source = list[0], fonts = fontsOf(sources)](Output& output) { packFonts(*source, fonts, output); }}};
}
