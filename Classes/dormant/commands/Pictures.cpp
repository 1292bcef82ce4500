/*
 * Empties the callback kept for a picture but leaves its entry; unknown names change nothing.
 */
#include "NetSystem/connection/HttpGetImgMgr.h"

void HttpGetImgMgr::cancelCallback(const std::string& saveName) {
    if (const auto found = asked.find(saveName); found != asked.end()) found->second = nullptr;
}
