-- The player's options. The game saves them in another file named "OptionInfo.lua", which fills both lists at the next
-- start.
OptionInfoList = {}
CmdOnOffList = { ["/stateinfo"] = 1 }

-- The typed commands that switch an option on or off, and whose state is saved.
RememberedCommands = {
	"/bgm", "/effect", "/sound", "/skillsnap", "/snap", "/itemsnap", "/miss", "/camera", "/fog", "/aura", "/skillfail",
	"/notalkmsg", "/quickspell", "/quickspell2", "/notrade", "/window", "/notalkmsg2", "/loginout",
	"/stateinfo", "/noctrl", "/noshift", "/hoai", "/merai",
}
