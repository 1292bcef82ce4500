#pragma once

#include <string>

// Run SQL statements on the config database. Changes last until the game restarts.

// Returns the first column of the first row.
int execScalar(const std::string& sql);
// Returns the number of changed rows.
int execDML(const std::string& sql);
