#pragma once

#include <string>

// Base of all game server messages. They are serialised by their field list (kit/Model.h), never by this function.
class NetModel_abstract {
public:
    virtual std::string getJsonString() { return "NetModel_abstract::default"; }
};
