-- Icons that the game does not know by itself, by group and state.
StateIconImages = {[0] = {[StatusId.POISONED] = "effect\\poisoned.tga"}, {}, {}, {}}

function GetEFSTImgFileName(status, group)
	return ValueOr(ValueOr(StateIconImages, group, {}), status, "")
end
