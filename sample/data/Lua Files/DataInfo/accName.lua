-- The endings of the file names of headgear sprites.
AccessoryNames = {
	[AccessoryId.RIBBON] = "_리본",
	[AccessoryId.STRAW_HAT] = "_밀짚모자",
	[AccessoryId.GLASSES] = "_안경",
	[AccessoryId.CAT_EARS] = "_고양이귀",
	[AccessoryId.WREATH] = "_화관",
	[AccessoryId.WIZARD_HAT] = "_마법사모자",
	[AccessoryId.HELMET] = "_투구",
	[AccessoryId.CROWN] = "_왕관",
}
