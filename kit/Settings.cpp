/*
 * Reads the packaged settings once, at the first call, and answers every later call from that
 * copy.
 */
#include "kit/Settings.h"

#include "kit/Log.h"
#include "kit/PropertyList.h"

std::string Settings::get(const std::string& name) {
    static const Value settings = PropertyList::read("settings.plist");
    const Value& value = settings[name];
    if (value.isNone()) Log::error("no setting \"%s\"", name.c_str());
    return value.toText();
}
