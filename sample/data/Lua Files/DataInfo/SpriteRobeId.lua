-- What backs can wear.
RobeId = {
	TRAVEL_PACK = 1,
}
