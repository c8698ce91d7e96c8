-- The regions and maps for which players can look for a party. The first entry stands for all regions.
map_list = {
	{id = 0, name = "All"},
	{id = 1, name = "Meadows", maps = {{name = "Sunrise Meadow", color = {0, 0, 0}}, {name = "Lake Shore", color = {0, 0, 0}}}},
	{id = 2, name = "Mountains", maps = {{name = "Old Mine", color = {200, 60, 40}}}},
}
party_booking_help = "Tell others what you look for, and wait for their answer."
