/*
 * Models a login request as a header plus data. NetModel_Details_abstract owns the header, and
 * NetModel_Parameter_Login adds the account and device data and writes both as one JSON text. The
 * getters return copies, so changes go through the setters, before getJsonString is called. The
 * header and NetModel_Details_Login can't be written on their own: their getJsonString returns a
 * fixed text that isn't JSON.
 */
#pragma once

#include "NetSystem/NetModels/BasicModels/NetModel_abstract.h"

// The former login message, serialized member by member. Current messages are the structs of NetModelSpace.

class NetModel_Header : public NetModel_abstract {
public:
    // Leaves both texts empty; NetModel_Details_abstract needs it to create its header member.
    NetModel_Header() = default;
    NetModel_Header(std::string cmd, std::string event_name);
    // Parses the header of a message; empty if that isn't JSON.
    static NetModel_Header getNetModelHeaderWithString(std::string& message);

    std::string getJsonString() override { return "Error: you should not use this!"; }
    virtual std::string getCmd() const { return cmd; }
    virtual void setCmd(std::string text) { cmd = std::move(text); }
    virtual std::string getEvent_name() const { return event_name; }
    virtual void setEvent_name(std::string text) { event_name = std::move(text); }

private:
    std::string cmd, event_name;
};

// Base for models that carry a header; it leaves getJsonString to its subclasses.
class NetModel_Details_abstract : public NetModel_abstract {
public:
    virtual NetModel_Header getHeader() const { return header; }
    virtual void setHeader(NetModel_Header other) { header = std::move(other); }

private:
    NetModel_Header header;
};

class NetModel_Details_Login : public NetModel_Details_abstract {
public:
    std::string getJsonString() override { return "error string!"; }
};

using NetModel_Parameter_abstract = NetModel_Details_abstract;

class NetModel_Parameter_Login : public NetModel_Parameter_abstract {
public:
    // Starts with uid and cid 0 and empty texts, to be filled by the setters.
    NetModel_Parameter_Login() = default;
    NetModel_Parameter_Login(const std::string& cmd, const std::string& event_name, int uid, int cid,
                             const std::string& imei, const std::string& platform_token);
    // Takes a ready header, such as one from getNetModelHeaderWithString.
    NetModel_Parameter_Login(const NetModel_Header& header, int uid, int cid, const std::string& imei,
                             const std::string& platform_token);

    // The whole request: header and data.
    std::string getJsonString() override;
    virtual int getUid() const { return uid; }
    virtual void setUid(int id) { uid = id; }
    virtual int getCid() const { return cid; }
    virtual void setCid(int type) { cid = type; }
    virtual std::string getImei() const { return imei; }
    virtual void setImei(std::string device) { imei = std::move(device); }
    virtual std::string getPlatform_token() const { return platform_token; }
    virtual void setPlatform_token(std::string token) { platform_token = std::move(token); }

private:
    int uid = 0, cid = 0;
    std::string imei, platform_token;
};
