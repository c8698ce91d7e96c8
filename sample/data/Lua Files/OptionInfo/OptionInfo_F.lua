function l_GetOptionValue(key) return ValueOr(OptionInfoList, key, -1) end

function SetCmdOnOffList()
	for command, value in pairs(CmdOnOffList) do
		c_SetCmdOnOffList(command, value)
	end
end

-- Begins the option file anew; the game adds its own options behind.
function SaveToFileCmdOnOffValue()
	local file = io.open("data\\OptionInfo.lua", "wb")
	if file == nil then return end
	for _, command in ipairs(RememberedCommands) do
		local value = c_GetCmdOnOffValue(command)
		if value ~= -1 then file:write(string.format("CmdOnOffList[%q] = %d\r\n", command, value)) end
	end
	file:close()
end
