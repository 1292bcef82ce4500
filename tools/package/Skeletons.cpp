/*
 * Checks the rig and the clips of a skeleton against each other and joins them into one JSON file,
 * with an atlas of the pictures that they use. make() reads the rig first to collect the names of
 * bones and slots, then compares the clips with these. Errors go to the file that open() read
 * last, so one file must be fully checked before the next is opened. This step has to run before
 * scenes(), which would take the same JSON files as scenes.
 */
#include <rapidjson/document.h>

#include <algorithm>
#include <set>

#include "kit/Json.h"
#include "tools/package/Steps.h"

// A folder with a rig.json and a clips.json is a skeleton. In the package, FOLDER.json has its bones, slots and clips,
// and FOLDER.atlas the names of its pictures, which are in the same folder.

namespace {

using Names = std::set<std::string>;

int lineOfError(const std::string& text) {
    rapidjson::Document document;
    // Parses the text again just to get the offset of the error. With two line breaks before it,
    // the result is 3.
    document.Parse(text.c_str());
    return 1 + int(std::count(text.begin(), text.begin() + long(document.GetErrorOffset()), '\n'));
}

class Skeleton {
public:
    Skeleton(const std::string& folder, const Sources& sources, Output& output)
        : folder(folder), sources(sources), output(output) {}

    void make() {
        const Json rig = open("rig.json"), bones = rig["bones"], slots = rig["slots"];
        for (const Json& bone : bones.elements()) {
            expect(bone, {"name", "parent", "x", "y", "rotation", "length"});
            // The set holds only the bones read so far, so a parent must be listed before its
            // children. A bone that names itself or a later one is an error.
            if (bone["parent"]) expect(bone["parent"].toText(), boneNames, "bone above this one");
            boneNames.insert(bone["name"].toText());
        }
        for (const Json& slot : slots.elements()) {
            expect(slot, {"name", "bone", "picture", "hidden", "x", "y", "rotation", "width", "height"});
            expect(slot["bone"].toText(), boneNames, "bone");
            slotNames.insert(slot["name"].toText());
            // The name of a slot is itself a picture, which needs an SVG file just like the one
            // under "picture".
            for (const char* picture : {"name", "picture"}) addPicture(slot[picture]);
        }

        // From here on, errors are reported in clips.json.
        const Json clips = open("clips.json")["clips"];
        for (const Json& clip : clips.elements()) {
            expect(clip, {"name", "kind", "loop", "length", "contact", "travel", "bones", "slots"});
            for (const auto& [bone, keys] : clip["bones"].members()) expect(bone, boneNames, "bone");
            for (const auto& [slot, keys] : clip["slots"].members()) {
                expect(slot, slotNames, "slot");
                // The second element of a slot's key is the picture; addPicture() skips an absent
                // one.
                for (const Json& key : keys.elements()) addPicture(key[1]);
            }
        }

        JsonWriter all, atlas;
        // Only these three members reach the package. Anything else at the top of the two files is
        // left out.
        all.startObject().key("bones").raw(bones.write()).key("slots").raw(slots.write());
        output.write(folder + ".json", all.key("clips").raw(clips.write()).endObject().result());
        atlas.startObject();
        // The atlas names the PNG, although addPicture() looked for the SVG: arm in the folder
        // UI/hero becomes "UI/hero/arm.png". The set keeps the names sorted and free of
        // duplicates.
        for (const std::string& name : pictures) atlas.key(name).text(folder + '/' + name + ".png");
        output.write(folder + ".atlas", atlas.endObject().result());
    }

private:
    Json open(const char* name) {
        // Never null here, since skeletons() makes a task only if both files exist.
        source = sources.find(folder + '/' + name);
        const Json json = Json::parse(source->text);
        if (!json) output.error(*source, lineOfError(source->text), "invalid JSON");
        return json;
    }

    void expect(const std::string& name, const Names& known, const char* kind) {
        if (!known.contains(name)) error(name, kind);
    }
    void expect(const Json& object, const Names& members) {
        for (const auto& [name, value] : object.members()) expect(name, members, "member");
    }
    void addPicture(const Json& picture) {
        // A picture that was seen before is skipped, so a missing one is reported once, however
        // many keys use it.
        if (!picture || !pictures.insert(picture.toText()).second) return;
        if (!sources.find(folder + '/' + picture.toText() + ".svg")) error(picture.toText(), "picture of this folder");
    }
    void error(const std::string& name, const char* kind) {
        const std::string quoted = '"' + name + '"';
        output.error(*source, source->lineOf(quoted), quoted + " is not a " + kind);
    }

    const std::string folder;
    const Sources& sources;
    Output& output;
    const Source* source = nullptr;  // file being read
    Names boneNames, slotNames, pictures;
};

}  // namespace

std::vector<Task> skeletons(Sources& sources) {
    // A name without a slash comes back whole, so a rig.json at the top of the assets doesn't make
    // a skeleton.
    const auto folderOf = [](const Source& source) { return source.name.substr(0, source.name.rfind('/')); };
    const auto isBesideRig = [&](const Source& source) {
        return source.endsWith(".json") && sources.find(folderOf(source) + "/rig.json");
    };
    std::vector<Task> tasks;
    for (const Source* rig : sources.take(isBesideRig)) {
        if (!rig->endsWith("/rig.json")) continue;  // the others are for the scripts in tools/art
        const std::string folder = folderOf(*rig);
        const Source* clips = sources.find(folder + "/clips.json");
        if (!clips) throw std::runtime_error(rig->path + " has no clips.json beside it");
        tasks.push_back({folder, {rig, clips}, sources.fingerprint(), [folder, &sources](Output& output) {
                             Skeleton(folder, sources, output).make();
                         }});
    }
    return tasks;
}
