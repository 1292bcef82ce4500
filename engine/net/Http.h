#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

// What came back. The game may take the body away.
struct HttpResponse {
    int code = 0;  // 0 when there was no complete answer
    std::vector<char> body;
    bool succeeded() const { return code >= 200 && code < 300; }
};

// One HTTP request. Its answer comes in a later step, always, and at the latest after half a minute:
//
//     HttpRequest::get(url, [face = weak(this)](HttpResponse& response) {
//         if (face && response.succeeded()) face->show(response.body);
//     })->send();
class HttpRequest : public Ref {
public:
    using Function = std::function<void(HttpResponse& response)>;

    static RefPtr<HttpRequest> get(const std::string& url, Function onResponse);
    static RefPtr<HttpRequest> post(const std::string& url, const std::string& body, Function onResponse = nullptr);

    // At once, beside all others.
    void send();
    // When those sent this way before have been answered: pictures leave the line to what is urgent.
    void sendInTurn();

    // Who no longer wants the answer empties this, at any time.
    Function onResponse;
    std::string tag = "HTTP request";  // for the log, which never shows addresses

private:
    friend class HttpLine;
    std::string url, body;
    bool isPost = false;
};
