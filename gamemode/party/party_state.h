// Who asked the player to marry or to be adopted. The answers name them.
#pragma once

struct Proposer {
    int accountId = 0, charId = 0;
};

struct Proposals {
    Proposer marriage, adoption;
};
