#pragma once

#include <map>
#include <string>

// Reports to find out where the two devices of a match have diverged, by server frame. The match server drops them.

// Queued until the next input is sent; six or more logs are also sent without one.
void pushCheckSum(int checkSum, int frameId);
void pushCheckLog(int frameId, const std::string& text);
// Sends the logs at once.
void sendCheckError(const std::map<int, std::string>& logs);
// Number format of such logs: six significant digits.
std::string fToStr(float number);
