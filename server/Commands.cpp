#include "server/Commands.h"

#include <algorithm>
#include <map>

#include "kit/Log.h"
#include "server/Players.h"

namespace server {

namespace {

// Commands in one message. The game sends about a dozen. Only batches longer than usual have a time limit, so that slow
// machines can execute all others.
constexpr size_t maxElements = 500, usualElements = 50;

using Commands = std::map<std::string, std::function<std::string(Call&)>, std::less<>>;
Commands& commands() {
    static Commands all;
    return all;
}

Answer run(Call& call) {
    const auto found = commands().find(call.command);
    if (found == commands().end()) {
        Log::warning("%s: unknown command", describe(call).c_str());
        throw Refusal{InvalidRequest};
    }
    const bool needsNoLogin = call.command == command::login || call.command == command::serverTime;
    if (!call.player && !needsNoLogin) throw Refusal{NotLoggedIn};
    if (const auto refusal = call.world.forcedRefusals.extract(call.command)) throw Refusal{refusal.mapped()};
    return {Done, found->second(call)};
}

// Executes one of several commands in a message. A login has to be sent alone.
Answer runNested(Call& call, const Call& message) {
    const bool isTooExpensive = message.data.size() > usualElements && message.takesTooLong();
    if (isTooExpensive || call.command == command::login || call.command == command::mixed)
        throw Refusal{InvalidRequest};
    return run(call);
}

// The members' names are command numbers. The commands are executed in the alphabetical order of these names.
std::string runMixed(Call& call) {
    auto members = call.data.members();
    if (members.size() > maxElements) throw Refusal{InvalidRequest};
    std::sort(members.begin(), members.end(),
              [](const auto& one, const auto& other) { return one.first < other.first; });
    JsonWriter json;
    json.startObject();
    for (const auto& [command, data] : members) {
        Call element{call.world, call.player, command, call.name, data, members.size() == 1};
        json.key(command).raw(runNested(element, call).data);
        call.player = element.player;
    }
    return json.endObject().result();
}
const Command mixed(command::mixed, runMixed);

// The game's package contains its config data: there is never a newer version.
std::string getDataVersion(Call&) {
    return R"({"bufferStr":"","latestDBVersion":506,"uncompressSize":0,"sql3CmdArray":[]})";
}
const Command dataVersion("1201", getDataVersion);

// A match is settled in one batch, which must not fail because there is no free slot for its chest.
Answer runElement(Call& call, const Call& batch) {
    try {
        return runNested(call, batch);
    } catch (const Refusal& refusal) {
        if (call.command != command::insertChest || refusal.code != NoFreeSlot) throw;
        return {refusal.code};
    }
}

void writeElement(JsonWriter& json, const Json& header, const Answer& answer) {
    json.startObject().key("header").startObject();
    json.key("cmd").text(header["cmd"].toText()).key("event_name").text(header["event_name"].toText()).endObject();
    json.key("code").integer(answer.code).key("data").raw(answer.data).endObject();
}

Answer runBatch(Call& batch) {
    if (!batch.player) throw Refusal{NotLoggedIn};  // its checksum wasn't verified
    const std::vector<Json> elements = batch.data.elements();
    if (!batch.data.isArray() || elements.size() > maxElements) throw Refusal{InvalidRequest};
    JsonWriter json;
    json.startArray();
    for (const Json& element : elements) {
        const Json header = element["header"];
        Call call{batch.world,     batch.player,        header["cmd"].toText(), header["event_name"].toText(),
                  element["data"], elements.size() == 1};
        writeElement(json, header, runElement(call, batch));
        batch.player = call.player;
    }
    return {Done, json.endArray().result()};
}

}  // namespace

Command::Command(const char* number, std::function<std::string(Call&)> run) {
    const bool isNew = commands().try_emplace(number, std::move(run)).second;
    if (!isNew) Log::error("two commands are registered with the number %s", number);
}

// Every member of the model has to be present.
void Command::parse(const Call& call, const ajson::Destination& request) {
    for (const auto& [name, value] : Json::parse(ajson::write(request.value, *request.type)).members()) {
        if (call.data[name]) continue;
        Log::warning("%s: \"%s\" is missing", describe(call).c_str(), name.c_str());
        throw Refusal{MemberMissing};
    }
    std::string reason;
    if (ajson::tryRead(call.data.write(), request, &reason)) return;
    Log::warning("%s: %s", describe(call).c_str(), reason.c_str());
    throw Refusal{InvalidRequest};
}

std::string describe(const Call& call) {
    return "player " + std::to_string(call.player) + ", command " + sanitiseText(call.command, 20);
}

Answer execute(Call& call) { return call.command == command::batch ? runBatch(call) : run(call); }

// In a batch, each element is answered with the code, as its callback in the game gets only its own answer.
Answer refuse(const Call& call, int code) {
    if (call.command != command::batch) return {code};
    JsonWriter json;
    std::vector<Json> elements = call.data.elements();
    elements.resize(std::min(elements.size(), maxElements));
    json.startArray();
    for (const Json& element : elements) writeElement(json, element["header"], {code});
    return {code, json.endArray().result()};
}

}  // namespace server
