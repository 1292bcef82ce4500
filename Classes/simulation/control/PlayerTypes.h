#pragma once

// Small types that all players of a match share, human or not.

// The half of the court that a player has. Times a length, it leads towards the net.
enum StandSide : int { RightSide = -1, LeftSide = 1 };

// The areas around a player in which the shuttle can be struck, as JsonConfig::m_hitRectConfig lists them.
enum HitRectType : int { LowZone, HighZone, DriveZone, LowSmashZone, SmashZone, PerfectZone, NoZone };

enum class RallyState : int { Waiting, InPlay, Landed };

// How well the shuttle was struck.
enum class BallQuality : int {
    Plain,
    Perfect,
    Drive,
    BestPoint  // at the marker that the match shows
};

// Why a stroke went into the net.
enum class HitFault : int { None, Exhausted, SmashNotReturned };

enum class EnduranceState : int { Fresh, Tired, Exhausted };

// Rackets that leave something in the air, by their numbers among the equipment. All others are plain.
enum class RacketLook : int {
    Plain = 0,
    Fish = 11,
    Pan = 12,  // beats an egg
    Racket9900 = 13,
    Lightsaber = 14,
    Violin = 15,
    Unicorn = 16
};

// What a full gauge turns into.
enum class Skill : int {
    None = 0,
    Agility = 1000,  // runs twice as fast
    StrongSmash,
    Endurance,  // hits cost the opponent twice as much
    Multi,      // two decoys follow each hit
    Technic     // hits fly faster
};
