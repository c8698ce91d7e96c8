function queryRegionInfo(region)
	local entry = map_list[region]
	if entry == nil then return 0, "" end
	return entry.id, entry.name
end

function queryMapInfo(region, number)
	local maps = ValueOr(map_list, region, {}).maps
	local map = maps and maps[number]
	if map == nil then return 0, 0, "", 0, 0, 0 end
	return region, number, map.name, map.color[1], map.color[2], map.color[3]
end

function GetPartyBookingHelp(_) return party_booking_help end
