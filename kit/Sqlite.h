#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

// Result of a query, with a cursor that starts at the first row. All rows are in memory, so it stays valid when other
// statements run or the database is closed. Copies have their own cursor.
class SqliteRows {
public:
    using Cell = std::variant<std::monostate, int64_t, double, std::string>;

    bool atEnd() const;
    void next() { ++row; }

    // By the column's name or index. `fallback` is returned for NULL and for a missing column.
    int getInt(std::string_view column, int fallback = 0) const;
    int getInt(size_t column, int fallback = 0) const;
    int64_t getInt64(std::string_view column, int64_t fallback = 0) const;
    int64_t getInt64(size_t column, int64_t fallback = 0) const;
    double getDouble(std::string_view column, double fallback = 0) const;
    double getDouble(size_t column, double fallback = 0) const;
    std::string getText(std::string_view column, const std::string& fallback = "") const;
    std::string getText(size_t column, const std::string& fallback = "") const;

private:
    friend class Sqlite;
    struct Table {
        std::vector<std::string> columns;
        std::vector<Cell> cells;
    };
    size_t index(std::string_view column) const;
    const Cell& cell(size_t column) const;

    std::shared_ptr<const Table> table;
    size_t row = 0;
};

// A connection to an SQLite database. Nothing throws: a statement that fails is logged and gives no rows, or 0.
//
//     SqliteRows rows = database.query("SELECT name FROM friend WHERE player = ?", {id});
//     for (; !rows.atEnd(); rows.next()) names.push_back(rows.getText("name"));
class Sqlite {
public:
    // Values for the question marks of a statement, in their order.
    using Arguments = std::initializer_list<SqliteRows::Cell>;

    // open() needs an existing file. False, with an error in the log, on failure.
    bool open(const std::string& path);
    bool openOrCreate(const std::string& path);
    void close() { compiled.clear(), connection.reset(); }
    bool isOpen() const { return connection != nullptr; }

    SqliteRows query(std::string_view sql, Arguments arguments = {});
    // The first column of the first row.
    int scalar(std::string_view sql, Arguments arguments = {});
    // Runs one or more statements, up to the first that fails; then it returns false.
    bool execute(std::string_view sql, Arguments arguments = {});
    // Rows changed by the last execute().
    int changes() const { return changed; }
    // Rows changed through this connection; an equal number means no change in between.
    int totalChanges() const;

private:
    struct Close {
        void operator()(sqlite3* connection) const;
    };
    bool open(const std::string& path, int flags);
    bool run(std::string_view sql, Arguments arguments, SqliteRows::Table* rows);

    struct Finalize {
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Finalize>;

    std::unique_ptr<sqlite3, Close> connection;
    // Cache of prepared statements by SQL text: compiling one takes longer than running it.
    std::map<std::string, Statement> compiled;
    int changed = 0;
};
