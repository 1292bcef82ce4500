/*
 * Makes tasks that pass files on to the package unchanged. Emitters also get a check that the
 * package will have their texture; a missing one is reported, but the copy is still written. The
 * tasks hold pointers into Sources, so it must outlive them. plainFiles() takes whatever is left
 * except notes, so it has to run after the other steps.
 */
#include "tools/package/Steps.h"

namespace {

std::vector<Task> copies(const std::vector<const Source*>& files) {
    std::vector<Task> tasks;
    for (const Source* file : files)
        tasks.push_back({file->name, {file}, "", [file](Output& output) { output.write(file->name, file->text); }});
    return tasks;
}

// The value ends at the next '<'. White space between the key and its string gives an empty
// result, which emitters() then reports as a missing picture.
std::string textureOf(const Source& emitter) {
    constexpr std::string_view key = "<key>texture</key><string>";
    const size_t start = emitter.text.find(key);
    if (start == std::string::npos) return {};
    const size_t end = emitter.text.find('<', start + key.size());
    return emitter.text.substr(start + key.size(), end - start - key.size());
}

}  // namespace

std::vector<Task> emitters(Sources& sources) {
    std::vector<Task> tasks;
    // Other property lists, like the shapes of bodies, have no texture and are plain files.
    const auto isEmitter = [](const Source& source) {
        return source.endsWith(".plist") && source.text.find("<key>texture</key>") != std::string::npos;
    };
    for (const Source* file : sources.take(isEmitter))
        tasks.push_back({file->name, {file}, sources.fingerprint(), [file, &sources](Output& output) {
                             const std::string texture = textureOf(*file);
                             if (!sources.willHave(texture))
                                 output.error(*file, file->lineOf(texture),
                                              '"' + texture + "\" is missing: the package has no such picture");
                             output.write(file->name, file->text);
                         }});
    return tasks;
}

std::vector<Task> plainFiles(Sources& sources) {
    return copies(sources.take([](const Source& source) { return !source.endsWith(".md"); }));
}
