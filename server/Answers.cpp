#include "server/Answers.h"

#include <optional>

namespace server {

namespace {

// In bytes. An answer usually has a few hundred, and all data of a player a few thousand.
constexpr size_t maxAnswer = 1 << 15, shortAnswer = 1 << 10;
constexpr int maxStoredAnswers = 1 << 16;  // of a player; each one counts as at least a short answer
constexpr int maxStoredData = 1 << 18;     // of a player, without the answers

std::optional<Answer> findStored(const Call& call, int id) {
    const SqliteRows row =
        call.world.db.query("SELECT code, data FROM answer WHERE player = ? AND msgId = ?", {call.player, id});
    if (row.atEnd()) return {};
    return Answer{row.getInt("code"), row.getText("data")};
}

void store(const Call& call, int id, const Answer& answer) {
    if (!call.player) return;  // the account has just been deleted
    if (answer.data.size() > maxAnswer) throw Refusal{InvalidRequest};
    call.world.write("INSERT INTO answer VALUES (?, ?, ?, ?)", {call.player, id, answer.code, answer.data});
    call.world.write(
        "DELETE FROM answer WHERE rowid IN (SELECT rowid FROM (SELECT rowid, "
        "sum(max(length(CAST(data AS BLOB)), ?2)) OVER (ORDER BY rowid DESC) AS bytes "
        "FROM answer WHERE player = ?1) WHERE bytes > ?3)",
        {call.player, int(shortAnswer), maxStoredAnswers});
}

Answer run(Call& call, std::optional<int> id) {
    const int player = call.player;
    Answer result;
    try {
        call.world.transaction([&] {
            const int before = call.world.db.totalChanges();
            result = execute(call);
            const bool isReadOnly = call.world.db.totalChanges() == before;
            if (!isReadOnly && call.world.getStoredBytes(call.player) > maxStoredData) throw Refusal{InvalidRequest};
            if (isReadOnly && result.data.size() > shortAnswer) return;  // the request can be repeated
            if (id) store(call, *id, result);
        });
        return result;
    } catch (const Refusal& refusal) {
        call.player = player;
        result = refuse(call, refusal.code);
    }
    if (id) call.world.tryTransaction([&] { store(call, *id, result); });
    return result;
}

}  // namespace

Answer executeInTransaction(Call& call) { return run(call, {}); }

Answer executeOnce(Call& call, int id) {
    if (const auto known = findStored(call, id)) return *known;
    return run(call, id);
}

}  // namespace server
