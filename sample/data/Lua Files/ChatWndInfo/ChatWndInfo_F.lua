-- Passes the tabs to the game: the player's own tabs, or the default ones.
for i = 1, 10 do
	local tab = _G["ChatSubWnd_" .. i]
	if tab == nil then break end
	local number = SetSubChatWndList(tab.TabState, tab.TabName, tab.XPos, tab.YPos, tab.Width, tab.Height)
	for option = 1, 20 do
		SetSubChatWndOption(tab.TabState, number, option, ValueOr(tab, "option" .. option, 0))
	end
end
