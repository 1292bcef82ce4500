#pragma once

#include <cstdint>

#include "NetSystem/NetModels/BasicModels/NetModel_abstract.h"
#include "kit/Model.h"

// The envelope of every message to and from the game server, and small payloads that many commands share.
namespace NetModelSpace {

// Identifies a request; its reply has the same header.
struct Header : NetModel_abstract {
    std::string cmd;  // command number
    std::string event_name;
    JSON_FIELDS(cmd, event_name)
};

// A reply without its data. The defaults mark members that the reply lacks.
struct BasicDetailModel : NetModel_abstract {
    Header header;
    int code = -1;
    int64_t time = -101;  // server time, in seconds
    int msgId = -123;
    JSON_FIELDS(header, code, time, msgId)
};

// Error code of a reply; 0 is success.
struct BasicDetail_errorModel : NetModel_abstract {
    int code = 0;
    JSON_FIELDS(code)
};

struct EmptyModel : NetModel_abstract {
    int empty_member = 0;
    JSON_FIELDS(empty_member)
};

struct FromServerDefaultModel : NetModel_abstract {
    bool status = false;
    JSON_FIELDS(status)
};

struct TimeParameter : NetModel_abstract {
    int time_interval = 180;
    JSON_FIELDS(time_interval)
};

struct TimeDetail : NetModel_abstract {
    int64_t time1970 = 0;
    JSON_FIELDS(time1970)
};

}  // namespace NetModelSpace
