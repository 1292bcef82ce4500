#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

namespace bright::serialization {

// Reads the binary format of the config tables. Reading past the end or invalid data returns false.
class ByteBuf {
public:
    static constexpr int INIT_CAPACITY = 16;

    // Replaces the buffer's content with that of a file.
    bool loadFromFile(const std::string& content);
    // Makes room for more bytes behind the unread ones.
    void compactOrResize(int extra);

    bool readUint(unsigned& value);
    bool readString(std::string& text);

    int unread() const { return writer - reader; }
    int capacity() const { return int(bytes.size()); }

    // Reads the fields of a row, in order.
    template <class... Fields> bool read(Fields&... fields) { return (readField(fields) && ...); }

private:
    bool readField(int& value);
    bool readField(float& value);
    bool readField(std::string& text) { return readString(text); }

    template <class Record> bool readField(std::shared_ptr<Record>& record) {
        record = std::make_shared<Record>();
        if (record->deserialize(*this)) return true;
        record = nullptr;
        return false;
    }

    template <class Item> bool readField(std::vector<Item>& list) {
        unsigned count = 0;
        // Every item has at least one byte: a list longer than the rest of the file is damaged.
        if (!readUint(count) || count > unsigned(unread())) return false;
        list.resize(count);
        return std::all_of(list.begin(), list.end(), [this](Item& item) { return readField(item); });
    }

    std::vector<unsigned char> bytes;
    int reader = 0;
    int writer = 0;
};

}  // namespace bright::serialization
