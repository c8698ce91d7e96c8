-- The class ids of people and monsters.
NpcId = {
	GUIDE = 46,
	MERCHANT = 47,
	MEADOW_HARE = 1063,
	MOSS_BEETLE = 1064,
}
