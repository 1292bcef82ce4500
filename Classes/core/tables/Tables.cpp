/*
 * Fills the config tables from binary files and links their rows. load() fetches the files one
 * after another into a single shared buffer and parses each before the next replaces it. In() does
 * this once for the packaged files, and common() supplies a row of zeros when its own is absent.
 */
#include "core/tables/Tables.h"

#include "kit/Files.h"

namespace cfg {

// Shares the skill's row with its table; skill becomes null if skillId has none.
void Cup2022Item::resolve(const Tables& tables) { skill = tables.skill2022Items.find(skillId); }

const Tables& Tables::In() {
    static const Tables packaged = [] {
        Tables tables;
        tables.load([](ByteBuf& buf, const std::string& name) {
            return buf.loadFromFile(Files::read("GenerateDatas/" + name + ".bytes"));
        });
        return tables;
    }();
    return packaged;
}

bool Tables::load(const Loader& loader) {
    ByteBuf buf;
    const auto read = [&](const char* fileName, const auto& rows) {
        if (loader(buf, fileName) && rows()) return true;
        Log::error("config table %s is missing or damaged", fileName);
        return false;
    };
    const auto table = [&](auto& table) { return read(table.fileName, [&] { return table.load(buf); }); };
    const auto common = [&] {
        // This file starts with a row count like the others, but must hold exactly one row, which
        // has no id.
        int count = 0;
        return buf.read(count) && count == 1 && buf.read(commConfig);
    };

    // && stops at the first failure, so later files are not even requested.
    const bool complete = table(cup2022Items) && table(cup2022Oppos) && table(cup2022Config) && table(skill2022Items) &&
                          table(levelPass2022Config) && table(maxGift2023Config) && read("tbcommconfig", common) &&
                          table(luckTurntable2023) && table(racketTurntable2023) && table(shopPkScore2023);
    if (!complete) return false;

    // Must wait until here: the skills are loaded after the chapters that refer to them.
    for (const auto& chapter : cup2022Items.rows()) chapter->resolve(*this);
    return true;
}

const CommConfig& Tables::common() const {
    static const CommConfig missing;
    if (commConfig) return *commConfig;
    Log::error("the common config row was not loaded");
    return missing;
}

}  // namespace cfg
