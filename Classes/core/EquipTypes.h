#pragma once

// Kinds of equipment, in the order in which all lists of worn pieces have them.
enum EN_EQUIP_TYPE : int { EQUIP_NONE = -1, EQUIP_HEAD, EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET, EQUIP_SUIT };

// Grey is what everybody starts with.
enum EN_QUALITY_TYPE : int { QUALITY_GREY, QUALITY_GREEN, QUALITY_BLUE, QUALITY_PURPLE, QUALITY_ORANGE };

// What equipment makes better.
enum EN_PROPERTY_TYPE : int { PROPERTY_NONE, PROPERTY_HIT, PROPERTY_ENDURANCE, PROPERTY_SPEED };

// Whether the player has looked at what he was given.
enum EN_EQUIP_ACT_STATE : int { ACT_NEVER_HAD, ACT_NEW, ACT_SEEN };
