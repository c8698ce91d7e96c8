-- The names of the sprites or 3D models of NPCs and monsters.
JobNames = {
	[NpcId.GUIDE] = "GUIDE",
	[NpcId.MERCHANT] = "MERCHANT",
	[NpcId.INNKEEPER] = "INNKEEPER",
	[NpcId.SMITH] = "SMITH",
	[NpcId.POSTMAN] = "POSTMAN",
	[NpcId.KEEPER] = "KEEPER",
	[NpcId.GUILD_FLAG] = "guildflag90_1.gr2",
	[NpcId.MEADOW_HARE] = "MEADOW_HARE",
	[NpcId.MOSS_BEETLE] = "MOSS_BEETLE",
	[NpcId.BROOK_SNAIL] = "BROOK_SNAIL",
	[NpcId.WOODEN_FIGURE] = "figure_9.gr2",
}
