#pragma once

#include <map>
#include <string>

// Checksums and logs by server frame, to find out where the simulations of both devices have diverged. The match
// server ignores them.

// Queue a report until the next input is sent. Six or more logs are also sent without input.
void pushCheckSum(int checkSum, int frameId);
void pushCheckLog(int frameId, const std::string& text);
// Sends the logs at once.
void sendCheckError(const std::map<int, std::string>& logs);
// Number format of such logs: six significant digits.
std::string fToStr(float number);
