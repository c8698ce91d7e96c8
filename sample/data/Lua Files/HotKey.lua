-- The game's hot keys, on three pages. The index of an entry (from 0) is the number of the action that the key
-- triggers. An entry consists of a label, the key, and a key that has to be held with it. Keys are virtual-key
-- codes, and 0 means none.
local none, ctrl, alt = 0, 17, 18

local function Key(letter) return string.byte(letter) end

local slots = {}
for bar = 1, 4 do
	for slot = 1, 9 do
		local key = 0
		if bar == 1 then key = 111 + slot end -- F1 to F9
		if bar == 2 then key = Key("0") + slot end
		slots[(bar - 1) * 9 + slot - 1] = {"Bar " .. bar .. ", slot " .. slot, key, none}
	end
end

local windows = {
	[0] = {"Basic information", Key("V"), alt},
	{"Equipment", Key("Q"), alt},
	{"Items", Key("E"), alt},
	{"Skills", Key("S"), alt},
	{"Quests", Key("U"), alt},
	{"Chat room", Key("C"), alt},
	{"Cart", Key("W"), alt},
	{"Status", Key("A"), alt},
	{"Options", Key("O"), alt},
	{"Friends", Key("H"), alt},
	{"Guild", Key("G"), alt},
	{"Emotions", Key("L"), alt},
	{"Party", Key("Z"), alt},
	{"Details", Key("D"), alt},
	{"Chat shortcuts", Key("M"), alt},
	{"Commands", Key("Y"), alt},
	{"Close all windows", Key("X"), alt},
	{"Shortcut bars", 123, none},
	{"Pet", Key("J"), alt},
	{"Size of the chat window", 121, none},
	{"Homunculus", Key("R"), alt},
	{"Mercenary", Key("R"), ctrl},
	{"Memorial dungeon", Key("B"), alt},
	{"Party settings", Key("P"), alt},
	{"Friend settings", Key("I"), alt},
	{"World map", 192, ctrl},
	{"Party booking", 0, none},
	[31] = {"Type a chat line", 0, none},
	[32] = {"Button bar", 0, none},
}

local chat = {}
for i = 0, 9 do
	chat[i] = {"Chat shortcut " .. (i + 1), Key("0") + math.mod(i + 1, 10), alt}
end

local pages = {
	{keys = slots, size = 36},
	{keys = windows, size = 33},
	{keys = chat, size = 10},
}
local userKeys = {{}, {}, {}}

function GetKeyDes(key, held)
	if key == 0 then return "" end
	local text = KeyNames[key]
	if text == nil and key >= 112 and key <= 123 then text = "F" .. (key - 111) end
	if text == nil then text = string.char(key) end
	if held ~= 0 then text = ValueOr(KeyNames, held, "?") .. " + " .. text end
	return text
end

local function Describe(entry)
	if entry == nil then return 0, 0, "", "" end
	return entry[2], entry[3], GetKeyDes(entry[2], entry[3]), entry[1]
end

function GetOriginalHotKeyListSize(page) return pages[page].size end

function GetOriginalHotKeyInfo(page, index) return Describe(pages[page].keys[index]) end

function GetUserHotKeyInfo(page, index) return Describe(userKeys[page][index]) end

function GetHotKey(page, index)
	return Describe(ValueOr(userKeys[page], index, pages[page].keys[index]))
end

function ChangeUserHotKey(page, index, label, key, held)
	userKeys[page][index] = {label, key, held}
end

-- Changes the default key of an action. Each page has room for 100 actions. A key that the player has chosen stays.
function ResetTheHotKey(_, behavior, key, held)
	local entry = pages[math.floor(behavior / 100) + 1].keys[math.mod(behavior, 100)]
	if entry ~= nil then entry[2], entry[3] = key, held end
end

-- Writes the player's keys as a script, which the game runs at its next start.
function SaveUserHotKeys(fileName)
	local file = assert(io.open(fileName, "w"))
	for page, keys in pairs(userKeys) do
		for index, entry in pairs(keys) do
			assert(file:write(string.format("ChangeUserHotKey(%d, %d, %q, %d, %d)\n", page, index, entry[1], entry[2], entry[3])))
		end
	end
	assert(file:close())
end
