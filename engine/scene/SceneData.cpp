/*
 * Loads and verifies scene files, and keeps them by full path for the rest of the run.
 */
#include "engine/scene/SceneData.h"

#include <memory>
#include <unordered_map>

#include "kit/Files.h"
#include "kit/Log.h"
#include "scene_generated.h"

namespace {

auto& files() {
    static auto& all = *new std::unordered_map<std::string, std::unique_ptr<SceneData>>;
    return all;
}

}  // namespace

const SceneData* SceneData::open(const std::string& path) {
    const std::string full = Files::fullPath(path);
    // A new path starts with a null pointer, which stays if loading fails. Later calls then return
    // null without reading or logging again.
    const auto [known, isNew] = files().try_emplace(full);
    if (!isNew) return known->second.get();

    auto data = std::make_unique<SceneData>();
    data->path = full;
    data->bytes = Files::read(full);
    flatbuffers::Verifier verifier(reinterpret_cast<const uint8_t*>(data->bytes.data()), data->bytes.size(), 200);
    if (data->bytes.empty() || !scene::VerifySceneBuffer(verifier)) {
        Log::error("scene file %s is %s", full.c_str(), data->bytes.empty() ? "missing" : "broken");
        return nullptr;
    }
    // Stored only after verification, since get() reads the bytes without checks.
    return (known->second = std::move(data)).get();
}

const scene::Scene& SceneData::get() const { return *scene::GetScene(bytes.data()); }

const SceneData* SceneData::findByRoot(const scene::Node* root) {
    for (const auto& [path, data] : files()) {
        // Compares addresses, not contents; failed files have no data and are skipped.
        if (data && data->get().root() == root) return data.get();
    }
    return nullptr;
}
