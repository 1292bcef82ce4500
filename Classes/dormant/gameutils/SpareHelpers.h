#pragma once

#include <string>

// More of what core/Helpers.h has. Nothing calls them at present.

// The nearest whole number, halves away from zero.
int getFixedInt(float number);
std::string llToString(long long number);
// "TRUE" or "FALSE"
std::string BoolToString(bool value);

// Whether the other one of two times, stored as seconds since 1970, lies on the day after.
bool isNextDay(const std::string& one, const std::string& other);
// What comes before eight in the morning is put off into the hour after eight.
long long getFixedTime(long long time);
// The server's clock stands still until the server tells the time, and nobody's wait for an answer grows longer.
void pauseServerClock();

// Between the characters of the system and its texts; what can't be converted is empty.
std::string w2c(const wchar_t* text);
std::wstring c2w(const char* text);
// The same whatever the system speaks; "?" for what is no character.
std::string WStrToUTF8(const std::wstring& text);
// In rupiahs, from one in dollars: "0.99".
std::string getPrice(const std::string& dollarPrice);

// Whether the player's folder has such a file with anything in it.
bool isFileExist(const std::string& name);
// Into the player's folder.
bool copyFile(const std::string& source, const std::string& target);
