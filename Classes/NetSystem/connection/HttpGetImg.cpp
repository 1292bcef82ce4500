#include "NetSystem/connection/HttpGetImg.h"

#include <algorithm>

#include "engine/loop/Events.h"
#include "engine/net/Http.h"
#include "kit/Files.h"
#include "kit/Log.h"

namespace {

bool isFileName(const std::string& name) {
    return !name.empty() && name.front() != '.' && name.find('/') == std::string::npos;
}

// A public network that wants a sign-in first answers every request with a page of its own, as if all were well. Saved,
// that would be the player's face for good.
bool isPicture(std::string_view file) {
    constexpr std::string_view formats[] = {"\x89PNG", "\xff\xd8\xff", "GIF8", "RIFF"};
    return std::any_of(std::begin(formats), std::end(formats), [&](auto mark) { return file.starts_with(mark); });
}

}  // namespace

void HttpGetImg::download(const std::string& url, const std::string& folder, const std::string& name,
                          std::function<void(bool)> callback) {
    if (!isFileName(name)) {
        Log::warning("no picture can be saved as \"%s\"", name.c_str());
        if (callback) callback(false);
        return;
    }
    Files::createFolder(folder);
    HttpRequest::get(url, [path = folder + name + ".png", callback](HttpResponse& response) {
        const std::string_view file(response.body.data(), response.body.size());
        const bool saved = response.code == 200 && isPicture(file) && Files::write(path, file);
        if (callback) callback(saved);
    })->sendInTurn();
}

void HttpGetImg::getHttpImgWithSaveName(const std::string& url, const std::string& name,
                                        std::function<void(bool)> callback) {
    download(url, Files::writableFolder(), name, std::move(callback));
}

void HttpGetImg::getHttpImgWithSaveNameB(const std::string& url, const std::string& name) {
    const std::string folder = Files::writableFolder() + "avt/";
    if (Files::exists(folder + name + ".png")) return;
    download(url, folder, name, [name](bool saved) {
        if (saved) Events::In().dispatch("head_" + name);
    });
}
