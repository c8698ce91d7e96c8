// Chat bans, given and lifted by operators.
#pragma once

class CGameMode;

// What the entries of the player menu about them do: `kMenuLiftChatBan`, `kMenuImposeChatBan` and
// `kMenuChatBans`. The windows that they open keep to this actor, whatever menu is opened meanwhile.
void OpenChatBanWindow(CGameMode& mode, int menuCode, int actorId);
