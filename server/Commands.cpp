#include "server/Commands.h"

#include <algorithm>
#include <map>

#include "kit/Log.h"
#include "server/Players.h"

namespace server {

namespace {

constexpr size_t mostElements = 500;  // of a batch; the game sends a dozen

// The data of a call as the struct that its command wants, with every member in its place.
template <class Asked> Asked read(const Call& call) {
    static const auto wanted = Json::parse(ajson::write(Asked())).members();
    for (const auto& [name, value] : wanted) {
        if (call.data[name]) continue;
        Log::warning("%s: \"%s\" is missing", describe(call).c_str(), name.c_str());
        throw Refusal{MemberMissing};
    }
    std::string reason;
    const auto asked = ajson::tryRead<Asked>(call.data.write(), &reason);
    if (asked) return *asked;
    Log::warning("%s: %s", describe(call).c_str(), reason.c_str());
    throw Refusal{Unreadable};
}

std::string text(const std::string& json) { return json; }
template <class Model> std::string text(const Model& model) { return ajson::write(model); }

// Makes one kind of function of all commands.
template <auto run> struct As;
template <class Reply, class Asked, Reply (*run)(Call&, const Asked&)> struct As<run> {
    static std::string command(Call& call) { return text(run(call, read<Asked>(call))); }
};
template <class Reply, Reply (*run)(Call&)> struct As<run> {
    static std::string command(Call& call) { return text(run(call)); }
};

std::string runSeveral(Call& call);

// The game brings its config data itself.
std::string tellDataVersion(Call&) {
    return R"({"bufferStr":"","latestDBVersion":506,"uncompressSize":0,"sql3CmdArray":[]})";
}

const std::map<std::string, std::string (*)(Call&), std::less<>> commands = {
    {"16", As<tellTime>::command},          {"201", As<logIn>::command},
    {"203", As<setProfile>::command},       {"204", As<getProfile>::command},
    {"205", As<deleteAccount>::command},    {"206", As<addToBalance>::command},
    {"301", As<openChestById>::command},    {"302", As<openChest>::command},
    {"303", As<insertChest>::command},      {"304", As<startUnlocking>::command},
    {"305", As<buySlot>::command},          {"306", As<listChests>::command},
    {"307", As<speedUp>::command},          {"401", As<keepValues>::command},
    {"402", As<getValues>::command},        {"403", As<getValues>::command},
    {"404", As<getValues>::command},        {"405", As<getValues>::command},
    {"406", As<getValues>::command},        {"407", As<addToValues>::command},
    {"408", As<countMatch>::command},       {"711", As<listOldTable>::command},
    {"712", As<keepOldRows>::command},      {"713", As<keepOldRows>::command},
    {"714", As<keepOldRows>::command},      {"720", As<listOldTables>::command},
    {"750", As<listEquips>::command},       {"751", As<changeEquips>::command},
    {"800", As<runSeveral>::command},       {"1001", As<listEntrants>::command},
    {"1002", As<listPairings>::command},    {"1003", As<keepEntrants>::command},
    {"1004", As<keepPairings>::command},    {"1103", As<countAccounts>::command},
    {"1201", As<tellDataVersion>::command}, {"1202", As<describeComputer>::command},
    {"1203", As<findStrategy>::command},    {"1601", As<listLevels>::command},
    {"1602", As<keepLevels>::command},      {"2000", As<operateFriends>::command},
    {"2010", As<listFriends>::command},     {"2020", As<listRanks>::command},
    {"2022", As<takeSummary>::command},
};

Answer run(Call& call) {
    const auto found = commands.find(call.command);
    if (found == commands.end()) {
        Log::warning("%s: there is no such command", describe(call).c_str());
        throw Refusal{Unreadable};
    }
    const bool isForAll = call.command == "201" || call.command == "16";
    if (!call.player && !isForAll) throw Refusal{NotLoggedIn};
    if (const auto refusal = call.world.refusals.extract(call.command)) throw Refusal{refusal.mapped()};
    return {Done, found->second(call)};
}

// One of several in a message. Whoever wants to be somebody else asks for nothing but that.
Answer runPart(Call& part, const Call& whole) {
    if (whole.takesTooLong() || part.command == "201" || part.command == "800") throw Refusal{Unreadable};
    return run(part);
}

// Commands by their numbers, in the order of these as texts.
std::string runSeveral(Call& call) {
    auto members = call.data.members();
    if (members.size() > mostElements) throw Refusal{Unreadable};
    std::sort(members.begin(), members.end(),
              [](const auto& one, const auto& other) { return one.first < other.first; });
    JsonWriter json;
    json.startObject();
    for (const auto& [command, data] : members) {
        Call part{call.world, call.player, command, call.name, data, members.size() == 1};
        json.key(command).raw(runPart(part, call).data);
        call.player = part.player;
    }
    return json.endObject().result();
}

// A match is settled in one batch, which must not fail because there is no room for its chest.
Answer runElement(Call& call, const Call& batch) {
    try {
        return runPart(call, batch);
    } catch (const Refusal& refusal) {
        if (call.command != "303" || refusal.code != NoFreeSlot) throw;
        return {refusal.code};
    }
}

void writeElement(JsonWriter& json, const Json& header, const Answer& answer) {
    json.startObject().key("header").startObject();
    json.key("cmd").text(header["cmd"].toText()).key("event_name").text(header["event_name"].toText()).endObject();
    json.key("code").whole(answer.code).key("data").raw(answer.data).endObject();
}

Answer runBatch(Call& batch) {
    if (!batch.player) throw Refusal{NotLoggedIn};  // its checksum was not looked at
    const std::vector<Json> elements = batch.data.elements();
    if (!batch.data.isArray() || elements.size() > mostElements) throw Refusal{Unreadable};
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

std::string describe(const Call& call) {
    return "player " + std::to_string(call.player) + ", command " + firstLetters(call.command, 20);
}

Answer execute(Call& call) { return call.command == "801" ? runBatch(call) : run(call); }

// Every element of a batch gets its answer, or its caller would ask for ever.
Answer refuse(const Call& call, int code) {
    if (call.command != "801") return {code};
    JsonWriter json;
    std::vector<Json> elements = call.data.elements();
    elements.resize(std::min(elements.size(), mostElements));
    json.startArray();
    for (const Json& element : elements) writeElement(json, element["header"], {code});
    return {code, json.endArray().result()};
}

}  // namespace server
