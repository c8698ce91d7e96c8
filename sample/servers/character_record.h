// Writes a character as the character server sends it. The client reads it in `client/login_responses.cpp`.
#pragma once

#include "core/text_utils.h"
#include "shell/character_info.h"
#include "shell/packet_writer.h"

// The Skips fill bytes of the record that get no value here, so they keep later fields at their
// places: hp begins at byte 42 (4 + 4 + 34) and job at 56. The character list holds these records
// back to back, so a changed width shifts every field behind it.
inline PacketWriter& WriteCharacter(PacketWriter& packet, const CHARACTER_INFO& character) {
    packet.U32(character.characterId).U32(character.baseExp).Skip(34);
    packet.U32(character.hp).U32(character.maxHp).U16(character.sp).U16(character.maxSp).Skip(2);
    packet.U16(character.job).U16(character.head).Skip(2).U16(character.baseLevel).Skip(2);
    packet.U16(character.lowerHeadGear).Skip(2).U16(character.upperHeadGear).U16(character.middleHeadGear);
    packet.U16(character.headPalette).U16(character.bodyPalette);
    packet.FixedText(FieldText(character.name), sizeof character.name);
    packet.Bytes(character.stats).U8(character.slot).Skip(1).U16(character.renameFlag);
    packet.FixedText(FieldText(character.map), sizeof character.map);
    return packet.U32(character.deleteTime).U32(character.robe);
}
