#pragma once

#include <string>

// The config database, for whoever wants to change it until the game starts again.

// The first column of the first row.
int execScalar(const std::string& sql);
// The number of rows that were changed.
int execDML(const std::string& sql);
