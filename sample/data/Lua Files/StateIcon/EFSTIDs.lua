StatusId = {
	BLESSED = 10,
	SWIFT = 12,
	OVERWEIGHT = 35,
}
