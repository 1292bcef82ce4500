#pragma once

// Kinds of equipment, in the order in which all lists of worn pieces have them.
enum EN_EQUIP_TYPE : int { EQUIP_NONE = -1, EQUIP_HEAD, EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET, EQUIP_SUIT };

// What equipment makes better.
enum EN_PROPERTY_TYPE : int { PROPERTY_NONE, PROPERTY_HIT, PROPERTY_ENDURANCE, PROPERTY_SPEED };
