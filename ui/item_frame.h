// The background of windows that show items in a list instead of cells: a plain area with shaded edges.
#pragma once

class UIFrameWnd;

void DrawItemFrame(UIFrameWnd& window);  // Fills the area between the title bar and the button bar.
