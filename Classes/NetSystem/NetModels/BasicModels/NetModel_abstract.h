#pragma once

#include <string>

// What all messages of the game server have in common. They are plain values: their text comes from their field list
// (kit/Model.h), never from here.
class NetModel_abstract {
public:
    virtual std::string getJsonString() { return "NetModel_abstract::default"; }
};
