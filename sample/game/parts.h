// What the sample game is made of. Each part adds its files; all of them work at the same time.
#pragma once

class GameFiles;

void AddDataFiles(GameFiles& files);  // tables and scripts, from sample/data
void AddFonts(GameFiles& files);
void AddCursors(GameFiles& files);
void AddShadowsAndDigits(GameFiles& files);  // shadows and figures
void AddMapMarks(GameFiles& files);          // on the minimap
void AddButtons(GameFiles& files);
void AddFrames(GameFiles& files);   // what frames of windows are put together from
void AddWindows(GameFiles& files);  // the pictures of whole windows
void AddCharacterWindows(GameFiles& files);
void AddChatWindows(GameFiles& files);
void AddPartyWindows(GameFiles& files);
void AddGuildWindows(GameFiles& files);
void AddItemWindows(GameFiles& files);
void AddSheetWindows(GameFiles& files);  // of the character sheet
void AddTabs(GameFiles& files);
void AddTradeWindows(GameFiles& files);
void AddPostWindows(GameFiles& files);  // mail and auctions
void AddTalkWindows(GameFiles& files);  // of people who talk, quests and books
void AddItems(GameFiles& files);
void AddSkillIcons(GameFiles& files);
void AddWorldMap(GameFiles& files);
void AddWallpapers(GameFiles& files);
void AddBodies(GameFiles& files);
void AddHeads(GameFiles& files);
void AddHeadgear(GameFiles& files);
void AddMonsters(GameFiles& files);
void AddSpells(GameFiles& files);  // what skills look like, and leave on the ground
void AddEffectPictures(GameFiles& files);
void AddEffectItems(GameFiles& files);  // things that fly about in effects
void AddNpcs(GameFiles& files);         // who stands on the maps and talks
void AddHeldItems(GameFiles& files);
void AddMercenaries(GameFiles& files);
void AddRobes(GameFiles& files);
void AddOverhead(GameFiles& files);  // emotions and other marks, carts, falcons
void AddModels(GameFiles& files);
void AddMeadow(GameFiles& files);
void AddRoom(GameFiles& files);
void AddSounds(GameFiles& files);
void AddSpellSounds(GameFiles& files);
void AddMusic(GameFiles& files);
