/*
 * Keeps the values of one profile in memory and mirrors them in device.json in the writable
 * folder. The public functions pass through the single Store, which first checks under its lock
 * whether the folder has changed, and then reads or changes the map. A change only marks the store
 * and wakes a background thread that saves a little later; flush(), a change of profile and the
 * exit of the program save at once.
 */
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
    // Asked before isNumber(), which is true for integers too. 3000000000 doesn't fit 32 bits and
    // becomes a double; null, objects and arrays become an empty text.
    if (json.isInt()) return json.toInt();
    if (json.isNumber()) return json.toDouble();
    return json.toText();
}

void write(JsonWriter& writer, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Bool: writer.boolean(value.toBool()); break;
        case Value::Kind::Text: writer.text(value.toText()); break;
        case Value::Kind::Float:
        // A double of 3 is written as 3.0, so it is read back as a double and not as an int.
        case Value::Kind::Double: writer.number(value.toDouble()); break;
        // A 32-bit integer passes through double without loss.
        default: writer.integer(int64_t(value.toDouble()));
    }
}

// The values of the current profile and their file.
class Store {
public:
    // Never destroyed: still used at exit.
    static Store& In() {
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
        Value& saved = values[key];
        // Setting the same value again causes no write to disk.
        if (saved == value) return;
        saved = std::move(value);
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
        // The thread may start before the constructor is done, so it uses `this`: the members are
        // already initialised, while In() would wait for the constructor.
        std::thread([this] { saveInBackground(); }).detach();
        std::atexit([] { In().flush(); });
    }

    // Loads the values of the new profile when the writable folder has changed. Values set before there was any folder
    // are kept and saved in the first one.
    void followProfile() {
        const std::string current = Files::writableFolder();
        if (current == folder) return;
        // Must come before the folder changes, so that pending values go to the old profile's
        // file.
        save();
        if (!folder.empty()) values.clear();
        folder = current;
        // save() above has cleared the mark, so values kept from the time without a folder need it
        // again.
        if (!values.empty()) saveSoon();
        const std::string text = Files::read(path());
        const Json saved = Json::parse(text);
        if (!text.empty() && !saved.isObject()) Log::error("%s is broken, its values are lost", path().c_str());
        // Doesn't overwrite: if "volume" was set to 3 before there was a folder and the file says
        // 5, it stays 3.
        for (const auto& [key, value] : saved.members()) values.try_emplace(key, fromJson(value));
    }

    void saveSoon() {
        changed = true;
        wake.notify_one();
    }

    // Writes nothing if the profile's folder was deleted.
    void save() {
        // Uses the folder the values were loaded for, not the current writable one, so a late save
        // can't put them into another profile. Needs the lock held.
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
    [[noreturn]] void saveInBackground() {
        while (true) {
            std::unique_lock lock(mutex);
            // The condition also catches a change made while this thread wasn't waiting, whose
            // notification reached nobody.
            wake.wait(lock, [this] { return changed; });
            // Released during the delay, so that readers and writers don't wait for it. If flush()
            // saves meanwhile, the save below finds nothing to do.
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

bool KeyValueStore::getBool(const std::string& key, bool fallback) {
    const Value value = Store::In().get(key);
    return value.isNone() ? fallback : value.toBool();
}

int KeyValueStore::getInt(const std::string& key, int fallback) {
    const Value value = Store::In().get(key);
    return value.isNone() ? fallback : value.toInt();
}

// The fallback survives the way through double unchanged.
float KeyValueStore::getFloat(const std::string& key, float fallback) { return float(getDouble(key, fallback)); }

double KeyValueStore::getDouble(const std::string& key, double fallback) {
    const Value value = Store::In().get(key);
    return value.isNone() ? fallback : value.toDouble();
}

std::string KeyValueStore::getText(const std::string& key, const std::string& fallback) {
    const Value value = Store::In().get(key);
    return value.isNone() ? fallback : value.toText();
}

void KeyValueStore::set(const std::string& key, Value value) { Store::In().set(key, std::move(value)); }
void KeyValueStore::remove(const std::string& key) { Store::In().remove(key); }
void KeyValueStore::flush() { Store::In().flush(); }
