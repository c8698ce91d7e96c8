-- Whether a robe is drawn over the body: when the back is turned to the player.
function DrawOnTop(_, _, _, action, _)
	local direction = math.mod(action, 8)
	return direction >= 3 and direction <= 5
end
