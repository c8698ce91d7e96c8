-- The ids of the sprites for things that characters carry on their backs.
RobeId = {
	TRAVEL_PACK = 1,
}
