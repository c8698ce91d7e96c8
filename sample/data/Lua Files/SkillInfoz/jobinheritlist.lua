-- The previous job of each job. 0 is the novice.
JobParents = {[1] = 0, [2] = 0, [3] = 0, [4] = 0, [5] = 0, [6] = 0}

-- The player's job, followed by all previous jobs. The last entry is always 0.
JobInheritTable = {}

-- Jobs that have the skills of another job: the key is replaced by the value.
JOB_INHERIT_LIST2 = {}

-- Fills `JobInheritTable` for a job. Returns the number of jobs in it, without the 0 at the end.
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
