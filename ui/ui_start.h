// Joins the windows to the floors below, which ask for them through interfaces of their own.
#pragma once

// Once at the start, before any mode runs.
void StartUI();
