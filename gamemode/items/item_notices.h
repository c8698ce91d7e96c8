#pragma once

#include <string>

std::string GetItemNameById(int itemId);  // as the chat names an item of which only the id is known
