-- The emotions that players can show over their heads, in the order of the emotion list: number, action of the sprite,
-- chat command, other chat commands for the same emotion.
EmotionList = {
	{0, 0, "/!"},
	{1, 1, "/?"},
	{2, 2, "/ho", {"/joy"}},
	{3, 3, "/lv", {"/heart"}},
	{4, 4, "/swt", {"/sweat"}},
	{5, 5, "/ic", {"/aha"}},
	{6, 6, "/an"},
	{7, 7, "/ag", {"/angry"}},
	{8, 8, "/$", {"/money"}},
	{9, 9, "/..."},
}
