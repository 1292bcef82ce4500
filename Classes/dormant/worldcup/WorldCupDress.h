#pragma once

#include <string>

class Skeleton;

// All clothes and the racket in one design.
void setWorldCupDress(Skeleton* figure, const std::string& id, bool male);
