// Players who have proposed a marriage or an adoption: the account id by the character id. The answer has to
// contain both.
#pragma once

#include <map>

struct PendingProposals {
    std::map<int, int> marriage, adoption;
};
