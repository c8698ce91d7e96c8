-- The ids of headgear sprites.
AccessoryId = {
	RIBBON = 1,
	STRAW_HAT = 2,
	GLASSES = 3,
	CAT_EARS = 4,
	WREATH = 5,
	WIZARD_HAT = 6,
	HELMET = 7,
	CROWN = 8,
}
