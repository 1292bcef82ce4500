#pragma once

// Kinds of equipment. Lists of worn pieces have this order.
enum EN_EQUIP_TYPE : int { EQUIP_NONE = -1, EQUIP_HEAD, EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET, EQUIP_SUIT };

// From starter equipment (grey) up.
enum EN_QUALITY_TYPE : int { QUALITY_GREY, QUALITY_GREEN, QUALITY_BLUE, QUALITY_PURPLE, QUALITY_ORANGE };

// The player's properties that equipment improves.
enum EN_PROPERTY_TYPE : int { PROPERTY_NONE, PROPERTY_HIT, PROPERTY_ENDURANCE, PROPERTY_SPEED };

// Whether the player has had a piece, and has looked at it.
enum EN_EQUIP_ACT_STATE : int { ACT_NEVER_HAD, ACT_NEW, ACT_SEEN };
