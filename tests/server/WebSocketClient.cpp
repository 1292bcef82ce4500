/*
 * Speaks just enough of the WebSocket protocol for a test and the server to share one thread. The
 * constructor connects over loopback and does the handshake, and send() writes masked text frames.
 * receive() appends whatever has arrived to `bytes`, from which parseFrames() cuts whole frames
 * and collects their text in `messages`. Every receive() polls the server first if `pollServer` is
 * set, so waiting for an answer also lets the server produce it.
 */
#include "tests/server/WebSocketClient.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <utility>

namespace {

constexpr auto timeout = std::chrono::seconds(2);

// Builds a masked frame, as clients have to. A mask of zeros leaves the text readable.
std::string frameOf(const std::string& text) {
    std::string frame = "\x81";
    const size_t size = text.size();
    // Sizes up to 125 fit into the second byte; 126 or 127 there announces 2 or 8 size bytes,
    // highest first. A text of 300 bytes gives 126, 1, 44.
    const int bytes = size < 126 ? 0 : size < 65536 ? 2 : 8;
    frame += char(0x80 | (bytes == 0 ? size : bytes == 2 ? 126 : 127));
    for (int i = bytes - 1; i >= 0; --i) frame += char(size >> (8 * i));
    return frame + std::string(4, '\0') + text;
}

}  // namespace

WebSocketClient::WebSocketClient(GameServer& server, const std::string& url, const std::string& origin)
    : pollServer([&server] { server.poll(); }), socket(::socket(AF_INET, SOCK_STREAM, 0)) {
    const int port = std::stoi(url.substr(url.rfind(':') + 1));
    const sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    isOpen = connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
    const int on = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);  // no delay for small messages
    const size_t path = url.find('/', url.find("//") + 2);
    const std::string request = "GET " + (path == std::string::npos ? "/" : url.substr(path)) +
                                " HTTP/1.1\r\nHost: here\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
                                "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n" +
                                (origin.empty() ? "" : "Origin: " + origin + "\r\n") + "\r\n";
    ::send(socket, request.data(), request.size(), MSG_NOSIGNAL);
    const auto start = std::chrono::steady_clock::now();
    while (isOpen && bytes.find("\r\n\r\n") == std::string::npos &&
           std::chrono::steady_clock::now() - start < timeout) {
        receive();
    }
    // Frames may arrive in the same read as the headers, so what follows the blank line stays for
    // parseFrames().
    bytes.erase(0, bytes.find("\r\n\r\n") + 4);
}

void WebSocketClient::disconnect() {
    if (isOpen) close(socket);
    isOpen = false;
    if (pollServer) pollServer();
}

void WebSocketClient::receive() {
    if (pollServer) pollServer();
    char buffer[1 << 16];
    // A closed or paused client gets -1, like an empty socket; a count of 0 comes only from recv()
    // and means that the server has closed the stream.
    const ssize_t count = isOpen && !isPaused ? recv(socket, buffer, sizeof buffer, MSG_DONTWAIT) : -1;
    if (count > 0) bytes.append(buffer, size_t(count));
    if (count == 0) disconnect();
    if (count < 0 && pollServer) usleep(100);
}

void WebSocketClient::parseFrames() {
    while (bytes.size() >= 2) {
        size_t size = bytes[1] & 0x7f, head = 2;
        for (const size_t more = size == 126 ? 2 : size == 127 ? 8 : 0; head < 2 + more; ++head) {
            if (bytes.size() <= head) return;
            // The first extra byte replaces the marker 126 or 127, and the others are shifted in:
            // 1, 44 gives 1 << 8 | 44 = 300.
            size = (head == 2 ? 0 : size << 8) | static_cast<unsigned char>(bytes[head]);
        }
        // An incomplete frame stays in `bytes` until a later read completes it.
        if (bytes.size() < head + size) return;
        const std::string text = bytes.substr(head, size);
        constexpr int textFrame = 1, closeFrame = 8;
        const int opcode = bytes[0] & 0xf;
        bytes.erase(0, head + size);
        if (opcode == closeFrame) return disconnect();
        if (opcode == textFrame) messages.push_back(text);
    }
}

void WebSocketClient::send(const std::string& text) {
    const std::string frame = frameOf(text);
    for (size_t sent = 0; isOpen && sent < frame.size();) {
        const ssize_t count = ::send(socket, frame.data() + sent, frame.size() - sent, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (count > 0) sent += size_t(count);
        // When the socket's buffer is full, polling the server lets it read and make room; a
        // blocking send would wait forever on the same thread.
        if (count < 0) receive();
    }
}

std::vector<std::string> WebSocketClient::takeMessages(int attempts) {
    for (int i = 0; i < attempts && messages.empty(); ++i) {
        receive();
        parseFrames();
    }
    return std::exchange(messages, {});
}

bool WebSocketClient::isConnected() {
    // Gives a closing server time to be noticed, either by the end of the stream in receive() or
    // by a close frame in parseFrames().
    for (int i = 0; i < 20; ++i) receive();
    parseFrames();
    return isOpen;
}
