/*
 * Runs SQL on one SQLite connection and returns results as tables copied into memory. Queries and
 * commands share run(), which compiles a statement or takes it from the cache, binds the
 * arguments, steps to the end and may keep the statement for the next call. SqliteRows needs no
 * connection: its getters find a cell by row and column and convert it to the type asked for. A
 * database must be open before SQL can run; otherwise run() logs an error and fails.
 */
#include "kit/Sqlite.h"

#include <sqlite3.h>

#include <algorithm>

#include "kit/Log.h"
#include "kit/Numbers.h"

namespace {

using Cell = SqliteRows::Cell;

// When this many statements are kept, run() drops them all and starts afresh.
constexpr size_t maxCompiled = 200;

// SQLite numbers parameters from 1, so the index is raised before its first use.
bool bind(sqlite3_stmt* statement, std::initializer_list<Cell> arguments) {
    int index = 0;
    for (const Cell& argument : arguments) {
        ++index;
        int result = SQLITE_OK;
        // A null argument binds nothing. Its parameter is NULL already, since the statement is
        // either new or had its bindings cleared before it was kept.
        if (const auto* integer = std::get_if<int64_t>(&argument))
            result = sqlite3_bind_int64(statement, index, *integer);
        if (const auto* real = std::get_if<double>(&argument)) result = sqlite3_bind_double(statement, index, *real);
        if (const auto* text = std::get_if<std::string>(&argument)) {
            // SQLITE_STATIC makes SQLite use the text in place, without a copy, so the arguments
            // must live until the statement has run and its bindings are cleared.
            result = sqlite3_bind_text64(statement, index, text->data(), text->size(), SQLITE_STATIC, SQLITE_UTF8);
        }
        // An argument without a matching parameter is an error. In a text of several statements,
        // each one must therefore take all arguments that aren't null.
        if (result != SQLITE_OK) return false;
    }
    return true;
}

Cell read(sqlite3_stmt* statement, int column) {
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_NULL: return {};
        case SQLITE_INTEGER: return int64_t(sqlite3_column_int64(statement, column));
        case SQLITE_FLOAT: return sqlite3_column_double(statement, column);
        // Text and blobs are both copied byte by byte, zero bytes included.
        default: {
            const auto* data = static_cast<const char*>(sqlite3_column_blob(statement, column));
            // SQLite returns a null pointer for an empty blob.
            return std::string(data ? data : "", sqlite3_column_bytes(statement, column));
        }
    }
}

}  // namespace

// The v2 form puts off closing until the last statement is finalised, so connection and statements
// may be destroyed in either order.
void Sqlite::Close::operator()(sqlite3* connection) const { sqlite3_close_v2(connection); }
void Sqlite::Finalize::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

// Without the create flag, a missing file is an error instead of a new empty database.
bool Sqlite::open(const std::string& path) { return open(path, SQLITE_OPEN_READWRITE); }
bool Sqlite::openOrCreate(const std::string& path) { return open(path, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE); }

bool Sqlite::open(const std::string& path, int flags) {
    close();
    sqlite3* opened = nullptr;
    int result = sqlite3_open_v2(path.c_str(), &opened, flags, nullptr);
    connection.reset(opened);  // there may be a handle even after a failure
    // Opening reads nothing yet, so it accepts any file.
    const bool isDatabase = sqlite3_exec(opened, "PRAGMA schema_version", nullptr, nullptr, nullptr) != SQLITE_NOTADB;
    // Only a file that isn't a database is refused here. Other failures of the check, such as a
    // lock held by another process, don't matter, and an error from opening itself is kept.
    if (result == SQLITE_OK && !isDatabase) result = SQLITE_NOTADB;
    if (result == SQLITE_OK) return true;
    // The text is made from the code, as the connection may be null and its last message may
    // belong to the check.
    Log::error("can't open the database %s: %s", path.c_str(), sqlite3_errstr(result));
    close();
    return false;
}

// After a failure the rows have no table: they are at their end at once, and the getters return
// their fallbacks.
SqliteRows Sqlite::query(std::string_view sql, Arguments arguments) {
    auto table = std::make_shared<SqliteRows::Table>();
    SqliteRows rows;
    if (run(sql, arguments, table.get())) rows.table = table;
    return rows;
}

int Sqlite::totalChanges() const { return sqlite3_total_changes(connection.get()); }

int Sqlite::scalar(std::string_view sql, Arguments arguments) { return query(sql, arguments).getInt(size_t(0)); }

bool Sqlite::execute(std::string_view sql, Arguments arguments) {
    const int before = connection ? sqlite3_total_changes(connection.get()) : 0;
    const bool done = run(sql, arguments, nullptr);
    // The difference of the totals covers all statements of the text and changes made by triggers,
    // not just the last statement.
    changed = done ? sqlite3_total_changes(connection.get()) - before : 0;
    return done;
}

bool Sqlite::run(std::string_view sql, Arguments arguments, SqliteRows::Table* rows) {
    const auto fail = [&](const char* reason) {
        const char* file = connection ? sqlite3_db_filename(connection.get(), "main") : "";
        Log::error("SQL: %s: %s in \"%.*s\"", file, reason, int(sql.size()), sql.data());
        return false;
    };
    if (!connection) return fail("no open database");

    for (std::string_view rest = sql; !rest.empty();) {
        // The cache key is all the SQL still to run, not just the next statement.
        const std::string text(rest);
        Statement statement;
        // Moved out of the cache, so that a failure below destroys the statement. The empty entry
        // left behind leads to a new compilation next time.
        if (const auto known = compiled.find(text); known != compiled.end()) statement = std::move(known->second);
        // A kept statement covers the whole rest, so nothing is left after it; for a new one,
        // SQLite sets the tail.
        const char* tail = rest.data() + rest.size();
        if (!statement) {
            sqlite3_stmt* fresh = nullptr;
            const int result = sqlite3_prepare_v2(connection.get(), rest.data(), rest.size(), &fresh, &tail);
            if (result != SQLITE_OK) return fail(sqlite3_errmsg(connection.get()));
            statement.reset(fresh);
        }
        rest.remove_prefix(tail - rest.data());
        if (!statement) continue;  // only blanks or a comment
        if (!bind(statement.get(), arguments)) return fail(sqlite3_errmsg(connection.get()));

        const int columns = sqlite3_column_count(statement.get());
        for (int i = 0; rows && i < columns; ++i) rows->columns.emplace_back(sqlite3_column_name(statement.get(), i));
        int step;
        while ((step = sqlite3_step(statement.get())) == SQLITE_ROW) {
            // Cells are stored row after row in one list, which SqliteRows::cell() relies on.
            for (int i = 0; rows && i < columns; ++i) rows->cells.push_back(read(statement.get(), i));
        }
        if (step != SQLITE_DONE) return fail(sqlite3_errmsg(connection.get()));
        // Only now does the key stand for exactly this one statement. For "A; B" the first round
        // has the key "A; B" and leaves " B", so A isn't kept; the second round keeps B under "
        // B".
        if (rest.empty()) {
            // A statement has to be reset before it can run again, and its bindings still point
            // into the caller's arguments, which are about to go.
            sqlite3_reset(statement.get());
            sqlite3_clear_bindings(statement.get());
            if (compiled.size() >= maxCompiled) compiled.clear();  // filled up by SQL with values in its text
            compiled[text] = std::move(statement);
        }
        // A query ends with its first real statement; anything after it in the text isn't run.
        if (rows) return true;
    }
    return true;
}

// With 3 columns and 2 rows there are 6 cells, so row 2 is the end: 2 * 3 >= 6. A table without
// columns is at its end at once.
bool SqliteRows::atEnd() const { return !table || row * table->columns.size() >= table->cells.size(); }

// An unknown column gives the number of columns, an index that cell() answers with null. Without a
// table there is no warning, as run() has already logged the failure.
size_t SqliteRows::index(std::string_view column) const {
    if (!table) return 0;
    const auto found = std::find(table->columns.begin(), table->columns.end(), column);
    if (found == table->columns.end()) Log::warning("SQL: no column %.*s", int(column.size()), column.data());
    return found - table->columns.begin();
}

const Cell& SqliteRows::cell(size_t column) const {
    // Static, because a reference to it is returned.
    static const Cell null;
    return atEnd() || column >= table->columns.size() ? null : table->cells[row * table->columns.size() + column];
}

// The fallback stands in for NULL, a missing row or an unknown column, not for unreadable text:
// "abc" gives 0.
int64_t SqliteRows::getInt64(size_t column, int64_t fallback) const {
    const Cell& value = cell(column);
    if (const auto* integer = std::get_if<int64_t>(&value)) return *integer;
    if (const auto* real = std::get_if<double>(&value)) return numbers::truncateTo<int64_t>(*real);
    if (const auto* text = std::get_if<std::string>(&value)) return numbers::parseInteger(*text);
    return fallback;
}

// Clamps instead of wrapping: 5000000000 gives 2147483647.
int SqliteRows::getInt(size_t column, int fallback) const { return numbers::clampTo<int>(getInt64(column, fallback)); }

double SqliteRows::getDouble(size_t column, double fallback) const {
    const Cell& value = cell(column);
    if (const auto* integer = std::get_if<int64_t>(&value)) return double(*integer);
    if (const auto* real = std::get_if<double>(&value)) return *real;
    if (const auto* text = std::get_if<std::string>(&value)) return numbers::parseReal(*text);
    return fallback;
}

std::string SqliteRows::getText(size_t column, const std::string& fallback) const {
    const Cell& value = cell(column);
    if (const auto* integer = std::get_if<int64_t>(&value)) return std::to_string(*integer);
    // The shortest form, so a real 1.0 becomes "1".
    if (const auto* real = std::get_if<double>(&value)) return numbers::toText(*real);
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    return fallback;
}

// The getters by name search the column list at each call.
int SqliteRows::getInt(std::string_view column, int fallback) const { return getInt(index(column), fallback); }
int64_t SqliteRows::getInt64(std::string_view column, int64_t fallback) const {
    return getInt64(index(column), fallback);
}
double SqliteRows::getDouble(std::string_view column, double fallback) const {
    return getDouble(index(column), fallback);
}
std::string SqliteRows::getText(std::string_view column, const std::string& fallback) const {
    return getText(index(column), fallback);
}
