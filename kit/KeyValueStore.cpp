#include "kit/KeyValueStore.h"

#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>

#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/Log.h"

namespace {

Value fromJson(const Json& json) {
    if (json.isBool()) return json.toBool();
    if (json.isInt()) return json.toInt();
    if (json.isNumber()) return json.toDouble();
    return json.toText();
}

void write(JsonWriter& writer, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Bool: writer.truth(value.toBool()); break;
        case Value::Kind::Text: writer.text(value.toText()); break;
        case Value::Kind::Float:
        case Value::Kind::Double: writer.real(value.toDouble()); break;
        default: writer.whole(int64_t(value.toDouble()));
    }
}

// The values of the current profile and their file.
class Store {
public:
    // Never destroyed: still used at exit.
    static Store& device() {
        static Store& store = *new Store;
        return store;
    }

    Value get(const std::string& key) {
        const std::lock_guard lock(mutex);
        followProfile();
        const auto found = values.find(key);
        return found == values.end() ? Value() : found->second;
    }

    void set(const std::string& key, Value value) {
        const std::lock_guard lock(mutex);
        followProfile();
        Value& kept = values[key];
        if (kept == value) return;
        kept = std::move(value);
        saveSoon();
    }

    void remove(const std::string& key) {
        const std::lock_guard lock(mutex);
        followProfile();
        if (values.erase(key)) saveSoon();
    }

    void flush() {
        const std::lock_guard lock(mutex);
        followProfile();
        save();
    }

private:
    Store() {
        std::thread([this] { saveNowAndThen(); }).detach();
        std::atexit([] { device().flush(); });
    }

    // Loads the values of the new profile when the writable folder has changed. Values set before there was any folder
    // are kept and saved in the first one.
    void followProfile() {
        const std::string present = Files::writableFolder();
        if (present == folder) return;
        save();
        if (!folder.empty()) values.clear();
        folder = present;
        if (!values.empty()) saveSoon();
        const std::string text = Files::read(path());
        const Json kept = Json::parse(text);
        if (!text.empty() && !kept.isObject()) Log::error("%s is broken, its values are lost", path().c_str());
        for (const auto& [key, value] : kept.members()) values.try_emplace(key, fromJson(value));
    }

    void saveSoon() {
        changed = true;
        wake.notify_one();
    }

    // Writes nothing if the profile's folder was deleted.
    void save() {
        if (changed && Files::folderExists(folder)) Files::write(path(), toJson());
        changed = false;
    }

    std::string path() const { return folder + "device.json"; }

    std::string toJson() const {
        JsonWriter writer;
        writer.startObject();
        for (const auto& [key, value] : values) {
            writer.key(key);
            write(writer, value);
        }
        return writer.endObject().result();
    }

    // Background thread. Saves with a short delay, since often many values change at once.
    [[noreturn]] void saveNowAndThen() {
        while (true) {
            std::unique_lock lock(mutex);
            wake.wait(lock, [this] { return changed; });
            lock.unlock();
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            lock.lock();
            save();
        }
    }

    std::mutex mutex;
    std::condition_variable wake;
    std::string folder;
    Value::Map values;
    bool changed = false;
};

}  // namespace

bool KeyValueStore::getBool(const std::string& key, bool otherwise) {
    const Value value = Store::device().get(key);
    return value.isNone() ? otherwise : value.toBool();
}

int KeyValueStore::getInt(const std::string& key, int otherwise) {
    const Value value = Store::device().get(key);
    return value.isNone() ? otherwise : value.toInt();
}

float KeyValueStore::getFloat(const std::string& key, float otherwise) { return float(getDouble(key, otherwise)); }

double KeyValueStore::getDouble(const std::string& key, double otherwise) {
    const Value value = Store::device().get(key);
    return value.isNone() ? otherwise : value.toDouble();
}

std::string KeyValueStore::getText(const std::string& key, const std::string& otherwise) {
    const Value value = Store::device().get(key);
    return value.isNone() ? otherwise : value.toText();
}

void KeyValueStore::set(const std::string& key, Value value) { Store::device().set(key, std::move(value)); }
void KeyValueStore::remove(const std::string& key) { Store::device().remove(key); }
void KeyValueStore::flush() { Store::device().flush(); }
