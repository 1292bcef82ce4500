#pragma once

#include <rapidjson/encodedstream.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include <charconv>

#include "kit/Numbers.h"

// Parses JSON with a SAX handler for RapidJSON, whose RawNumber() must call passNumber(): the library's own exact
// parser of real numbers reads past the end of a table.
template <class Handler> rapidjson::ParseResult readJson(std::string_view text, Handler& handler) {
    using namespace rapidjson;
    MemoryStream memory(text.data(), text.size());
    EncodedInputStream<UTF8<>, MemoryStream> stream(memory);
    return Reader().Parse<kParseIterativeFlag | kParseNumbersAsStringsFlag>(stream, handler);
}

template <class Handler> bool passNumber(Handler& handler, std::string_view text) {
    const auto fits = [text](auto& number) {
        const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
        return error == std::errc() && end == text.end();
    };
    if (int64_t number; fits(number)) return handler.Int64(number);
    if (uint64_t number; fits(number)) return handler.Uint64(number);
    return handler.Double(numbers::parseReal(text));
}
