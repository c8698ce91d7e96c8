-- The tabs that the chat window has until the player changes them.
CanDragWnd = 1

ChatSubWnd_1 = {
	XPos = 0, YPos = 0, Width = 0, Height = 0,
	TabState = "On",
	TabName = "All",
}
ChatSubWnd_2 = {
	XPos = 0, YPos = 0, Width = 0, Height = 0,
	TabState = "On",
	TabName = "Battle",
}
for option = 1, 20 do
	ChatSubWnd_1["option" .. option] = 1
	ChatSubWnd_2["option" .. option] = 0
end
