/*
 * Shrinks large fonts to the characters that are needed. Two functions build sets of code points,
 * one from a text and one from a character encoding, and a caller can merge them. HarfBuzz then
 * drops the ideographs and Korean syllables outside the given set and returns the bytes of a new
 * font; other characters stay whether or not the set has them.
 */
#include "tools/package/FontSubset.h"

#include <harfbuzz/hb-subset.h>
#include <iconv.h>

#include <stdexcept>

#include "tools/package/Owned.h"

namespace {

using Blob = Owned<hb_blob_t, hb_blob_destroy>;
using Face = Owned<hb_face_t, hb_face_destroy>;

// Ideographs and Korean syllables: only these are dropped from fonts.
bool isIdeographOrSyllable(char32_t c) {
    // Japanese kana lie below the first range, so they count as ordinary characters: U+3042 gives
    // false.
    return (c >= 0x3400 && c < 0xA000) || (c >= 0xAC00 && c < 0xD7B0) || (c >= 0xF900 && c < 0xFB00) || c >= 0x20000;
}

}  // namespace

Characters charactersOf(std::string_view text) {
    const Owned<hb_buffer_t, hb_buffer_destroy> buffer(hb_buffer_create());
    // The buffer serves only as a UTF-8 decoder. As no shaping follows, its codepoint fields still
    // hold characters and not glyph numbers.
    hb_buffer_add_utf8(buffer.get(), text.data(), int(text.size()), 0, int(text.size()));
    unsigned count = 0;
    const hb_glyph_info_t* found = hb_buffer_get_glyph_infos(buffer.get(), &count);
    Characters characters;
    for (unsigned i = 0; i < count; i++) characters.insert(found[i].codepoint);
    return characters;
}

Characters commonIdeographs() {
    // UTF-32LE has a fixed byte order and thus no byte order mark, so each result fills exactly
    // one char32_t.
    const iconv_t converter = iconv_open("UTF-32LE", "GB2312");
    if (converter == iconv_t(-1)) throw std::runtime_error("iconv doesn't support GB 2312");
    Characters characters;
    // These are 72 rows of 94 cells, 6768 codes. For a cell without a character iconv fails, and
    // it is skipped.
    for (int row = 0xB0; row <= 0xF7; row++)
        for (int cell = 0xA1; cell <= 0xFE; cell++) {
            // iconv advances both pointers and reduces both counts, so they are set anew for each
            // code.
            char code[] = {char(row), char(cell)}, *from = code;
            char32_t character = 0;
            char* to = reinterpret_cast<char*>(&character);
            size_t left = sizeof code, room = sizeof character;
            if (iconv(converter, &from, &left, &to, &room) == 0) characters.insert(character);
        }
    iconv_close(converter);
    return characters;
}

std::string subsetFont(const std::string& path, int faceIndex, const Characters& characters) {
    const Blob file(hb_blob_create_from_file(path.c_str()));
    const Face face(hb_face_create(file.get(), unsigned(faceIndex)));
    const Owned<hb_subset_input_t, hb_subset_input_destroy> input(hb_subset_input_create_or_fail());

    hb_set_t* kept = hb_subset_input_unicode_set(input.get());
    // Starts with everything the face has; the loop then only removes.
    hb_face_collect_unicodes(face.get(), kept);
    // Deleting the current value is fine, as the search goes on from its number to the next larger
    // one.
    for (hb_codepoint_t c = HB_SET_VALUE_INVALID; hb_set_next(kept, &c);)
        if (isIdeographOrSyllable(c) && !characters.contains(c)) hb_set_del(kept, c);

    // The game places glyphs one by one and without hinting, so it needs none of these tables.
    hb_subset_input_set_flags(input.get(), HB_SUBSET_FLAGS_NO_HINTING);
    hb_set_t* dropped = hb_subset_input_set(input.get(), HB_SUBSET_SETS_DROP_TABLE_TAG);
    for (const char* table : {"GSUB", "GPOS", "GDEF", "BASE", "VORG", "vhea", "vmtx"})
        hb_set_add(dropped, hb_tag_from_string(table, 4));

    const Face subset(hb_subset_or_fail(face.get(), input.get()));
    if (!subset) throw std::runtime_error("cannot subset " + path);
    const Blob result(hb_face_reference_blob(subset.get()));
    unsigned size = 0;
    const char* data = hb_blob_get_data(result.get(), &size);
    // The string copies the bytes before the blob that owns them is released.
    return {data, size};
}
