/*
 * Reads property lists into trees of Value and writes them back. The reader goes through the text
 * once: tag() takes the next tag off the front, value() chooses the kind of value by it, and
 * dictionaries and lists call value() again for their entries. Damage only sets a flag on the way,
 * so that parse() can return what was readable and log the loss once. Writing is a recursion of
 * its own that appends to a single string.
 */
#include "kit/PropertyList.h"

#include "kit/Files.h"
#include "kit/Log.h"
#include "kit/Numbers.h"

namespace {

// Tolerant parser for property lists, whose first line often names an encoding that no XML parser knows. Ignores
// attributes, skips damaged entries and continues after them: one broken line must not lose all texts of the game.
class Reader {
public:
    // Keeps only a view: the text must outlive the reader and the tags it returns.
    explicit Reader(std::string_view xml) : rest(xml) {}
    bool isDamaged() const { return damaged; }

    // The next tag: "dict", "/dict" or "true/"; "" at the end of the file.
    std::string_view tag() {
        while (true) {
            const size_t open = rest.find('<');
            if (open == rest.npos) return "";
            // A comment may contain ">", so it ends only at its full closing mark.
            const bool comment = rest.substr(open).starts_with("<!--");
            const size_t close = rest.find(comment ? "-->" : ">", open);
            // An unfinished tag isn't consumed, so further calls return "" again and the open
            // containers end one after the other.
            if (close == rest.npos) return "";
            const std::string_view inside = rest.substr(open + 1, close - open - 1);
            rest.remove_prefix(close + (comment ? 3 : 1));
            if (inside.starts_with('?') || inside.starts_with('!')) continue;
            // Returned with its slash, which tells an empty element from an opening tag that has
            // content to read.
            if (inside.ends_with('/')) return inside;
            // Cuts off attributes: a plist tag with a version gives just "plist".
            const std::string_view name = inside.substr(0, inside.find_first_of(" \t\r\n"));
            if (!name.empty()) return name;
        }
    }

    // The text up to the closing tag, which is consumed too.
    std::string text() {
        // Without another tag, the rest of the file is the text.
        const std::string_view raw = rest.substr(0, rest.find('<'));
        rest.remove_prefix(raw.size());
        // Any closing tag will do; its name isn't compared. An opening tag stays unread, so that
        // if a string lacks its end, the key after it is still found.
        if (rest.starts_with("</"))
            tag();
        else
            damaged = true;
        return decode(raw);
    }

    // Reads the value that a tag begins; false if it isn't the tag of a value.
    bool value(std::string_view tag, Value& value, int depth = 0) {
        // Limits the recursion, which could otherwise exhaust the stack. Dictionaries and lists
        // treat the refused value as damage.
        if (depth > 100)
            return false;
        else if (tag == "dict")
            value = dictionary(depth + 1);
        else if (tag == "array")
            value = list(depth + 1);
        else if (tag == "true/")
            value = true;
        else if (tag == "false/")
            value = false;
        else if (tag == "dict/")
            value = Value::Map();
        else if (tag == "array/")
            value = Value::List();
        else if (tag == "string/")
            value = "";
        else if (tag == "integer")
            value = numbers::clampTo<int>(numbers::parseInteger(text()));
        else if (tag == "real")
            value = numbers::parseReal(text());
        else if (tag == "string" || tag == "date" || tag == "data")
            value = text();
        else
            return false;
        return true;
    }

private:
    Value::Map dictionary(int depth) {
        Value::Map map;
        std::string_view next = tag();
        while (!isEnd(next, "/dict")) {
            // Without a key, a value can't be stored. Only its tag is passed over; the search for
            // a key goes on behind it.
            if (next != "key") {
                damaged = true;
                next = tag();
                continue;
            }
            const std::string key = text();
            Value entry;
            // If key a is followed directly by key b and a string, a has no value and is dropped.
            // The tag of b is then already in next, so the loop goes round without reading another
            // one and b gets its string.
            next = tag();
            if (value(next, entry, depth)) {
                // If a key occurs twice, the later value wins.
                map[key] = std::move(entry);
                next = tag();
            } else {
                damaged = true;  // this tag may be the next key
            }
        }
        return map;
    }

    // An unknown tag is passed over without its content, so values inside it end up in this list.
    Value::List list(int depth) {
        Value::List list;
        for (std::string_view next = tag(); !isEnd(next, "/array"); next = tag()) {
            Value entry;
            if (value(next, entry, depth))
                list.push_back(std::move(entry));
            else
                damaged = true;
        }
        return list;
    }

    // The end of the text closes a container too, which keeps the entries of an unclosed one and
    // ends the loops.
    bool isEnd(std::string_view tag, std::string_view closing) {
        damaged |= tag.empty();
        return tag.empty() || tag == closing;
    }

    static std::string decode(std::string_view raw);

    std::string_view rest;
    bool damaged = false;
};

struct Entity {
    std::string_view name;
    char character;
};
constexpr Entity entities[] = {{"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};

// Goes through the text once and never looks at its own output: "&amp;lt;" becomes "&lt;", not
// "<". An ampersand that begins none of the entities is copied as it is.
std::string Reader::decode(std::string_view raw) {
    std::string text;
    while (!raw.empty()) {
        size_t length = 1;
        char character = raw[0];
        for (const Entity& entity : entities) {
            if (!raw.starts_with(entity.name)) continue;
            length = entity.name.size();
            character = entity.character;
        }
        text += character;
        raw.remove_prefix(length);
    }
    return text;
}

// Quotes may stand as they are between tags, so three of the five entities are enough.
std::string encode(std::string_view text) {
    std::string raw;
    for (const char character : text) {
        if (character == '<')
            raw += "&lt;";
        else if (character == '>')
            raw += "&gt;";
        else if (character == '&')
            raw += "&amp;";
        else
            raw += character;
    }
    return raw;
}

// The line breaks stand only between elements, where tag() passes over them, and never inside a
// text.
void append(std::string& xml, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Map:
            xml += "<dict>\n";
            for (const auto& [key, entry] : value.toMap()) {
                xml += "<key>" + encode(key) + "</key>\n";
                append(xml, entry);
            }
            xml += "</dict>\n";
            break;
        case Value::Kind::List:
            xml += "<array>\n";
            for (const Value& entry : value.toList()) append(xml, entry);
            xml += "</array>\n";
            break;
        case Value::Kind::Bool: xml += value.toBool() ? "<true/>\n" : "<false/>\n"; break;
        case Value::Kind::Float:
        // The shortest text that reads as the same double, so a real survives writing and reading
        // unchanged.
        case Value::Kind::Double: xml += "<real>" + numbers::toText(value.toDouble()) + "</real>\n"; break;
        case Value::Kind::Byte:
        case Value::Kind::Int:
        case Value::Kind::Unsigned: xml += "<integer>" + value.toText() + "</integer>\n"; break;
        default: xml += "<string>" + encode(value.toText()) + "</string>\n";
    }
}

}  // namespace

Value PropertyList::read(const std::string& name) {
    Value value = parse(Files::read(name), name);
    if (value.isNone()) Log::warning("%s is missing or isn't a property list", name.c_str());
    // Callers can look up entries without checking for a failure first.
    return value.isNone() ? Value::Map() : value;
}

Value PropertyList::parse(std::string_view xml, const std::string& name) {
    Reader reader(xml);
    std::string_view tag = reader.tag();
    // The enclosing plist tag is optional; a text may begin with the value itself.
    if (tag == "plist") tag = reader.tag();
    Value value;
    // Nothing usable at all gives an empty Value, unlike damage further in, which costs only some
    // entries.
    if (!reader.value(tag, value)) return {};
    if (reader.isDamaged()) Log::error("%s is damaged: parts of it are missing", name.c_str());
    return value;
}

std::string PropertyList::write(const Value& value) {
    std::string xml = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n";
    append(xml, value);
    return xml + "</plist>\n";
}
