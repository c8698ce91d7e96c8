-- The sprites of the accessories that pets can wear (by item), and the portraits of pets (by class). The sample has
-- neither. Without a portrait, the pet's window shows the sprite of the pet.
local accessories = {}
local pictures = {}

function IsPetAccessory(item) return accessories[item] ~= nil end
function GetPetAccActName(accessory) return accessories[accessory] end
function GetPetIllustName(pet) return pictures[pet] end
