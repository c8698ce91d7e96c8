local function Field(skill, field)
	local info = SkillInfoList[skill]
	return info and info[field]
end

function GetSkillIdName(skill) return Field(skill, 1) end
function GetSkillName(skill) return Field(skill, 2) end
function GetLevelUseSpAmount(skill, level) return ValueOr(Field(skill, 4) or {}, level, 0) end
function IsLevelUseSkill(skill) return Field(skill, 5) or false end

-- Adds a job's skills to the player's tree. The first list holds those of novices and first jobs.
function InitSkillTreeView(job, _)
	for _, entry in ipairs(SkillTree[job] or {}) do
		local skill = entry[1]
		c_AddSkillList(0, skill, GetSkillIdName(skill), entry[2], Field(skill, 3), 1)
		for _, needed in ipairs(entry[3] or {}) do
			c_AddNeedSkillList(skill, needed[1], needed[2])
		end
	end
end
