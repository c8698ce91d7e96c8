-- The player's options: the file "OptionInfo.lua", which the game writes when it ends, fills both lists.
OptionInfoList = {}
CmdOnOffList = { ["/stateinfo"] = 1 }

-- The typed commands that turn something on and off and are remembered.
RememberedCommands = {
	"/bgm", "/effect", "/sound", "/skillsnap", "/snap", "/itemsnap", "/miss", "/camera", "/fog", "/aura", "/skillfail",
	"/notalkmsg", "/quickspell", "/quickspell2", "/notrade", "/window", "/notalkmsg2", "/loginout", "/shopping",
	"/stateinfo", "/noctrl", "/noshift", "/hoai", "/merai", "/showname",
}
