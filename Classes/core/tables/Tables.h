#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/tables/Records.h"
#include "kit/Log.h"

namespace cfg {

// The rows of one config table, by key and in the order of the file.
template <class Row> class Table {
public:
    explicit Table(const char* fileName) : fileName(fileName) {}

    // Stops at the first damaged row and keeps those before it.
    bool load(ByteBuf& buf);

    // Null if there is no such row.
    std::shared_ptr<Row> find(int key) const {
        const auto row = byKey.find(key);
        return row == byKey.end() ? nullptr : row->second;
    }
    // For rows that must exist: a missing one is an error in the log and reads as zeros.
    const Row& get(int key) const;
    const std::vector<std::shared_ptr<Row>>& rows() const { return inOrder; }

    const char* const fileName;

private:
    std::vector<std::shared_ptr<Row>> inOrder;
    std::unordered_map<int, std::shared_ptr<Row>> byKey;
};

using TbCup2022Item = Table<Cup2022Item>;
using TbCup2022Oppo = Table<Cup2022Oppo>;
using TbCup2022Config = Table<Cup2022Config>;
using TbSkill2022Item = Table<Skill2022Item>;
using TbLevelPass2022Config = Table<LevelPass2022Config>;
using TbMaxGift2023Config = Table<MaxGift2023Config>;
using TbLuckTurntable2023 = Table<LuckTurntable2023>;
using TbRacketTurntable2023 = Table<RacketTurntable2023>;
using TbShopPkScore2023 = Table<ShopPkScore2023>;

// The binary config tables: seasons, events, offline rewards, turntables and the friends' shop.
class Tables {
public:
    // The packaged tables, loaded on first use.
    static const Tables& In();

    // Loads a file into the buffer. Its name has no folder and no extension.
    using Loader = std::function<bool(ByteBuf& buf, const std::string& fileName)>;

    // Stops at the first missing or damaged file and logs it: that table and all after it stay incomplete.
    bool load(const Loader& loader);

    // All zeros if it could not be loaded.
    const CommConfig& common() const;

    TbCup2022Item cup2022Items{"tbcup2022item"};
    TbCup2022Oppo cup2022Oppos{"tbcup2022oppo"};
    TbCup2022Config cup2022Config{"tbcup2022config"};
    TbSkill2022Item skill2022Items{"tbskill2022item"};
    TbLevelPass2022Config levelPass2022Config{"tblevelpass2022config"};
    TbMaxGift2023Config maxGift2023Config{"tbmaxgift2023config"};
    std::shared_ptr<CommConfig> commConfig;
    TbLuckTurntable2023 luckTurntable2023{"tbluckturntable2023"};
    TbRacketTurntable2023 racketTurntable2023{"tbracketturntable2023"};
    TbShopPkScore2023 shopPkScore2023{"tbshoppkscore2023"};
};

template <class Row> bool Table<Row>::load(ByteBuf& buf) {
    int count = 0;
    if (!buf.read(count)) return false;
    for (int i = 0; i < count; ++i) {
        std::shared_ptr<Row> row;
        if (!buf.read(row)) return false;
        inOrder.push_back(row);
        byKey[row->id] = row;
    }
    return true;
}

template <class Row> const Row& Table<Row>::get(int key) const {
    static const Row missing;
    const auto row = byKey.find(key);
    if (row != byKey.end()) return *row->second;
    Log::error("%s has no row %d", fileName, key);
    return missing;
}

}  // namespace cfg
