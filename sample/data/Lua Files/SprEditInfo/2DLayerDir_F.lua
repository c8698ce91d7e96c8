-- Returns whether a robe is drawn over the body, which is the case when the character is seen from behind.
function DrawOnTop(_, _, _, action, _)
	local direction = math.mod(action, 8)
	return direction >= 3 and direction <= 5
end
