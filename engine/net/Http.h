#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

// The server's answer. The callback may move the body out.
struct HttpResponse {
    int code = 0;  // 0 when there was no complete answer
    std::vector<char> body;
    bool succeeded() const { return code >= 200 && code < 300; }
};

// One HTTP request. It takes at most 30 seconds. Its callback runs in a later step, even after a failure:
//
//     HttpRequest::get(url, [face = weak(this)](HttpResponse& response) {
//         if (face && response.succeeded()) face->show(response.body);
//     })->send();
class HttpRequest : public Ref {
public:
    using Function = std::function<void(HttpResponse& response)>;

    static RefPtr<HttpRequest> get(const std::string& url, Function onResponse);
    static RefPtr<HttpRequest> post(const std::string& url, const std::string& body, Function onResponse = nullptr);

    // Starts at once, in parallel with all others.
    void send();
    // Queued requests run one at a time, so that downloads of pictures leave bandwidth to urgent requests.
    void sendQueued();

    // Can be emptied at any time to ignore the answer.
    Function onResponse;
    std::string tag = "HTTP request";  // its name in the log, which never shows URLs

private:
    friend class HttpClient;
    std::string url, body;
    bool isPost = false;
};
