-- The job that each job comes from.
JobParents = {[1] = 0, [2] = 0, [3] = 0, [4] = 0, [5] = 0, [6] = 0}

-- The line of the player's job, the job itself first. A 0 ends it where there is no novice.
JobInheritTable = {}

-- Jobs that show the skills of another one.
JOB_INHERIT_LIST2 = {}

-- Gives the length of the line.
function GetInheritJob(job)
	JobInheritTable = {}
	local length = 0
	while job ~= nil do
		length = length + 1
		JobInheritTable[length] = job
		job = JobParents[job]
	end
	JobInheritTable[length + 1] = 0
	return length
end
