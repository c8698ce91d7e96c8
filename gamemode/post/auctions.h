// The auction house, as its window and its packets share it.
#pragma once

// Asks for a page of what was searched last.
void RepeatAuctionSearch(int page);
