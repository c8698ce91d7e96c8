-- The sprites of people and monsters.
JobNames = {
	[NpcId.GUIDE] = "GUIDE",
	[NpcId.MERCHANT] = "MERCHANT",
	[NpcId.MEADOW_HARE] = "MEADOW_HARE",
	[NpcId.MOSS_BEETLE] = "MOSS_BEETLE",
}
