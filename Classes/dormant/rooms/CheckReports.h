#pragma once

#include <map>
#include <string>

// How two devices could find out that they see different matches. Both get what either of them says, by the frame of
// the server that it belongs to.

// Go out with what the player presses next; logs also by themselves, once there are six.
void pushCheckSum(int checkSum, int frameId);
void pushCheckLog(int frameId, const std::string& text);
// At once.
void sendCheckError(const std::map<int, std::string>& logs);
// Six digits, as such logs have them.
std::string fToStr(float number);
