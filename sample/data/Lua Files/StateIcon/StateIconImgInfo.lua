-- The file names of status icons, by icon group and status. The game has built-in names for all others.
StateIconImages = {[0] = {[StatusId.POISONED] = "effect\\poisoned.tga"}, {}, {}, {}}

function GetEFSTImgFileName(status, group)
	return ValueOr(ValueOr(StateIconImages, group, {}), status, "")
end
