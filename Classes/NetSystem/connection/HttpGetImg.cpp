/*
 * Downloads pictures over HTTP and saves them as files. The two functions with a save name choose
 * the folder and go through download, which checks the name, fetches the data with
 * getBufferOfHttpImg and writes it. Results arrive through callbacks, or through a "head_" event.
 */
#include "NetSystem/connection/HttpGetImg.h"

#include <algorithm>

#include "engine/loop/Events.h"
#include "engine/net/Http.h"
#include "kit/Files.h"
#include "kit/Log.h"

namespace {

// The name becomes part of a path, so "a/b", ".." and an empty name are refused.
bool isFileName(const std::string& name) {
    return !name.empty() && name.front() != '.' && name.find('/') == std::string::npos;
}

// A captive portal answers every request with status 200 and its own login page. Saved, that page would stay the
// player's picture for good.
bool isPicture(std::string_view file) {
    // The first bytes decide, not the file extension, because download gives each format the
    // ending ".png".
    constexpr std::string_view formats[] = {"\x89PNG", "\xff\xd8\xff", "GIF8", "RIFF"};
    return std::any_of(std::begin(formats), std::end(formats), [&](auto mark) { return file.starts_with(mark); });
}

}  // namespace

void HttpGetImg::getBufferOfHttpImg(const std::string& url, std::function<void(const std::vector<char>*)> callback) {
    HttpRequest::get(url, [callback](HttpResponse& response) {
        const std::vector<char>& file = response.body;
        // The pointer refers to the body of the response, so a callback that needs the data later
        // has to copy it. The callback itself must not be empty, as it is called unchecked.
        callback(response.code == 200 && isPicture({file.data(), file.size()}) ? &file : nullptr);
    })->sendQueued();
}

void HttpGetImg::download(const std::string& url, const std::string& folder, const std::string& name,
                          std::function<void(bool)> callback) {
    if (!isFileName(name)) {
        Log::warning("no picture can be saved as \"%s\"", name.c_str());
        if (callback) callback(false);
        return;
    }
    Files::createFolder(folder);
    getBufferOfHttpImg(url, [path = folder + name + ".png", callback](const std::vector<char>* file) {
        // A failed download gives a null pointer, which ends the condition before anything is
        // written, so an existing file stays as it is.
        const bool saved = file && Files::write(path, {file->data(), file->size()});
        if (callback) callback(saved);
    });
}

void HttpGetImg::getHttpImgWithSaveName(const std::string& url, const std::string& name,
                                        std::function<void(bool)> callback) {
    download(url, Files::writableFolder(), name, std::move(callback));
}

void HttpGetImg::getHttpImgWithSaveNameB(const std::string& url, const std::string& name) {
    const std::string folder = Files::writableFolder() + "avt/";
    // A picture that is already there causes neither a download nor an event, so callers have to
    // look for the file themselves before waiting for "head_" and the name.
    if (Files::exists(folder + name + ".png")) return;
    download(url, folder, name, [name](bool saved) {
        if (saved) Events::In().dispatch("head_" + name);
    });
}
