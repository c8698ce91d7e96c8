function GetStateIconDescript(status, line)
	local entry = ValueOr(ValueOr(StateIconTexts, status, {}), line, {"", 0, 0, 0})
	return entry[1], entry[2], entry[3], entry[4]
end

-- Returns whether a status ends by itself, and the line of its tooltip that shows the time left, or -1.
function GetTimeLimitInfo(status)
	for line, entry in ipairs(ValueOr(StateIconTexts, status, {})) do
		if entry[1] == "%s" then return 1, line end
	end
	return 0, -1
end
