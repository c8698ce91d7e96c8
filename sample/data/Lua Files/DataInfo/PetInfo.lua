-- What pets wear, and their pictures.
local accessories = {
	[10001] = "몬스터\\meadow_hare_리본.act",
}
local pictures = {
	[NpcId.MEADOW_HARE] = "유저인터페이스\\illust\\pet_meadow_hare.bmp",
}

function IsPetAccessory(item) return accessories[item] ~= nil end
function GetPetAccActName(accessory) return accessories[accessory] end
function GetPetIllustName(pet) return pictures[pet] end
