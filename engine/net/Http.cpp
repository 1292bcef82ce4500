/*
 * Drives HTTP transfers through one curl multi handle, from callbacks on the scheduler's main
 * thread. start() turns a request into a curl handle and a map entry, poll() lets curl move data
 * and collects what has ended, and finish() takes the entry out, starts the next waiting request
 * and calls the callback. Polling renews itself only while the map holds transfers, so start() has
 * to set it going again. The state has no lock, so all calls must come from one thread.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <csignal>
#include <deque>
#include <map>

#include "engine/tree/Scheduler.h"
#include "kit/Log.h"

namespace {

constexpr long connectTimeout = 10, requestTimeout = 30;  // seconds
constexpr long bytesPerStep = 256 * 1024;
// 64 << 20 is 67,108,864 bytes. A body of exactly this size still passes; one byte more makes
// receive() answer 0, and the request then ends with code 0.
constexpr size_t maxBodySize = 64 << 20;

// curl's write callback: any result but the length aborts the transfer.
size_t receive(char* data, size_t, size_t length, void* body) {
    auto& bytes = *static_cast<std::vector<char>*>(body);
    if (bytes.size() + length > maxBodySize) return 0;
    bytes.insert(bytes.end(), data, data + length);
    return length;
}

}  // namespace

// Runs all requests without blocking: polled once per step while there are any.
class HttpClient {
public:
    static HttpClient& In() {
        static HttpClient& client = *new HttpClient;
        return client;
    }

    void start(RefPtr<HttpRequest> request, bool isQueued);
    void startQueued(RefPtr<HttpRequest> request);

private:
    struct Transfer {
        RefPtr<HttpRequest> request;
        bool isQueued;
        HttpResponse response;
    };

    HttpClient();
    void pollNextStep();
    void poll();
    void finish(CURL* handle, CURLcode result);

    CURLM* curl;
    // curl keeps a pointer to the body inside each entry. A std::map doesn't move its elements
    // when others come or go, so that pointer stays valid until finish().
    std::map<CURL*, Transfer> transfers;
    std::deque<RefPtr<HttpRequest>> waiting;
    bool isQueueBusy = false, isPollDue = false;
};

HttpClient::HttpClient() {
    std::signal(SIGPIPE, SIG_IGN);  // a server that hangs up must not end the game
    curl_global_init(CURL_GLOBAL_DEFAULT);
    curl = curl_multi_init();
}

void HttpClient::start(RefPtr<HttpRequest> request, bool isQueued) {
    CURL* handle = curl_easy_init();
    // Taken before the move below: the pointer is handed over, but the request itself stays where
    // it is, owned by the transfer.
    const HttpRequest& wanted = *request;
    Transfer& transfer = transfers[handle] = {std::move(request), isQueued, {}};
    pollNextStep();

    curl_easy_setopt(handle, CURLOPT_URL, wanted.url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_PROXY, "");  // no proxy: the server may be on this machine
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, connectTimeout);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, requestTimeout);
    curl_easy_setopt(handle, CURLOPT_BUFFERSIZE, bytesPerStep);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer.response.body);
    if (wanted.isPost) {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(wanted.body.size()));
        // curl doesn't copy these bytes. They live as long as the transfer holds the request, so
        // the body must not change while it runs.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, wanted.body.data());
    }
    curl_multi_add_handle(curl, handle);
}

void HttpClient::startQueued(RefPtr<HttpRequest> request) {
    if (isQueueBusy) return waiting.push_back(std::move(request));
    isQueueBusy = true;
    start(std::move(request), true);
}

void HttpClient::pollNextStep() {
    // Three requests started in the same step thus share one poll.
    if (std::exchange(isPollDue, true)) return;
    Scheduler::In().performOnMainThread([this] { poll(); });
}

void HttpClient::poll() {
    // Cleared first, so that a callback below or the last line can ask for the next poll.
    isPollDue = false;
    int running, left;
    curl_multi_perform(curl, &running);
    while (const CURLMsg* message = curl_multi_info_read(curl, &left)) {
        // The message becomes invalid once finish() removes the handle, so its values are passed
        // as copies.
        if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
    }
    if (!transfers.empty()) pollNextStep();
}

void HttpClient::finish(CURL* handle, CURLcode result) {
    // The entry leaves the map before the callback runs, which may start new requests and so
    // change the map.
    Transfer transfer = std::move(transfers.extract(handle).mapped());
    long code = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
    curl_multi_remove_handle(curl, handle);
    curl_easy_cleanup(handle);

    // An aborted transfer may have received status 200 already; its code stays 0.
    if (result == CURLE_OK) transfer.response.code = int(code);
    if (result != CURLE_OK) Log::warning("%s: %s", transfer.request->tag.c_str(), curl_easy_strerror(result));

    if (transfer.isQueued) {
        // Must be cleared before startQueued(), which would otherwise put the request back at the
        // end of the queue. The next one starts before the callback is called, so a request queued
        // by the callback goes behind those already waiting.
        isQueueBusy = false;
        if (!waiting.empty()) {
            const RefPtr<HttpRequest> next = waiting.front();
            waiting.pop_front();
            startQueued(next);
        }
    }
    // A copy: the function may replace itself.
    if (const HttpRequest::Function answer = transfer.request->onResponse) answer(transfer.response);
}

RefPtr<HttpRequest> HttpRequest::get(const std::string& url, Function onResponse) {
    const RefPtr<HttpRequest> request = make<HttpRequest>();
    request->url = url;
    request->onResponse = std::move(onResponse);
    return request;
}

RefPtr<HttpRequest> HttpRequest::post(const std::string& url, const std::string& body, Function onResponse) {
    const RefPtr<HttpRequest> request = get(url, std::move(onResponse));
    request->body = body;
    request->isPost = true;
    return request;
}

// The client takes a reference, so the caller may drop its own right after sending.
void HttpRequest::send() { HttpClient::In().start(this, false); }
void HttpRequest::sendQueued() { HttpClient::In().startQueued(this); }
