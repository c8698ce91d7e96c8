-- Functions that the other scripts use.

-- Returns an entry of a table, or `otherwise` if the table has no such entry.
function ValueOr(list, key, otherwise)
	local value = list[key]
	if value == nil then return otherwise end
	return value
end
