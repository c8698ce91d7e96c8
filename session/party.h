// The player's party and his friends.
#pragma once

#include <list>

#include "session/party_member_info.h"

class Party {};

class FriendList {};
