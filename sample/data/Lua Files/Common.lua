-- What the other data files share.

-- The entry of a table, or another value where there is none.
function ValueOr(list, key, otherwise)
	local value = list[key]
	if value == nil then return otherwise end
	return value
end
