// Checks the name that the player has typed for a new or renamed character.
#pragma once

class UIEditCtrl;

enum class NameCheck {
    kGood,
    kRefused,   // The player was told the reason.
    kTooLong,   // The player was told so, and the text box was cleared.
    kReserved,  // The player is told nothing, so that nobody learns which names are reserved.
};

// Set `isAsciiOnly` if the edition allows only ASCII characters.
NameCheck CheckCharacterName(UIEditCtrl& entry, bool isAsciiOnly = false);
