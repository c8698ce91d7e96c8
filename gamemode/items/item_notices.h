#pragma once

#include <string>

// Returns the name that the chat uses for an item of which only the id is known.
std::string GetItemNameById(int itemId);
