-- The default positions and sizes of some windows, for a screen of 1024 x 768: x, y, width, height.
local windows = {
	[156] = {292, 150, 440, 430}, -- hot keys
	[159] = {900, 0, 77, 34},     -- quick slots
	[181] = {287, 190, 450, 380}, -- shop search
	[182] = {0, 134, 220, 34},    -- button bar
}

function GetWindowInfo(id)
	local place = ValueOr(windows, id, {0, 0, 0, 0})
	return place[1], place[2], place[3], place[4]
end
