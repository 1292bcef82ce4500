#pragma once

#include <string>

// What the host's activity has reported since the last call: the names of the reports, each with its values behind it.
std::string takeReports();
