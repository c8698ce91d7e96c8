-- What pets wear (the sprite of each item) and their pictures (by class). The sample's pets are shown as they
-- stand on the map.
local accessories = {}
local pictures = {}

function IsPetAccessory(item) return accessories[item] ~= nil end
function GetPetAccActName(accessory) return accessories[accessory] end
function GetPetIllustName(pet) return pictures[pet] end
