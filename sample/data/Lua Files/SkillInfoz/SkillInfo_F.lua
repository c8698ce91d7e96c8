local function Field(skill, field)
	local info = SkillInfoList[skill]
	return info and info[field]
end

function GetSkillIdName(skill) return Field(skill, 1) end
function GetSkillName(skill) return Field(skill, 2) end
function GetLevelUseSpAmount(skill, level) return ValueOr(Field(skill, 4) or {}, level, 0) end
-- Returns a bonus for the range that the server sends, and the part of the bonus that this range already contains.
function GetSkillAttackRange(_, _) return 0, 0 end
function IsLevelUseSkill(skill) return Field(skill, 5) or false end

-- Adds a job's skills to the player's skill tree. List 0 of the tree holds the skills of novices and first jobs.
function InitSkillTreeView(job, _)
	for _, entry in ipairs(SkillTree[job] or {}) do
		local skill = entry[1]
		c_AddSkillList(0, skill, GetSkillIdName(skill), entry[2], Field(skill, 3), 1)
		for _, needed in ipairs(entry[3] or {}) do
			c_AddNeedSkillList(skill, needed[1], needed[2])
		end
	end
end

-- Returns a text with the skills that the player has to learn first.
local function DescribeNeeds(job, skill)
	local text = ""
	while job ~= nil do
		for _, entry in ipairs(SkillTree[job] or {}) do
			for _, needed in ipairs(entry[1] == skill and entry[3] or {}) do
				text = text .. "\n^777777Needs " .. GetSkillName(needed[1]) .. ", level " .. needed[2]
			end
		end
		job = JobParents[job]
	end
	return text
end

-- Returns the description of a skill. If `isNew` is 1, it also lists the skills that have to be learned first.
function GetSkillDescript(job, skill, isNew)
	local lines = SkillDescriptions[skill]
	if lines == nil then return "" end
	local text = "^2f4f8f" .. GetSkillName(skill) .. "^000000"
	for _, line in ipairs(lines) do text = text .. "\n" .. line end
	if isNew == 1 then text = text .. DescribeNeeds(job, skill) end
	return text
end
