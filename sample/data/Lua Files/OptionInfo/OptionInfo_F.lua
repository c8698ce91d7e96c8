function l_GetOptionValue(key) return ValueOr(OptionInfoList, key, -1) end

function SetCmdOnOffList()
	for _, command in ipairs(RememberedCommands) do
		c_SetCmdOnOffList(command, ValueOr(CmdOnOffList, command, c_GetCmdOnOffValue(command)))
	end
end

-- Writes a new option file with the options of typed commands. The game then appends all other options.
function SaveToFileCmdOnOffValue()
	local file = io.open("data\\OptionInfo.lua", "wb")
	if file == nil then return end
	for _, command in ipairs(RememberedCommands) do
		local value = c_GetCmdOnOffValue(command)
		if value ~= -1 then file:write(string.format("CmdOnOffList[%q] = %d\r\n", command, value)) end
	end
	file:close()
end

-- The explanations of commands in the command list.
CommandHelp = {
	["/bgm"] = "Music", ["/effect"] = "What skills look like", ["/sound"] = "Sounds",
	["/skillsnap"] = "Skills find the nearest enemy", ["/snap"] = "Blows find the nearest enemy",
	["/itemsnap"] = "The cursor finds the nearest item", ["/miss"] = "Tell blows that miss",
	["/camera"] = "The camera follows at once", ["/fog"] = "Fog", ["/aura"] = "Plain auras",
	["/skillfail"] = "Tell why skills fail", ["/notalkmsg"] = "Hide what others say",
	["/quickspell"] = "Quick spells", ["/quickspell2"] = "Quick spells, second way",
	["/notrade"] = "Refuse to trade", ["/window"] = "Windows stick together",
	["/notalkmsg2"] = "Hide what others and the guild say", ["/loginout"] = "Tell when friends come and go",
	["/stateinfo"] = "Tell what states do",
	["/noctrl"] = "Strike without holding Ctrl", ["/noshift"] = "Help foes without holding Shift",
	["/hi"] = "Greet all friends", ["/help"] = "What can be typed", ["/who"] = "How many are here",
	["/sit"] = "Sit down", ["/stand"] = "Stand up", ["/where"] = "Where you are", ["/chat"] = "Open a chat room",
	["/leave"] = "Leave the party", ["/memo"] = "Remember this place", ["/savechat"] = "Save the chat to a file",
	["/ex"] = "Whom you ignore", ["/inall"] = "Hear everybody", ["/exall"] = "Hear nobody's whispers",
}
function l_GetCmdHelpMsg(command, value)
	local help = ValueOr(CommandHelp, command, "")
	if value == 0 then return help .. " (off)" end
	if value == 1 then return help .. " (on)" end
	return help
end
