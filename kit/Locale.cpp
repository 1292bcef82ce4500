/*
 * Selects the C locale, then UTF-8 for characters; the reverse order would undo UTF-8.
 */
#include "kit/Locale.h"

#include <clocale>

void setGameLocale() {
    std::setlocale(LC_ALL, "C");
    std::setlocale(LC_CTYPE, "C.UTF-8");
}
