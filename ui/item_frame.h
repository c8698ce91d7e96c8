// The body of the windows that list items, where nothing lies in cells: shaded edges round a plain ground.
#pragma once

class UIFrameWnd;

void DrawItemFrame(UIFrameWnd& window);  // between the title bar and the button bar
