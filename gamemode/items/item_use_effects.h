// What is seen and heard when somebody uses an item.
#pragma once

void PlayItemUseEffect(int itemId, int actorId);
