/*
 * Wraps four server commands that load and save the rows of a tournament: 1001 and 1003 for
 * entrants, 1002 and 1004 for pairings. A load unpacks the reply's container and passes its rows
 * on with a success flag; a save packs rows into the same kind of container and reports the flag
 * alone. Nothing is kept here between calls.
 */
#pragma once

#include "NetSystem/NetModels/Tournament.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Loads and saves the entrants of the current tournament.
class SocketSendMsgUtils_TournamentInfo : public SocketSendMsgUtils_abstract {
public:
    using Rows = std::vector<NetModelSpace::TournamentInfoModel>;

    // The callback may be empty. It also runs after a failure, so the caller must check the flag
    // before using the rows.
    static void sendMsg_getAllTournamentInfo(const std::string& name, Done<Rows> done) {
        const auto onReply = [done](bool succeeded, const NetModelSpace::TournamentInfoModelsContainer& reply) {
            if (done) done(succeeded, reply.tournamentInfoModels);
        };
        ask<NetModelSpace::TournamentInfoModelsContainer>("1001", name, R"({"emptyName":0})", onReply);
    }
    // Sends the given rows as one list; the reply is reduced to its status.
    static void sendMsg_updateTournamentInfo(const std::string& name, const Rows& rows,
                                             std::function<void(bool)> done) {
        NetModelSpace::TournamentInfoModelsContainer entrants;
        entrants.tournamentInfoModels = rows;
        ask<NetModelSpace::FromServerDefaultModel>("1003", name, entrants, onlyStatus(std::move(done)));
    }
};

// Loads and saves the pairings of its knockout stage.
class SocketSendMsgUtils_TournamentTeamInfo : public SocketSendMsgUtils_abstract {
public:
    using Rows = std::vector<NetModelSpace::TournamentTeamInfoModel>;

    // Works like the load of the entrants, including the optional callback.
    static void sendMsg_getAllTournamentTeamInfo(const std::string& name, Done<Rows> done) {
        const auto onReply = [done](bool succeeded, const NetModelSpace::TournamentTeamInfoModelsContainer& reply) {
            if (done) done(succeeded, reply.tournamentTeamInfoModels);
        };
        ask<NetModelSpace::TournamentTeamInfoModelsContainer>("1002", name, R"({"emptyName":0})", onReply);
    }
    static void sendMsg_updateTournamentTeamInfo(const std::string& name, const Rows& rows,
                                                 std::function<void(bool)> done) {
        NetModelSpace::TournamentTeamInfoModelsContainer pairings;
        pairings.tournamentTeamInfoModels = rows;
        ask<NetModelSpace::FromServerDefaultModel>("1004", name, pairings, onlyStatus(std::move(done)));
    }
};
