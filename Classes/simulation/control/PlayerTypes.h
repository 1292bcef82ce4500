#pragma once

// Small types that all players of a match share, human or not.

// The player's half of the court. The value is also the sign of x on the way to the net.
enum StandSide : int { RightSide = -1, LeftSide = 1 };

// The areas around a player in which the shuttle can be struck, as JsonConfig::m_hitRectConfig lists them.
enum HitRectType : int { LowZone, HighZone, DriveZone, LowSmashZone, SmashZone, PerfectZone, NoZone };

enum class RallyState : int { Waiting, InPlay, Landed };

// How well the shuttle was struck.
enum class BallQuality : int {
    Plain,
    Perfect,
    Drive,
    BestPoint  // at the marker that a drive leaves
};

// Why a stroke went into the net.
enum class HitFault : int { None, Exhausted, SmashNotReturned };

enum class EnduranceState : int { Fresh, Tired, Exhausted };

// Rackets with effects of their own, by equipment id. All others are plain.
enum class RacketLook : int {
    Plain = 0,
    Fish = 11,
    Pan = 12,  // shows the shuttle as an egg
    Racket9900 = 13,
    Lightsaber = 14,
    Violin = 15,
    Unicorn = 16
};

// Temporary powers that a full gauge triggers.
enum class Skill : int {
    None = 0,
    Agility = 1000,  // runs twice as fast
    StrongSmash,
    Endurance,  // hits cost the opponent twice as much
    Multi,      // two decoys follow each hit
    Technic     // hits fly faster
};
