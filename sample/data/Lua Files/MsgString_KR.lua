-- The names of all keys except letters, digits and function keys, by their virtual-key codes.
KeyNames = {
	[8] = "Backspace", [9] = "Tab", [13] = "Enter", [16] = "Shift", [17] = "Ctrl", [18] = "Alt",
	[19] = "Pause", [20] = "Caps Lock", [21] = "Hangul", [25] = "Hanja", [27] = "Esc", [32] = "Space",
	[33] = "Page Up", [34] = "Page Down", [35] = "End", [36] = "Home", [37] = "Left", [38] = "Up",
	[39] = "Right", [40] = "Down", [44] = "Print Screen", [45] = "Insert", [46] = "Delete",
	[96] = "Num 0", [97] = "Num 1", [98] = "Num 2", [99] = "Num 3", [100] = "Num 4", [101] = "Num 5",
	[102] = "Num 6", [103] = "Num 7", [104] = "Num 8", [105] = "Num 9", [106] = "Num *", [107] = "Num +",
	[109] = "Num -", [110] = "Num .", [111] = "Num /", [144] = "Num Lock", [145] = "Scroll Lock",
	[186] = ";", [187] = "=", [188] = ",", [189] = "-", [190] = ".", [191] = "/", [192] = "`",
	[219] = "[", [220] = "\\", [221] = "]", [222] = "'",
}
