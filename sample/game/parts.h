// What the sample game is made of. Each part adds its files.
#pragma once

class GameFiles;

void AddDataFiles(GameFiles& files);  // tables and scripts, from sample/data
void AddCursors(GameFiles& files);
