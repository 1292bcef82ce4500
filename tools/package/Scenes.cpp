/*
 * Turns the JSON of scenes into FlatBuffers binaries and checks what they refer to. A task parses
 * the text with the embedded schema, unpacks the result into objects for SceneCheck, and writes
 * the binary under the same name with .csb. The check reports problems but doesn't keep the file
 * from being written; a failed parse does.
 */
#include <flatbuffers/idl.h>

#include <algorithm>
#include <set>

#include "scene_bfbs_generated.h"
#include "scene_generated.h"
#include "tools/package/Fonts.h"
#include "tools/package/Steps.h"

namespace {

// The numbers of all texts, between line breaks.
std::string textsOf(const Sources& sources) {
    // The break in front lets the first number match too. Rows 1 and 12 give "\n1\n12\n", and
    // text() searches for a number with a break on both sides, so 2 isn't found inside 12. Without
    // the table, every number except 0 counts as missing.
    std::string numbers = "\n";
    const Source* const table = sources.find("texts/texts.tsv");
    if (!table) return numbers;
    for (std::string_view line : split(table->text, '\n')) numbers.append(line.substr(0, line.find('\t'))).append("\n");
    return numbers;
}

// Reports pictures, files and texts that a scene refers to, but the package will lack.
class SceneCheck {
public:
    SceneCheck(const Source& source, const Sources& sources, const std::vector<Font>& fonts, const std::string& texts,
               Output& output)
        : source(source), sources(sources), fonts(fonts), texts(texts), output(output) {}

    void scene(const scene::SceneT& scene) {
        // Must come before the tracks, as it collects the paths that they are compared with. The
        // root's path is empty and isn't part of the others: a node title in a child panel of the
        // root is "panel/title".
        node(*scene.root, "");
        for (const auto& track : scene.tracks) {
            if (!paths.contains(track->node)) error(track->node, "is animated, but the scene has no such node");
            for (const auto& key : track->keys) file("picture", key->picture);
        }
        // Clips are only checked if the scene has tracks, and a keyframe in any one track is
        // enough.
        for (const auto& clip : scene.clips)
            if (!scene.tracks.empty() && !hasKeyframe(scene, *clip)) error(clip->name, "has no keyframe");
    }

private:
    static bool hasKeyframe(const scene::SceneT& scene, const scene::ClipT& clip) {
        return std::ranges::any_of(scene.tracks, [&](const auto& track) {
            // Both ends belong to the clip: one from 10 to 20 is satisfied by a key at frame 20.
            return std::ranges::any_of(
                track->keys, [&](const auto& key) { return key->frame >= clip.from && key->frame <= clip.to; });
        });
    }

    void node(const scene::NodeT& node, const std::string& path) {
        paths.insert(path);
        for (const std::string* name : {&node.picture, &node.pressed, &node.disabled, &node.mark})
            file("picture", *name);
        if (node.label) {
            font(node.label->font);
            text(std::to_string(node.label->id));
        }
        const bool emits = node.kind == scene::Kind::Particles;
        if (node.file.empty() && (emits || node.kind == scene::Kind::File)) error(node.name, "needs a file");
        file(emits ? "emitter" : "scene", node.file);

        std::set<std::string> names;  // the game finds only the first node of a name
        for (const auto& child : node.children) {
            // Only siblings are compared, so a name may come back elsewhere in the tree. Nameless
            // nodes may repeat.
            if (!child->name.empty() && !names.insert(child->name).second)
                error(child->name, "has a sibling of the same name");
            this->node(*child, path.empty() ? child->name : path + '/' + child->name);
        }
    }

    void file(const char* kind, const std::string& name) {
        if (!name.empty() && !sources.willHave(name)) missing(kind, name);
    }

    void font(const std::string& name) {
        if (!name.empty() && !std::ranges::count(fonts, name, &Font::name)) missing("font", name);
    }

    void text(const std::string& id) {
        // A label with id 0 needs no entry in the table.
        if (id == "0" || texts.find('\n' + id + '\n') != std::string::npos) return;
        output.error(source, source.lineOf("\"id\": " + id), "texts.tsv has no text " + id);
    }

    void missing(const std::string& kind, const std::string& name) {
        error(name, "is missing: the package has no such " + kind);
    }

    void error(const std::string& name, const std::string& problem) {
        const std::string quoted = '"' + name + '"';
        output.error(source, source.lineOf(quoted), quoted + ' ' + problem);
    }

    const Source& source;
    const Sources& sources;
    const std::vector<Font>& fonts;
    const std::string& texts;
    Output& output;
    std::set<std::string> paths;  // of all nodes
};

void makeScene(const Source& source, const Sources& sources, const std::vector<Font>& fonts, const std::string& texts,
               Output& output) {
    flatbuffers::Parser parser;
    // ParseJson() needs the schema to know the fields and their types, so it is loaded first.
    parser.Deserialize(scene::SceneBinarySchema::data(), scene::SceneBinarySchema::size());
    if (!parser.ParseJson(source.text.c_str())) {
        int line = 1, reason = 0;  // "12: 34: error: unknown field: tuoch"
        // For the message above, line becomes 12, the column is skipped, and %n stores the 15
        // characters read so far, so that substr() leaves "unknown field: tuoch". If the message
        // has another form, scanning stops early and reason stays 0, which shows the whole
        // message.
        std::sscanf(parser.error_.c_str(), "%d: %*d: error: %n", &line, &reason);
        return output.error(source, line, parser.error_.substr(size_t(reason)));
    }
    const auto& built = parser.builder_;
    // The unpacked scene is a temporary that lives until the end of this statement. SceneCheck
    // holds only references, so it mustn't be kept for longer either.
    SceneCheck(source, sources, fonts, texts, output).scene(*scene::UnPackScene(built.GetBufferPointer()));
    output.write(source.withEnding(".csb"), {reinterpret_cast<const char*>(built.GetBufferPointer()), built.GetSize()});
}

// The settings are the only other JSON file left at this step.
bool isScene(const Source& source) { return source.endsWith(".json") && source.name != "settings.json"; }

}  // namespace

std::vector<Task> scenes(Sources& sources) {
    std::vector<Task> tasks;
    const std::vector<Font> fonts = fontsOf(sources);
    const std::string texts = textsOf(sources);
    // The tasks run after this function has returned, so each one copies fonts and texts and
    // refers only to sources. The numbers of the texts join the fingerprint because the check
    // depends on them as well as on the file names.
    for (const Source* file : sources.take(isScene))
        tasks.push_back({file->name, {file}, sources.fingerprint() + texts, [=, &sources](Output& output) {
                             makeScene(*file, sources, fonts, texts, output);
                         }});
    return tasks;
}
