/*
 * Cuts fonts down to the letters in use. One function collects the letters of a text, another
 * those of GB 2312, and the resulting set tells cutFont() which ideographs and Korean syllables to
 * keep. It works by removal: HarfBuzz starts with all characters of the face, and only letters of
 * these two kinds can be lost.
 */
#include "tools/package/Letters.h"

#include <harfbuzz/hb-subset.h>
#include <iconv.h>

#include <stdexcept>

#include "tools/package/Owned.h"

namespace {

using Blob = Owned<hb_blob_t, hb_blob_destroy>;
using Face = Owned<hb_face_t, hb_face_destroy>;

// Whether the character is an ideograph or a Korean syllable. Only these are dropped from fonts.
bool isOneOfThousands(char32_t c) {
    // The upper bounds are exclusive, except that everything from U+20000 on counts as an
    // ideograph. Latin, Cyrillic and kana give false.
    return (c >= 0x3400 && c < 0xA000) || (c >= 0xAC00 && c < 0xD7B0) || (c >= 0xF900 && c < 0xFB00) || c >= 0x20000;
}

}  // namespace

Letters lettersOf(std::string_view text) {
    const Owned<hb_buffer_t, hb_buffer_destroy> buffer(hb_buffer_create());
    // Adding the text decodes it: each entry of the buffer then holds one code point, even if it
    // took several bytes. Repeated letters collapse in the set.
    hb_buffer_add_utf8(buffer.get(), text.data(), int(text.size()), 0, int(text.size()));
    unsigned count = 0;
    const hb_glyph_info_t* found = hb_buffer_get_glyph_infos(buffer.get(), &count);
    Letters letters;
    for (unsigned i = 0; i < count; i++) letters.insert(found[i].codepoint);
    return letters;
}

Letters commonLetters() {
    // The target has the layout of a char32_t on a little-endian machine, so iconv can write
    // straight into the variable.
    const iconv_t converter = iconv_open("UTF-32LE", "GB2312");
    if (converter == iconv_t(-1)) throw std::runtime_error("this machine doesn't know GB 2312");
    Letters letters;
    // Both bytes of a code have their high bit set, and ideographs begin at row 0xB0. Codes that
    // stand for nothing make iconv fail and add no letter.
    for (int row = 0xB0; row <= 0xF7; row++)
        for (int cell = 0xA1; cell <= 0xFE; cell++) {
            char code[] = {char(row), char(cell)}, *from = code;
            char32_t letter = 0;
            char* to = reinterpret_cast<char*>(&letter);
            // The counts must be reset each time, since iconv lowers them as it reads and writes.
            size_t left = sizeof code, room = sizeof letter;
            if (iconv(converter, &from, &left, &to, &room) == 0) letters.insert(letter);
        }
    iconv_close(converter);
    return letters;
}

// Letters that the face lacks are simply not in the result: the set only protects from removal and
// adds nothing.
std::string cutFont(const std::string& path, int number, const Letters& letters) {
    const Blob file(hb_blob_create_from_file(path.c_str()));
    const Face face(hb_face_create(file.get(), unsigned(number)));
    const Owned<hb_subset_input_t, hb_subset_input_destroy> wanted(hb_subset_input_create_or_fail());

    hb_set_t* kept = hb_subset_input_unicode_set(wanted.get());
    hb_face_collect_unicodes(face.get(), kept);
    // HB_SET_VALUE_INVALID makes the search begin before the smallest value; it ends when no
    // larger one is left.
    for (hb_codepoint_t c = HB_SET_VALUE_INVALID; hb_set_next(kept, &c);)
        if (isOneOfThousands(c) && !letters.contains(c)) hb_set_del(kept, c);

    // The game places glyphs one by one and without hinting, so it needs none of these tables.
    hb_subset_input_set_flags(wanted.get(), HB_SUBSET_FLAGS_NO_HINTING);
    hb_set_t* dropped = hb_subset_input_set(wanted.get(), HB_SUBSET_SETS_DROP_TABLE_TAG);
    for (const char* table : {"GSUB", "GPOS", "GDEF", "BASE", "VORG", "vhea", "vmtx"})
        hb_set_add(dropped, hb_tag_from_string(table, 4));

    const Face cut(hb_subset_or_fail(face.get(), wanted.get()));
    // A null result means that HarfBuzz could not build the font. Throwing keeps an empty file out
    // of the package.
    if (!cut) throw std::runtime_error("cannot cut " + path);
    const Blob result(hb_face_reference_blob(cut.get()));
    unsigned size = 0;
    const char* data = hb_blob_get_data(result.get(), &size);
    return {data, size};
}
