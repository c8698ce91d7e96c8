RobeNames = {
	[RobeId.TRAVEL_PACK] = "배낭",
}
