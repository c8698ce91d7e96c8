// The parts of which the sample game is built. Each function adds the files of its part. All functions run at
// the same time, on different threads.
#pragma once

class GameFiles;

void AddDataFiles(GameFiles& files);  // The tables and scripts of `sample/data`.
void AddFonts(GameFiles& files);
void AddCursors(GameFiles& files);
void AddShadowsAndDigits(GameFiles& files);  // Also adds the marker of the cell under the mouse.
void AddMapMarks(GameFiles& files);          // The marks on the minimap.
void AddButtons(GameFiles& files);
void AddFrames(GameFiles& files);   // The pieces of window frames.
void AddWindows(GameFiles& files);  // The images of whole windows.
void AddCharacterWindows(GameFiles& files);
void AddChatWindows(GameFiles& files);
void AddPartyWindows(GameFiles& files);
void AddGuildWindows(GameFiles& files);
void AddItemWindows(GameFiles& files);
void AddSheetWindows(GameFiles& files);
void AddTabs(GameFiles& files);
void AddTradeWindows(GameFiles& files);
void AddMailAndAuctionWindows(GameFiles& files);
// Also adds the portrait of the innkeeper and the slot machines.
void AddQuestAndBookWindows(GameFiles& files);
void AddItems(GameFiles& files);
void AddSkillIcons(GameFiles& files);
void AddWorldMap(GameFiles& files);
void AddWallpapers(GameFiles& files);
void AddBodies(GameFiles& files);
void AddHeads(GameFiles& files);
void AddHeadgear(GameFiles& files);
void AddMonsters(GameFiles& files);
void AddSpells(GameFiles& files);  // The animations of skills, and what skills leave on the ground.
void AddEffectPictures(GameFiles& files);
void AddEffectItems(GameFiles& files);  // Items that fly about in effects.
void AddNpcs(GameFiles& files);
void AddHeldItems(GameFiles& files);
void AddMercenaries(GameFiles& files);
void AddRobes(GameFiles& files);
void AddOverhead(GameFiles& files);  // Emotions and other marks above people, carts and falcons.
void AddModels(GameFiles& files);
void AddMeadow(GameFiles& files);
void AddRoom(GameFiles& files);
void AddSounds(GameFiles& files);
void AddSpellSounds(GameFiles& files);
void AddMusic(GameFiles& files);
