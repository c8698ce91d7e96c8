// Who asked the player to marry or to be adopted: accounts by the character. The answers name both.
#pragma once

#include <map>

struct PendingProposals {
    std::map<int, int> marriage, adoption;
};
