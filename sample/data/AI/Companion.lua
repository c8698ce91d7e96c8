-- The AI of homunculi and mercenaries. They stay beside their owner, help the owner in fights, defend themselves and
-- follow the owner's orders. The game calls `AI` several times per second.

-- The values of an actor that `GetV` returns
local OWNER, PLACE, MOTION, RANGE, TARGET = 0, 1, 3, 4, 5
-- Values of MOTION
local STANDS, WALKS, DEAD = 0, 1, 3
-- The owner's orders
local MOVE, ATTACK, USE_SKILL, USE_SKILL_AT, STAND_BY = 1, 3, 7, 8, 9

local enemy = 0 -- the actor to attack, or 0
-- isSent: whether the companion is on its way to a cell that the owner has chosen
-- rest: for how many calls of `AI` in a row the companion has stood still on this way
local isSent, rest = false, 0
local waits = false -- whether the companion has arrived on the chosen cell, and waits until the owner walks on
local stays = false -- whether the companion stands by until the owner gives this order again

local function Distance(a, b)
	local ax, ay = GetV(PLACE, a)
	local bx, by = GetV(PLACE, b)
	if ax == -1 or bx == -1 then return 1000 end
	return math.max(math.abs(ax - bx), math.abs(ay - by))
end

local function Obey(id)
	local order = GetMsg(id)
	if order[1] == 0 and enemy == 0 and not isSent then order = GetResMsg(id) end
	if order[1] == MOVE then
		enemy, isSent, rest = 0, true, 0
		Move(id, order[2], order[3])
	elseif order[1] == ATTACK then
		enemy, isSent = order[2], false
	elseif order[1] == USE_SKILL then
		SkillObject(id, order[2], order[3], order[4])
	elseif order[1] == USE_SKILL_AT then
		SkillGround(id, order[2], order[3], order[4], order[5])
	elseif order[1] == STAND_BY then
		enemy, isSent, stays = 0, false, not stays
	end
end

-- The companion counts as arrived when it stands still for a while, because obstacles may keep it from the chosen cell.
local function LookWhetherArrived(id)
	rest = GetV(MOTION, id) == STANDS and rest + 1 or 0
	if rest == 5 then isSent, waits = false, true end
end

local function IsFoe(actor) return IsMonster(actor) == 1 and GetV(MOTION, actor) ~= DEAD end

local function FindEnemy(id, owner)
	local hunted = GetV(TARGET, owner)
	if IsFoe(hunted) then return hunted end
	for _, actor in ipairs(GetActors()) do
		local target = GetV(TARGET, actor)
		if IsFoe(actor) and (target == owner or target == id) then return actor end
	end
	return 0
end

local function Fight(id)
	local range = math.max(GetV(RANGE, id), 1)
	if Distance(id, enemy) > range then
		Move(id, GetV(PLACE, enemy))
	else
		Attack(id, enemy)
	end
end

function AI(id)
	local owner = GetV(OWNER, id)
	Obey(id)
	if GetV(MOTION, owner) == WALKS then waits = false end
	if enemy ~= 0 and (not IsFoe(enemy) or Distance(id, enemy) > 20) then enemy = 0 end
	if enemy == 0 and not isSent then enemy = FindEnemy(id, owner) end
	if enemy ~= 0 then
		Fight(id)
	elseif isSent then
		LookWhetherArrived(id)
	elseif not stays and not waits and Distance(id, owner) > 3 then
		MoveToOwner(id)
	end
end
