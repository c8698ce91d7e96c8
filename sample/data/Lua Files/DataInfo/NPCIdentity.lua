-- The class ids of people and monsters.
NpcId = {
	GUIDE = 46,
	MERCHANT = 47,
	INNKEEPER = 48,
	GUILD_FLAG = 722,
	MEADOW_HARE = 1063,
	MOSS_BEETLE = 1064,
	BROOK_SNAIL = 1065,
	WOODEN_FIGURE = 1287,
}
