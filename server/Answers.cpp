#include "server/Answers.h"

#include <optional>

namespace server {

namespace {

// Limits per player, in bytes. Usual answers have a few hundred, and the data of a player some thousand.
constexpr size_t longestAnswer = 1 << 15, shortAnswer = 1 << 10;
constexpr int newestAnswers = 1 << 16;
constexpr int mostKept = 1 << 18;

std::optional<Answer> find(const Call& call, int id) {
    const SqliteRows row =
        call.world.db.query("SELECT code, data FROM answer WHERE player = ? AND msgId = ?", {call.player, id});
    if (row.atEnd()) return {};
    return Answer{row.getInt("code"), row.getText("data")};
}

void keep(const Call& call, int id, const Answer& answer) {
    if (!call.player) return;  // the account has just been deleted
    if (answer.data.size() > longestAnswer) throw Refusal{Unreadable};
    call.world.write("INSERT INTO answer VALUES (?, ?, ?, ?)", {call.player, id, answer.code, answer.data});
    call.world.write(
        "DELETE FROM answer WHERE rowid IN (SELECT rowid FROM (SELECT rowid, "
        "sum(max(length(CAST(data AS BLOB)), ?2)) OVER (ORDER BY rowid DESC) AS bytes "
        "FROM answer WHERE player = ?1) WHERE bytes > ?3)",
        {call.player, int(shortAnswer), newestAnswers});
}

Answer answer(Call& call, std::optional<int> id) {
    const int player = call.player;
    Answer done;
    try {
        call.world.transaction([&] {
            const int before = call.world.db.totalChanges();
            done = execute(call);
            const bool isReading = call.world.db.totalChanges() == before;
            if (!isReading && call.world.bytesOf(call.player) > mostKept) throw Refusal{Unreadable};
            if (isReading && done.data.size() > shortAnswer) return;  // the request can be repeated
            if (id) keep(call, *id, done);
        });
        return done;
    } catch (const Refusal& refusal) {
        call.player = player;
        done = refuse(call, refusal.code);
    }
    if (id) call.world.tryTransaction([&] { keep(call, *id, done); });
    return done;
}

}  // namespace

Answer answerNow(Call& call) { return answer(call, {}); }

Answer answerOnce(Call& call, int id) {
    if (const auto known = find(call, id)) return *known;
    return answer(call, id);
}

}  // namespace server
